#pragma once
#include "feedback/GameImpactInfo.h"
#include "resources/counters/CurrencyAnimationUiElement.h"
#include "resources/counters/ResourceAnimationControllerBase.h"

namespace game {

class DynamicUiElement;

/// An icon that flies as the animation of its template says.
class DynamicAnimationCurrencyUiElement : public CurrencyAnimationUiElement {
  FIELDS(DynamicAnimationCurrencyUiElement, CurrencyAnimationUiElement, _delayIndex, _dynamic, _moveIndexes)
 public:
  DynamicUiElement* Dynamic() const { return _dynamic; }

  void TryCreate() override;
  /// Both places are counted from the middle of the canvas.
  virtual void Play(const glm::vec3& start, const glm::vec3& end, float delay,
                    const Callback<DynamicAnimationCurrencyUiElement&>& callback);

 private:
  int _delayIndex = 0;  // the entry of the animation that waits for the icon's turn; below 0 for none
  Ref<DynamicUiElement> _dynamic;
  std::vector<int> _moveIndexes;  // the entries that go from the start to the end

  glm::vec3 _start{0}, _end{0};
  Callback<DynamicAnimationCurrencyUiElement&> _callback;
};

class DynamicResourceAnimationSettings : public ResourceAnimationSettingsBase {
  FIELDS(DynamicResourceAnimationSettings, ResourceAnimationSettingsBase, UiElement, SpawnCount, SpawnDelay,
         FinishMoveImpact, FullFinishMoveImpact, FirstFinishMoveImpact)
 public:
  Ref<DynamicAnimationCurrencyUiElement> UiElement;
  int32_t SpawnCount = 1;   // unless the request or the amount says otherwise
  float SpawnDelay = 0.1f;  // between two icons
  GameImpactInfo FinishMoveImpact;
  GameImpactInfo FullFinishMoveImpact;
  GameImpactInfo FirstFinishMoveImpact;
};

class DynamicResourceAnimationController : public ResourceAnimationControllerBase {
  FIELDS(DynamicResourceAnimationController, ResourceAnimationControllerBase, _targetPointPivot)
 protected:
  void PlayImpl(const CurrencyAnimationSpawnInfo& spawnInfo) override;
  void ApplyNewAnimationInfo(ResourceAnimationSettingsBase* settings) override;

 private:
  void Land();

  glm::vec2 _targetPointPivot{0.5f};

  int _targetCount = 0;  // icons on their way
  bool _isFirstCallback = false;
  Ref<DynamicResourceAnimationSettings> _dynamicSettings;
};

}  // namespace game
