#pragma once
#include "screens/conditions/ConditionComponents.h"
#include "tutorials/CommonTutorialConfig.h"

namespace game {

/// Keeps something locked until its lesson has come, and says what is missing.
class TutorialConditionComponent : public Component, public IScreenComponent, public IConditionsSource {
  FIELDS(TutorialConditionComponent, Component, _config, _activateSwitchable, _isSwitchTextActivity, _text, _failTag)
 public:
  /// Those for the eye first; none once the lesson is done.
  ConditionRefs SourceConditions() const override { return _allConditions; }

  void Show() override;

 protected:
  void Create() override;

 private:
  void RefreshActivate();
  void TutorialCompleted(CommonTutorialConfig& config);

  Ref<CommonTutorialConfig> _config;
  Ref<SwitchableUiElementBase> _activateSwitchable;
  bool _isSwitchTextActivity = true;
  Ref<TextUniversal> _text;
  std::string _failTag = ConditionFailTag::Default;

  ConditionRefs _visualConditions;  // only explain
  ConditionRefs _mainConditions;    // decide
  ConditionRefs _allConditions;
};

}  // namespace game
