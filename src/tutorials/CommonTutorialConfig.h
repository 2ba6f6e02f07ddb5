#pragma once
#include "core/config/ResourceAssetLink.h"
#include "screens/conditions/CommonConditionBase.h"
#include "tutorials/TutorialShowImpl.h"
#include "tutorials/popup/CommonTutorialMaskPopup.h"

namespace game {

class TutorialExtActiveCondition;

enum class CommonTutorialType : int32_t {
  Default = 0,
  Skippable = 1,  // gives way to any lesson that comes after it
};
ENUM(CommonTutorialType, Default, Skippable)

/// One lesson: its steps, and when it begins, shows itself and is done. What it teaches is a `TutorialExt`.
class CommonTutorialConfig : public Asset {
  FIELDS(CommonTutorialConfig, Asset, Key, Type, Template, UiInfos, EmptyInfo, Popup, ShowImpl, MainActivateCondition,
         ActivateConditions, ShowingConditions, ActivateForUiConditions, InitCompleteConditions)
 public:
  std::string Key;  // under which it is saved that the player has had it
  CommonTutorialType Type = CommonTutorialType::Default;
  Ref<CommonTutorialUiElement> Template;
  std::vector<std::unique_ptr<CommonTutorialUiInfo>> UiInfos;  // a step each; without any it is never shown
  std::unique_ptr<CommonTutorialUiInfo> EmptyInfo = CommonTutorialUiInfo::Empty();  // between steps
  ResourceAssetLink Popup;                                                          // instead of the usual one
  std::unique_ptr<TutorialShowImpl> ShowImpl;                                       // none shows it at once
  std::unique_ptr<TutorialExtActiveCondition> MainActivateCondition;
  Conditions ActivateConditions;
  Conditions ShowingConditions;        // while they fail it stays, but out of sight
  Conditions ActivateForUiConditions;  // of the buttons that wait for this lesson
  Conditions InitCompleteConditions;   // who fulfils them needs no lesson

  bool CanInitComplete() const { return !InitCompleteConditions.empty(); }
  /// Shows a changed step at once, for whoever writes it.
  void RefreshIngame() const;
};

}  // namespace game
