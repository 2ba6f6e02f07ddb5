#pragma once
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

class CurrencyAnimationUiElement;

/// Calls that wait for one moment. It comes once: they are gone when they run.
class AnimationCallbacks {
 public:
  AnimationCallbacks() = default;
  template <class... A>
    requires std::is_constructible_v<Callback<>, A...>
  AnimationCallbacks(A&&... call) {
    Add(Callback<>(std::forward<A>(call)...));
  }
  void Add(const Callback<>& call) {
    if (call) _calls.push_back(call);
  }
  void Add(const AnimationCallbacks& others) {
    _calls.insert(_calls.end(), others._calls.begin(), others._calls.end());
  }
  void Invoke() {
    for (const Callback<>& call : std::exchange(_calls, {})) call();
  }

 private:
  std::vector<Callback<>> _calls;
};

/// A root of flying icons.
enum class CurrencyAnimationSpawnType : int32_t {
  Default = 0,
  // Places of icons are counted from there.
  AnchoredCenter = 1,
  AnchoredBottomLeft = 2,
  AnchoredTopRight = 3,
};
ENUM(CurrencyAnimationSpawnType, Default, AnchoredCenter, AnchoredBottomLeft, AnchoredTopRight)

/// What is to fly to a counter, from where, and who waits for it.
struct CurrencyAnimationSpawnInfo {
  CurrencyAnimationSpawnInfo() = default;
  CurrencyAnimationSpawnInfo(const glm::vec3& position, const CommonRewardEntity& rewardEntity)
      : SpawnPosition(position), RewardEntity(rewardEntity) {}
  /// For what comes from nowhere in particular.
  static CurrencyAnimationSpawnInfo FromMiddleOfScreen() {
    CurrencyAnimationSpawnInfo info;
    info.SpawnType = CurrencyAnimationSpawnType::AnchoredCenter;
    info.IsAnchoredPosition = true;
    return info;
  }

  glm::vec3 SpawnPosition{0};       // in the interface, unless one of the flags below says otherwise
  CommonRewardEntity RewardEntity;  // chooses the counter by its kind, and by its amount the number of icons
  Ref<SceneObject> SpawnRoot;       // when the type below has none
  CurrencyAnimationSpawnType SpawnType = CurrencyAnimationSpawnType::Default;
  Callback<CurrencyAnimationUiElement&> CollideCallback;  // for each icon that arrives
  AnimationCallbacks AnimationCallback;                   // when all have arrived
  AnimationCallbacks FirstCollideCallback;
  std::string ControllerKey;        // which of the counter's ways to fly; empty for its usual one
  bool IsAnchoredPosition = false;  // counted from the root's anchor
  bool IsGamePosition = false;      // in the game's world
  bool ShouldOverrideSpawnCount = true;
  int OverridenSpawnCount = 0;  // 0: as many as the counter finds right for the amount
  bool ShouldOverrideTargetPosition = false;
  glm::vec3 OverridenTargetPosition{0};
  bool ShouldBlockUi = false;  // until all have arrived
  bool ShouldUseSpawnZPosition = false;

  void SetPosition(const glm::vec3& position) { SpawnPosition = position; }
  void InvokeFirstCollideCallback() { FirstCollideCallback.Invoke(); }
  void InvokeAnimationCallback() { AnimationCallback.Invoke(); }
  void InvokeFullCallback() {
    InvokeFirstCollideCallback();
    InvokeAnimationCallback();
  }
};

}  // namespace game
