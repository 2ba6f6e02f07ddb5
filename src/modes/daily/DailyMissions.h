#pragma once
#include "modes/daily/DailyEventsManager.h"
#include "skins/progress/ProgressSkinSettings.h"
#include "ui/IScreenComponent.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/input/CommonInputReader.h"

namespace engine {
class Button;
class Image;
class RectTransform;
}  // namespace engine

namespace game {

class DaysRootDailyEventsUiController;
class TextUniversal;

/// One reward in the bubble of a mission.
class MissionRewardItemUiElement : public Component {
  FIELDS(MissionRewardItemUiElement, Component, _image, _skinSprite, _text, _skinText, _rect, _coinsCountFormat,
         _skinInfos)
 public:
  RectTransform& Rect() const { return *_rect; }
  void Initialize(const CommonRewardEntity& reward);
  void SetReward(const CommonRewardEntity& reward);

 private:
  Ref<Image> _image;
  Ref<Sprite> _skinSprite;
  Ref<TextUniversal> _text;      // how much of a currency
  Ref<TextUniversal> _skinText;  // for all others
  Ref<RectTransform> _rect;
  std::string _coinsCountFormat = "{0}";
  std::vector<ProgressSkinInfo> _skinInfos;  // for kinds of skins with a name and a picture of their own
};

/// A gift on the bar of the month. A touch opens the bubble that tells what is in it.
class MissionItemDailyEventsUiElement : public Component {
  FIELDS(MissionItemDailyEventsUiElement, Component, _rect, _dayText, _rewardItemTemplate, _rewardsRoot,
         _spawnRewardsRoot, _button, _buttonIcon, _icon, _collectedIcon, _rewardsDynamic, _offsetBetweenRewards)
 public:
  Event<MissionItemDailyEventsUiElement&> OnTrySelected;

  RectTransform& Rect() const { return *_rect; }
  int DayNumber() const { return _dayNumber; }
  void Initialize(const MissionDailyEventsInfo& info, int dayNumber);
  void Collect();
  void SetSelect(bool isSelect, bool isForce);
  void Dispose();

 private:
  void Click() { OnTrySelected(*this); }

  Ref<RectTransform> _rect;
  Ref<TextUniversal> _dayText;
  Ref<MissionRewardItemUiElement> _rewardItemTemplate;
  Ref<RectTransform> _rewardsRoot, _spawnRewardsRoot;
  Ref<Button> _button;
  Ref<Image> _buttonIcon;
  Ref<Image> _icon;
  Ref<Sprite> _collectedIcon;
  DynamicShowHideUiElementsSequence _rewardsDynamic;
  float _offsetBetweenRewards = 20;

  int _dayNumber = 0;
  std::vector<Ref<MissionRewardItemUiElement>> _rewards;
  Listeners _heard;
};

/// How much of the month is won, and its gifts. It offers those that are earned.
class MissionsDailyEventsUiController : public Component, public IScreenComponent {
  FIELDS(MissionsDailyEventsUiController, Component, _daysRootUiController, _completeDaysText, _missionItemTemplate,
         _missionItemsRoot, _fillImage, _closeMissionsRewardInput, _closeMissionsRewardReader)
 public:
  void Show() override;
  void Hide() override;
  void LeaveSight() override { Clear(); }

 private:
  void Refresh();
  void Clear();
  void AddItem(const MissionDailyEventsInfo& mission, int dayNumber);
  void WonDayStamped() { _growing = Grow(); }
  Task<> Grow();
  void ShowDays(float days);
  void OfferReward();
  void ItemOnTrySelected(MissionItemDailyEventsUiElement& item);
  void CloseAllRewards(const glm::vec2&);

  Ref<DaysRootDailyEventsUiController> _daysRootUiController;  // stamps a won day first
  Ref<TextUniversal> _completeDaysText;
  Ref<MissionItemDailyEventsUiElement> _missionItemTemplate;
  Ref<RectTransform> _missionItemsRoot;
  Ref<Image> _fillImage;
  Ref<CommonInputReader> _closeMissionsRewardInput;
  Ref<Image> _closeMissionsRewardReader;

  std::vector<Ref<MissionItemDailyEventsUiElement>> _items;
  Ref<MissionItemDailyEventsUiElement> _selectItem;
  Task<> _growing;
};

}  // namespace game
