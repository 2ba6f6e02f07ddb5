#include "ui/animation/UiAnimationTweenBase.h"
#include "ui/texts/TextTypewriterEffect.h"

namespace game {
namespace {

/// Types the target's text; a duration of -1 gives each letter its own time.
class TextTypewriterSettings : public UiTweenSettings {
  FIELDS(TextTypewriterSettings, UiTweenSettings)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(TextTypewriterSettings)

class TextTypewriterTween : public UiAnimationTween<TextTypewriterSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    if (!_typewriter) return;
    if (direction == AnimationTargetValueType::Target) _typewriter->ForceShowText();
    if (direction == AnimationTargetValueType::Start) _typewriter->ForceHideText();
  }

 protected:
  void SetTargetImpl(SceneObject& target) override { _typewriter = target.Get<TextTypewriterEffect>(); }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (!_typewriter || !_typewriter->HasText()) return Sequence(this);
    const float goal = direction == AnimationTargetValueType::Start ? 0 : 1;
    // An ease may end a little beside the goal.
    return TextTypewriterUtils::DoProgress(*_typewriter, goal, seconds)
        .OnComplete({_typewriter.Get(), [&typewriter = *_typewriter, goal] { typewriter.SetProgress(goal); }});
  }

 private:
  Ref<TextTypewriterEffect> _typewriter;
};

std::unique_ptr<UiAnimationTweenBase> TextTypewriterSettings::TweenImplementation() {
  return std::make_unique<TextTypewriterTween>(*this);
}

}  // namespace
}  // namespace game
