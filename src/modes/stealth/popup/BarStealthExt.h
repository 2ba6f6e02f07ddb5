/*
 * Declares a progress bar for won levels and the views of the stages along it. The bar creates one
 * view for a stage of the config, places it and tells it when the stage is collected; a view holds
 * no progress of its own. Progress comes from the currency balance, and the taken stages from the
 * save data.
 */
#pragma once
#include "engine/tween/Tween.h"
#include "modes/stealth/StealthConfigs.h"
#include "modes/stealth/popup/StealthExts.h"
#include "ui/ScreenComponentCaller.h"

namespace engine {
class Image;
class RectTransform;
}  // namespace engine

namespace game {

class SwitchableUiImageElement;

/// A chest on the bar.
class BarItemView : public Component {
  FIELDS(BarItemView, Component, _rect, _targetText, _targetTextFormat, _iconSwitcher, _completeSwitcher,
         _screenComponentCaller)
 public:
  RectTransform& Rect() const { return *_rect; }
  void Initialize(const BarStageInfo& info, PopupBase& popup);
  void Collect();
  // Undoes the Show made in Initialize; call it before the view returns to the pool.
  void Dispose() { _screenComponentCaller.Hide(); }

 private:
  Ref<RectTransform> _rect;
  Ref<TextUniversal> _targetText;
  std::string _targetTextFormat = "{0}";
  Ref<SwitchableUiImageElement> _iconSwitcher;
  Ref<SwitchableUiElementBase> _completeSwitcher;
  ScreenComponentCaller _screenComponentCaller;
};

/// How many levels are won. It opens the chests that it reaches, one after another.
class BarStealthExt : public StealthExtBase {
  FIELDS(BarStealthExt, StealthExtBase, _itemsRoot, _fillImage, _fillDuration, _chestShowDelay)
 public:
  static constexpr const char* StealthBarBlockKey = "StealthBar";
  static constexpr const char* ChestPurpose = "stealth_rewards_bar";

 protected:
  void PreInitializeImpl() override;
  void InitializeImpl() override;
  void StartDisposeImpl() override;
  void DisposeImpl() override;

 private:
  /// True when it opens a chest.
  bool CheckMission(double winCount, const BarStageInfo& mission, BarItemView& item);
  void CheckMissions();
  void TryFillAnimation();
  // The mission is a plain pointer into the config and is used after a wait, so _config must stay
  // alive and its StageInfos unchanged until then.
  Task<> ShowRewardPopup(const BarStageInfo* mission, Ref<BarItemView> item);

  Ref<RectTransform> _itemsRoot;
  Ref<Image> _fillImage;
  float _fillDuration = 0.5f;
  float _chestShowDelay = 0.4f;

  Ref<StealthConfig> _config;
  // In the order of StageInfos: CheckMissions pairs views and stages by index.
  std::vector<Ref<BarItemView>> _items;
  Tween _fillTweener;
  // Also serves as the guard against two chests at once: CheckMission starts a new one when this
  // is done.
  Task<> _showChestRoutine;
};

}  // namespace game
