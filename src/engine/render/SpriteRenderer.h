#pragma once
#include "engine/render/Renderer.h"

namespace engine {

/// A flat picture in the world. It faces along its object's +Z, where the cameras stand.
class SpriteRenderer : public Renderer {
  FIELDS(SpriteRenderer, Renderer, _sprite, _color, _height)
 public:
  Texture* Sprite() const { return _sprite; }
  void SetSprite(Texture* sprite) { _sprite = sprite; }
  const Color& GetColor() const { return _color; }
  void SetColor(const Color& color) { _color = color; }
  /// In units; the width follows from the picture.
  float Height() const { return _height; }
  void SetHeight(float height) { _height = height; }

  Bounds WorldBounds() const override;
  void Collect(DrawList& list) override;

 private:
  glm::vec2 HalfSize() const;

  Ref<Texture> _sprite;
  Color _color;
  float _height = 1;
};

}  // namespace engine
