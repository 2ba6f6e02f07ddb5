#include "ui/video/UiVideoPlayer.h"

namespace game {

REGISTER(UiVideoPlayer)
REGISTER(UiVideoPlayerExt)
REGISTER(LoadAssetUiVideoPlayerExt)

void LoadAssetUiVideoPlayerExt::InitializeImpl() {
  _heard.Hear(AssetLink.OnValueChangedEvent, this, &LoadAssetUiVideoPlayerExt::OnLinkSet);
  _heard.Hear(AssetLink.OnOldValueRemovedEvent, this, &LoadAssetUiVideoPlayerExt::OnLinkReplaced);
  OnLinkSet(AssetLink.Value());
}

void LoadAssetUiVideoPlayerExt::DisposeImpl() {
  _heard.End();
  OnLinkReplaced(AssetLink.Value());
  AssetLink.SetValue(nullptr);
}

void LoadAssetUiVideoPlayerExt::OnLinkSet(AssetLinkBase* link) {
  if (link) link->LoadAsync({this, &LoadAssetUiVideoPlayerExt::Loaded});
}

void LoadAssetUiVideoPlayerExt::OnLinkReplaced(AssetLinkBase* link) {
  if (!link) return;
  link->CancelLoadAsync({this, &LoadAssetUiVideoPlayerExt::Loaded});
  if (_isUnload) link->Unload();
}

}  // namespace game
