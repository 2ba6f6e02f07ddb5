#pragma once
#include "core/collections/ListUtills.h"
#include "core/pools/PoolUtils.h"

namespace engine {
struct Color;
}

namespace game {

class DynamicUiElement;
class TextUniversal;

/// A text that floats up once and goes back to its pool, such as the price that was paid.
class AnimatedNumberInfoUiElement : public Component, public IPoolEntity, public IUnorderedListElement {
  FIELDS(AnimatedNumberInfoUiElement, Component, _text, _textFormat, _dynamicUiElement, _poolType)
 public:
  TextUniversal& Text() const { return *_text; }
  void SetTextFormat(const std::string& format) { _textFormat = format; }
  void SetText(const std::string& text);
  void SetText(const std::string& text, const Color& color);
  /// Without the format.
  void SetResultText(const std::string& text);
  /// Upright and of its own size, where `root` is.
  void SetupForTransform(const Transform& root);

  void Initialize(const std::string& text, const Color& color, const Callback<>& callback = {});
  /// Plays; the callback is called when it has come to its end, and not when it was interrupted.
  void Initialize(const Callback<>& callback = {});
  /// Back to the pool at once.
  virtual void Dispose();

  void SwitchPoolObjectActivity(bool isActive) override;
  void OnCreated() override;

 protected:
  virtual void InitializeImpl() {}

 private:
  void Finish();

  Ref<TextUniversal> _text;
  std::string _textFormat = "-{0}";
  Ref<DynamicUiElement> _dynamicUiElement;
  PoolType _poolType = PoolType::Default;
  Callback<> _callback;
};

}  // namespace game
