#pragma once
#include "resources/rewards/CommonRewardEntity.h"
#include "screens/PopupBase.h"
#include "skins/progress/ProgressSkinSettings.h"

namespace engine {
class RectTransform;
}

namespace game {

class CharacterSkinControllerBase;
class ImageUniversal;
class RewardView;
class TextUniversal;

struct MissionRewardPopupShowInfo : PopupShowInfo {
  std::vector<CommonRewardEntity> Rewards;
  Callback<> CollectCallback;  // the player has them
};
struct MissionSkinPopupInfo : PopupShowInfo {
  CommonRewardEntity Reward;
  Callback<> CollectCallback;
};

/// The gift of a mission.
class MissionRewardPopup : public PopupBase {
  FIELDS(MissionRewardPopup, PopupBase, _nextButton, _root)
 protected:
  void ShowImpl() override;
  void HideFinishImpl() override;

 private:
  void Take();

  Ref<Button> _nextButton;
  Ref<RectTransform> _root;
  std::vector<Ref<RewardView>> _spawnedRewards;
  bool _isTaken = false;
};

/// A skin as the gift of a mission: the player has it, and wears it, from the first moment on.
class MissionSkinPopup : public PopupBase {
  FIELDS(MissionSkinPopup, PopupBase, _characterSkinControllers, _getButton, _hideDelay, _shouldDisableOtherSkins,
         _newSkinText, _nameText, _illustrationImage, _uiInfos)
 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  Task<> CloseScreen();
  static void SwitchOthers(bool areShown);

  std::vector<Ref<CharacterSkinControllerBase>> _characterSkinControllers;  // figures that wear it
  Ref<Button> _getButton;
  float _hideDelay = 0;  // real seconds
  bool _shouldDisableOtherSkins = true;
  Ref<TextUniversal> _newSkinText;
  Ref<TextUniversal> _nameText;  // may be none
  Ref<ImageUniversal> _illustrationImage;
  std::vector<ProgressSkinInfo> _uiInfos;  // by the kind of the skin
};

}  // namespace game
