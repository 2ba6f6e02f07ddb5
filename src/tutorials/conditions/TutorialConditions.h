#pragma once
#include "screens/conditions/ConditionKinds.h"

namespace game {

class CommonTutorialConfig;
class TutorialActivateOrCompleteListener;

/// The player has had the lesson.
class CompleteTutorialCondition : public OneCommonConditionBase {
  FIELDS(CompleteTutorialCondition, OneCommonConditionBase, _config)
 public:
  IConditionController* ConditionController() const override;

 private:
  bool IsSuccessImpl() const override;
  Ref<CommonTutorialConfig> _config;
};

/// He has it now, or had it.
class TutorialActiveOrCompleteCondition : public OneCommonConditionBase {
  FIELDS(TutorialActiveOrCompleteCondition, OneCommonConditionBase, _config)
 public:
  IConditionController* ConditionController() const override;

 private:
  TutorialActivateOrCompleteListener& Listener() const;
  bool IsSuccessImpl() const override;
  Ref<CommonTutorialConfig> _config;
};

/// The moment of a lesson of exactly this class has come.
class TutorialExtActiveCondition : public OneCommonConditionBase {
  FIELDS(TutorialExtActiveCondition, OneCommonConditionBase, _tutorialType)
 public:
  const ClassReference& TutorialType() const { return _tutorialType; }
  IConditionController* ConditionController() const override;

 private:
  bool IsSuccessImpl() const override;
  ClassReference _tutorialType;
};

}  // namespace game
