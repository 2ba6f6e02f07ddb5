#pragma once
#include "screens/PopupBase.h"
#include "skins/progress/ProgressSkinSettings.h"

namespace game {

class CharacterSkinControllerBase;
class MultiStateUiController;

struct CommonProgressSkinScreenInfo : PopupShowInfo, IUiProgressSkinInfo {
  Callback<> CompleteCallback;  // it is over, one way or the other
  Callback<> CollectCallback;
  Callback<> SkipCallback;
};

/// Shows a skin that the player has earned, for him to take.
class CommonProgressSkinScreen : public PopupBase {
  FIELDS(CommonProgressSkinScreen, PopupBase, _characterSkinControllers, _getButton, _skipButton, _addSkinAdPlacement,
         _invokeDelay, _shouldHideAfterComplete, _hideDelay, _shouldDisableOtherSkins, _newSkinText, _nameText,
         _illustrationImage, _uiInfos)
 public:
  MultiStateUiController& GetButton() const { return *_getButton; }

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  virtual void FinishCallback(const CommonProgressSkinScreenInfo* info);
  virtual void CollectReward();
  virtual void PreFinishCallback();
  ISkinReward* Reward() const { return _reward; }

 private:
  void Get();
  void Skip();
  void Finish();

  std::vector<Ref<CharacterSkinControllerBase>> _characterSkinControllers;
  Ref<MultiStateUiController> _getButton;
  Ref<Button> _skipButton;
  std::string _addSkinAdPlacement = "add_skin_screen";
  float _invokeDelay = 0;  // real seconds, as the other one
  bool _shouldHideAfterComplete = true;
  float _hideDelay = 0;
  bool _shouldDisableOtherSkins = true;
  Ref<TextUniversal> _newSkinText;
  Ref<TextUniversal> _nameText;  // may be none
  Ref<ImageUniversal> _illustrationImage;
  std::vector<ProgressSkinInfo> _uiInfos;

  Ref<ISkinReward> _reward;
  std::shared_ptr<CommonProgressSkinScreenInfo> _showInfo;
  bool _isFinishing = false;
};

/// The game's own.
class ProgressSkinScreen : public CommonProgressSkinScreen {
  FIELDS(ProgressSkinScreen, CommonProgressSkinScreen, _progressInfos)
 public:
  struct ProgressInfo {
    VALUE(ProgressInfo, Type, Switchable)
    std::string Type;  // of the skin, or its rarity
    Ref<SwitchableUiElementBase> Switchable;
  };

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  /// The win screen closes it.
  void PreFinishCallback() override {}

 private:
  void SwitchInfos(const std::string& type, const std::string& rarity) const;
  std::vector<ProgressInfo> _progressInfos;
};

}  // namespace game
