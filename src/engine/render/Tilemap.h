#pragma once
#include "engine/render/Renderer.h"

namespace engine {

/// A flat pattern in the world, laid with one picture; it faces along its object's +Z.
///
///   "Tilemap": { "sprite": "icons/coin", "cell": 0.5, "rows": ["# #", "###"] }
class Tilemap : public Renderer {
  FIELDS(Tilemap, Renderer, _sprite, _color, _cell, _rows)
 public:
  const Color& GetColor() const { return _color; }
  void SetColor(const Color& color) { _color = color; }

  Bounds WorldBounds() const override;
  void Collect(DrawList& list) override;

 private:
  /// In cells.
  glm::vec2 Size() const;

  Ref<Texture> _sprite;
  Color _color;  // of all cells
  float _cell = 1;
  std::vector<std::string> _rows;  // from the top; a blank leaves its cell free
};

}  // namespace engine
