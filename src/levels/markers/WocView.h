#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/time/TimeUtils.h"
#include "levels/markers/WocTypes.h"
#include "ui/ScreenComponentCaller.h"

namespace engine {
class Camera;
}

namespace game {

class WocUiControllerBase;

/// Changes where a mark stands, or how it looks there.
class WocViewExt : public HostExt<WocView> {
  FIELDS(WocViewExt, Object)
 public:
  void RefreshPosition(RefreshPositionData& data) { RefreshPositionImpl(data); }
  void ForceRefresh() { ForceRefreshImpl(); }

 protected:
  WocView& View() const { return *Host(); }
  virtual void ForceRefreshImpl() {}
  virtual void RefreshPositionImpl(RefreshPositionData&) {}
};

/// A mark on the screen that follows an object of the world.
class WocView : public Component {
  FIELDS(WocView, Component, _rootRect, _targetPoint, _positionLerpFactor, _timeUpdateType, _updateType, _borderSize,
         _wocExts1, _wocExts2, _wocExts3, _caller)
 public:
  IWocTarget* Target() const { return _target; }
  RectTransform* RootRect() const { return _rootRect; }
  const Bounds& PositionBounds() const { return _positionBounds; }
  const Bounds& OffscreenBounds() const { return _offscreenBounds; }
  float BorderSize() const { return _borderSize; }
  ExtController<WocViewExt>& Exts() { return _wocExts; }

  // By its controller.
  void Initialize(IWocTarget& target, WocUiControllerBase& controller);
  void Dispose();
  void TakeBounds(const WocUiControllerBase& controller);
  /// There at once, with the look that belongs there.
  virtual void ForceRefresh();
  /// A part of the way there.
  virtual void SetPosition(float factor);

 protected:
  virtual void CreateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}

  Listeners _heard;  // from `Initialize` to the next `Dispose`

 private:
  void TryCreate();
  void Follow() { SetPosition(_positionLerpFactor * TimeUtils::DeltaTime(_timeUpdateType)); }

  Ref<RectTransform> _rootRect;
  Ref<Transform> _targetPoint;  // what is moved; its own object, when unset
  float _positionLerpFactor = 1000;
  TimeUpdateType _timeUpdateType = TimeUpdateType::Unscaled;
  LoopUpdateType _updateType = LoopUpdateType::Late;
  float _borderSize = 0;
  std::vector<std::unique_ptr<WocViewExt>> _wocExts1, _wocExts2, _wocExts3;
  ScreenComponentCaller _caller;

  ExtController<WocViewExt> _wocExts{this};
  Ref<Camera> _currentCamera;
  bool _isCreated = false;
  Ref<IWocTarget> _target;
  Bounds _offscreenBounds, _positionBounds;
  RefreshPositionData _positionRefreshData;
};

}  // namespace game
