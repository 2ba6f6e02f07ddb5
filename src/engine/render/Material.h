#pragma once
#include "engine/render/Properties.h"

namespace engine {

enum class Shader : uint8_t {
  Lit,    // sun, surroundings and fog
  Plain,  // its own colours only
  Sky,    // fills what nothing covers
};
ENUM(Shader, Lit, Plain, Sky)

enum class Blend : uint8_t { Opaque, Mix, Add };
ENUM(Blend, Opaque, Mix, Add)

/// How surfaces are drawn. Shared by all that use the asset; `Renderer::OwnMaterial` gives a copy to change.
///
/// Properties: "_Color" multiplies tinted surfaces, "_Texture" all of them; "_EmissionRange" lets the whole surface
/// shine towards white, from 0 to 1; "_Wash" mixes a colour over it, as much as its fourth number says. The sky has
/// "_Top", "_Middle", "_Bottom" and "_Glow".
class Material : public Asset {
  FIELDS(Material, Asset, _shader, _blend, _isOutlined, _isTwoSided, _isInFront, _properties)
 public:
  Material() = default;
  Material(Shader shader, Blend blend, bool isInFront = false)
      : _shader(shader), _blend(blend), _isInFront(isInFront) {}

  Shader GetShader() const { return _shader; }
  Blend GetBlend() const { return _blend; }
  /// A thin dark line around what must stay readable: figures and weapons.
  bool IsOutlined() const { return _isOutlined; }
  void SetOutlined(bool isOutlined) { _isOutlined = isOutlined; }
  bool IsTwoSided() const { return _isTwoSided; }
  /// Of what is mixed in: nothing solid hides it. For flashes inside the body that is hit.
  bool IsInFront() const { return _isInFront; }

  PropertyBlock& Properties() { return _properties; }
  const PropertyBlock& Properties() const { return _properties; }
  void OnLoaded() override;
  Color GetColor() const;
  void SetColor(const Color& color);

  /// What a renderer without material uses: white and lit, or for sprites and particles mixed with what is behind.
  static Material& Default();
  static Material& Flat();

 private:
  Shader _shader = Shader::Lit;
  Blend _blend = Blend::Opaque;
  bool _isOutlined = false;
  bool _isTwoSided = false;
  bool _isInFront = false;
  PropertyBlock _properties;
};

}  // namespace engine
