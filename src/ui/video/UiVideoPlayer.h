#pragma once
#include "core/config/AssetLinkBase.h"
#include "core/lifecycle/HostExt.h"
#include "core/values/ChangeableValue.h"
#include "core/values/ChangeableValueObject.h"

namespace game {

/// Where a video is to be seen on a canvas. What shows it is up to extensions.
class UiVideoPlayer : public Component {
  FIELDS(UiVideoPlayer, Component)
 public:
  void Initialize() {}
  void Dispose() {}
};

class UiVideoPlayerExt : public HostExt<UiVideoPlayer> {
  FIELDS(UiVideoPlayerExt, Object)
 public:
  UiVideoPlayer* Player() const { return Host(); }
};

/// Loads whatever its link names, from `Initialize` on.
class LoadAssetUiVideoPlayerExt : public UiVideoPlayerExt {
  FIELDS(LoadAssetUiVideoPlayerExt, UiVideoPlayerExt, _isUnload)
 public:
  ChangeableValueObject<AssetLinkBase> AssetLink;

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void OnLinkSet(AssetLinkBase* link);
  void OnLinkReplaced(AssetLinkBase* link);
  void Loaded() {}

  bool _isUnload = false;  // lets the asset go when it is no longer shown
};

}  // namespace game
