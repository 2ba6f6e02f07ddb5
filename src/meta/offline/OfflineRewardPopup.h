/*
 * Declares the offline reward popup and the extensions that can be plugged into it. The popup owns
 * its extensions and passes its own steps on to them: Create, then SetInfo and Show with each
 * showing that has an info, and Hide at the end. Two settings choose which button collects for
 * free and whether the reward is animated.
 */
#pragma once
#include "core/time/TimeVisualize.h"
#include "meta/offline/OfflineRewardEntity.h"
#include "screens/PopupBase.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class MultiStateUiController;
class TextUniversal;

/// Adds to the popup.
class OfflineRewardPopupExtBase : public Object {
  FIELDS(OfflineRewardPopupExtBase, Object)
 public:
  virtual void Create() {}
  // Runs before Show. The popup lets go of the info before it calls Hide, so an extension should
  // not count on the reference there.
  virtual void SetInfo(const OfflineRewardScreenShowInfo&) {}
  virtual void Show() {}
  // Also called after a showing without an info, when neither SetInfo nor Show ran.
  virtual void Hide() {}
};

/// How much of the greatest time was used.
class TimeProgressOfflineRewardPopupExt : public OfflineRewardPopupExtBase {
  FIELDS(TimeProgressOfflineRewardPopupExt, OfflineRewardPopupExtBase, _progressImage, _progressText,
         _progressTextFormat, _currentTimeText, _maxTimeText)
 public:
  void SetInfo(const OfflineRewardScreenShowInfo& info) override;

 private:
  Ref<Image> _progressImage;
  Ref<TextUniversal> _progressText;
  // {0} is the time that counted, {1} the greatest one.
  std::string _progressTextFormat = "{0}/{1}";
  TimeVisualizeInfo _currentTimeText;
  TimeVisualizeInfo _maxTimeText;
};

enum class OfflineRewardCollectType : int32_t { Default = 0, FlyCurrency = 1 };
ENUM(OfflineRewardCollectType, Default, FlyCurrency)
enum class CollectButtonType : int32_t {
  Default = 0,
  Close = 1,  // who closes the popup collects
};
ENUM(CollectButtonType, Default, Close)

/// Gives what was earned while the player was away: as it is, or more after a video.
class OfflineRewardPopup : public PopupBase {
  FIELDS(OfflineRewardPopup, PopupBase, _collectButton, _collectByAdButton, _rewardText, _rewardTextFormat,
         _rewardMultiplierText, _rewardMultiplierTextFormat, _collectType, _collectButtonType, _collectSpawnPoint,
         _exts)
 public:
  // The purposes tell the two free ways of collecting apart in the ResourceChangeInfo.
  static constexpr const char* CloseCollectPurpose = "close";
  static constexpr const char* DefaultCollectPurpose = "default";
  Event<> OnCollected;  // listeners go with the hide

  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  void CloseButtonClicked() override;

 private:
  void DefaultCollect();
  void AdCollect();
  void Collect(const ResourceChangeInfo& changeInfo);

  Ref<Button> _collectButton;
  // May be left empty; then there is no collecting by video.
  Ref<MultiStateUiController> _collectByAdButton;
  Ref<TextUniversal> _rewardText;
  std::string _rewardTextFormat = "{0}";
  Ref<TextUniversal> _rewardMultiplierText;
  // {0} is the multiplier rounded to a whole number, so 2.4 shows as 2.
  std::string _rewardMultiplierTextFormat = "{0}";
  OfflineRewardCollectType _collectType = OfflineRewardCollectType::Default;
  CollectButtonType _collectButtonType = CollectButtonType::Default;
  // Used with FlyCurrency alone, as the place where the animation starts.
  Ref<Transform> _collectSpawnPoint;
  std::vector<std::unique_ptr<OfflineRewardPopupExtBase>> _exts;
  // Held from ShowImpl to HideImpl; while it is null, Collect does nothing.
  std::shared_ptr<OfflineRewardScreenShowInfo> _showInfo;
};

}  // namespace game
