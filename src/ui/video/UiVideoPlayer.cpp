#include "ui/video/UiVideoPlayer.h"

namespace game {

REGISTER(UiVideoPlayer)
REGISTER(UiVideoPlayerExt)
REGISTER(LoadAssetUiVideoPlayerExt)

void LoadAssetUiVideoPlayerExt::InitializeImpl() {
  AssetLink.OnValueChangedEvent += Callback<AssetLinkBase*>(this, &LoadAssetUiVideoPlayerExt::OnLinkSet);
  AssetLink.OnOldValueRemovedEvent += Callback<AssetLinkBase*>(this, &LoadAssetUiVideoPlayerExt::OnLinkReplaced);
  OnLinkSet(AssetLink.Value());
}

void LoadAssetUiVideoPlayerExt::DisposeImpl() {
  AssetLink.OnValueChangedEvent -= Callback<AssetLinkBase*>(this, &LoadAssetUiVideoPlayerExt::OnLinkSet);
  AssetLink.OnOldValueRemovedEvent -= Callback<AssetLinkBase*>(this, &LoadAssetUiVideoPlayerExt::OnLinkReplaced);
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
