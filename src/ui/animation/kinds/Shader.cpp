#include "core/scene/RendererOverrides.h"
#include "engine/render/Texture.h"
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {
namespace {

/// A property of a material, for the target's renderer alone.
class ShaderUiTweenSettingsBase : public UiTweenSettings {
  FIELDS(ShaderUiTweenSettingsBase, UiTweenSettings, ParameterName, MaterialIndex)
 public:
  std::string ParameterName;
  int MaterialIndex = 0;  // 0 is the whole renderer
};
REGISTER(ShaderUiTweenSettingsBase)

template <class TSettings, auto Get, auto Set>
class ShaderUiAnimationTween : public UiAnimationTween<TSettings> {
 public:
  using UiAnimationTween<TSettings>::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override { SetValue(this->ValueOf(direction)); }

 protected:
  using T = decltype(TSettings::StartValue);

  void SetTargetImpl(SceneObject& target) override {
    _shaderParamId = PropertyId(this->KindSettings().ParameterName);
    _rendererOverrides.reset();
    if (Renderer* renderer = target.Get<Renderer>())
      _rendererOverrides.emplace(*renderer, this->KindSettings().MaterialIndex);
  }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (!HasRenderer()) return {};
    const T to = this->ValueOf(direction);
    if constexpr (std::is_same_v<T, Ref<Texture>>)  // nothing lies between two pictures
      return Tween::Timer(this, seconds).OnComplete({this, [this, to] { SetValue(to); }});
    else
      return Tween::To(this, &ShaderUiAnimationTween::GetValue, &ShaderUiAnimationTween::SetValue, to, seconds);
  }

 private:
  bool HasRenderer() const { return _rendererOverrides && _rendererOverrides->Renderer(); }
  T GetValue() { return HasRenderer() ? T((*_rendererOverrides.*Get)(_shaderParamId)) : T(); }
  void SetValue(const T& value) {
    if (HasRenderer()) (*_rendererOverrides.*Set)(_shaderParamId, value);
  }

  std::optional<RendererOverrides> _rendererOverrides;
  int _shaderParamId = 0;
};

class ColorShaderUiTweenSettings : public ShaderUiTweenSettingsBase {
  FIELDS(ColorShaderUiTweenSettings, ShaderUiTweenSettingsBase, StartValue, EndValue)
 public:
  Color StartValue;
  Color EndValue;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(ColorShaderUiTweenSettings)

class FloatShaderUiTweenSettings : public ShaderUiTweenSettingsBase {
  FIELDS(FloatShaderUiTweenSettings, ShaderUiTweenSettingsBase, StartValue, EndValue)
 public:
  float StartValue = 0;
  float EndValue = 1;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(FloatShaderUiTweenSettings)

class IntShaderUiTweenSettings : public ShaderUiTweenSettingsBase {
  FIELDS(IntShaderUiTweenSettings, ShaderUiTweenSettingsBase, StartValue, EndValue)
 public:
  int StartValue = 0;
  int EndValue = 1;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(IntShaderUiTweenSettings)

class VectorShaderUiTweenSettings : public ShaderUiTweenSettingsBase {
  FIELDS(VectorShaderUiTweenSettings, ShaderUiTweenSettingsBase, StartValue, EndValue)
 public:
  glm::vec4 StartValue{0};
  glm::vec4 EndValue{1};
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(VectorShaderUiTweenSettings)

/// Swaps the picture at the end.
class TextureShaderUiTweenSettings : public ShaderUiTweenSettingsBase {
  FIELDS(TextureShaderUiTweenSettings, ShaderUiTweenSettingsBase, StartValue, EndValue)
 public:
  Ref<Texture> StartValue;
  Ref<Texture> EndValue;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(TextureShaderUiTweenSettings)

template <auto Get, auto Set, class TSettings>
std::unique_ptr<UiAnimationTweenBase> Make(TSettings& settings) {
  return std::make_unique<ShaderUiAnimationTween<TSettings, Get, Set>>(settings);
}

std::unique_ptr<UiAnimationTweenBase> ColorShaderUiTweenSettings::TweenImplementation() {
  return Make<&RendererOverrides::GetColor, &RendererOverrides::SetColor>(*this);
}
std::unique_ptr<UiAnimationTweenBase> FloatShaderUiTweenSettings::TweenImplementation() {
  return Make<&RendererOverrides::GetFloat, &RendererOverrides::SetFloat>(*this);
}
std::unique_ptr<UiAnimationTweenBase> IntShaderUiTweenSettings::TweenImplementation() {
  return Make<&RendererOverrides::GetInt, &RendererOverrides::SetInt>(*this);
}
std::unique_ptr<UiAnimationTweenBase> VectorShaderUiTweenSettings::TweenImplementation() {
  return Make<&RendererOverrides::GetVector, &RendererOverrides::SetVector>(*this);
}
std::unique_ptr<UiAnimationTweenBase> TextureShaderUiTweenSettings::TweenImplementation() {
  return Make<&RendererOverrides::GetTexture, &RendererOverrides::SetTexture>(*this);
}

}  // namespace
}  // namespace game
