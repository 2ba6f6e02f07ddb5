#pragma once
#include "core/Engine.h"
#include "engine/render/Renderer.h"

namespace game {

/// Shader properties of one renderer, changed without a material of its own:
///
///   RendererOverrides(renderer).SetColor(PropertyId("_Color"), red);
///
/// What others have overridden meanwhile stays. Between `Begin` and `End` the renderer is read and written only once.
class RendererOverrides {
 public:
  /// Index 0 means the whole renderer, any other that material slot.
  explicit RendererOverrides(engine::Renderer& renderer, int materialIndex = 0)
      : _renderer(&renderer), _materialIndex(materialIndex) {}

  engine::Renderer* Renderer() const { return _renderer; }
  const PropertyBlock& Block() const { return _block; }
  int MaterialIndex() const { return _materialIndex; }
  bool IsBatching() const { return _isBatching; }

  void Pull() { _block = _renderer->Overrides(Slot()); }
  void Push() { _renderer->SetOverrides(_block, Slot()); }
  void Begin() {
    Pull();
    _isBatching = true;
  }
  void End() {
    _isBatching = false;
    Push();
  }
  void Clear() {
    _block.clear();
    Push();
  }
  /// Of the slot; the first one for the whole renderer. None when the slot is empty.
  Material* GetSharedMaterial() const { return _renderer->SharedMaterial(size_t(_materialIndex)); }

  void SetFloat(int propertyId, float value) { Set(propertyId, value); }
  void SetInt(int propertyId, int value) { Set(propertyId, int32_t(value)); }
  void SetVector(int propertyId, const glm::vec4& value) { Set(propertyId, value); }
  void SetColor(int propertyId, const Color& value) { Set(propertyId, value); }
  void SetMatrix(int propertyId, const glm::mat4& value) { Set(propertyId, value); }
  void SetTexture(int propertyId, Texture* value) { Set(propertyId, Ref<Texture>(value)); }

  // The override, else the shared material's value, else nothing: 0, white, no turn, no texture.
  float GetFloat(int propertyId) { return Get(propertyId, 0.f); }
  int GetInt(int propertyId) { return Get(propertyId, int32_t(0)); }
  glm::vec4 GetVector(int propertyId) { return Get(propertyId, glm::vec4(0)); }
  Color GetColor(int propertyId) { return Color(Get(propertyId, glm::vec4(1))); }
  glm::mat4 GetMatrix(int propertyId) { return Get(propertyId, glm::mat4(1)); }
  Texture* GetTexture(int propertyId) { return Get(propertyId, Ref<Texture>()); }

 private:
  int Slot() const { return _materialIndex == 0 ? engine::Renderer::kWhole : _materialIndex; }

  template <class T>
  void Set(int propertyId, const T& value) {
    if (!_isBatching) Pull();
    _block.Set(propertyId, value);
    if (!_isBatching) Push();
  }

  template <class T>
  T Get(int propertyId, const T& nothing) {
    if (!_isBatching) Pull();
    if (const T* own = _block.Find<T>(propertyId)) return *own;
    const Material* material = GetSharedMaterial();
    if (!material) return nothing;
    // Materials that were read from assets hold all their numbers as floats.
    if constexpr (std::is_same_v<T, int32_t>)
      if (const float* number = material->Properties().Find<float>(propertyId)) return int32_t(*number);
    const T* shared = material->Properties().Find<T>(propertyId);
    return shared ? *shared : nothing;
  }

  Ref<engine::Renderer> _renderer;
  PropertyBlock _block;
  int _materialIndex;
  bool _isBatching = false;
};

}  // namespace game
