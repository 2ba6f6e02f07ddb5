#pragma once
#include "core/values/ChangeableValue.h"
#include "levels/markers/WocView.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace game {

class SwitchableUiElementBase;

/// Keeps a mark on the screen.
class ClampingViewExt : public WocViewExt {
  FIELDS(ClampingViewExt, WocViewExt, _clampType)
 public:
  enum class ClampType : int32_t { None = 0, Screen = 1, Rect = 2 };

 protected:
  void RefreshPositionImpl(RefreshPositionData& data) override;

 private:
  ClampType _clampType = ClampType::Screen;
};
ENUM(ClampingViewExt::ClampType, None, Screen, Rect)

/// Turns an arrow from the mark to where its object really is.
class ArrowWocViewExt : public WocViewExt {
  FIELDS(ArrowWocViewExt, WocViewExt, _arrowPoint)
 protected:
  void RefreshPositionImpl(RefreshPositionData& data) override;

 private:
  Ref<Transform> _arrowPoint;
};

/// Gives a mark another look while its object is out of sight.
class OffscreenWocViewExt : public WocViewExt {
  FIELDS(OffscreenWocViewExt, WocViewExt, _offscreenSwitcher, _offscreenShowHideAnimation, _offscreenIdleAnimation)
 public:
  ChangeableValue<bool> IsOffscreen;

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;
  void ForceRefreshImpl() override;
  void RefreshPositionImpl(RefreshPositionData& data) override;

 private:
  void OffscreenChanged(bool isOffscreen);
  void SwitchLook(bool isOffscreen);
  void StartIdle();

  Ref<SwitchableUiElementBase> _offscreenSwitcher;
  DynamicShowHideUiElementsSequence _offscreenShowHideAnimation;
  Ref<DynamicUiElementsSequence> _offscreenIdleAnimation;
  bool _noOffscreenAnimation = false;
};

}  // namespace game
