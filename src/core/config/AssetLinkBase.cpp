/*
 * Serves many callers with one load: the first request starts it, later ones only join the
 * callback list, and CompleteLoadAsync stores the asset before it calls them all. Cancelling or
 * unloading makes the running load's id outdated.
 */
#include "core/config/AssetLinkBase.h"

#include "core/time/Waits.h"

namespace game {

Object* AssetLinkBase::LoadedAsset() {
  Load();
  return _loadedAsset;
}

void AssetLinkBase::Load() {
  if (!IsLoaded()) _loadedAsset = LoadAsset();
}

void AssetLinkBase::LoadAsync(const Callback<>& callback) {
  if (IsLoaded()) return callback();
  // Joins the list before the load starts, in case that completes at once.
  if (callback) _loadCallbacks.push_back(callback);
  if (std::exchange(_isLoading, true)) return;
  LoadAssetAsync(_loadId);
}

Task<> AssetLinkBase::LoadAsyncTask() {
  if (IsLoaded()) co_return;
  const Signal loaded;
  LoadAsync({this, [loaded] { loaded.Set(); }});
  co_await loaded;
}

std::shared_ptr<WaitForComplete> AssetLinkBase::LoadAsyncRoutine() {
  if (IsLoaded()) return nullptr;
  auto wait = std::make_shared<WaitForComplete>();
  LoadAsync({this, [wait] { wait->Complete(); }});
  return wait;
}

void AssetLinkBase::CancelLoadAsync(const Callback<>& callback) { std::erase(_loadCallbacks, callback); }

void AssetLinkBase::CancelLoadAsync() {
  _loadCallbacks.clear();
  if (std::exchange(_isLoading, false)) ++_loadId;
}

void AssetLinkBase::Unload() {
  // Otherwise a running load could bring the asset back.
  CancelLoadAsync();
  _loadedAsset = nullptr;
}

void AssetLinkBase::CompleteLoadAsync(int loadId, Object* asset) {
  // Drops the answer of a cancelled load, even when a newer one is running.
  if (loadId != _loadId || !_isLoading) return;
  _isLoading = false;
  _loadedAsset = asset;
  for (const Callback<>& callback : std::exchange(_loadCallbacks, {})) callback();
}

}  // namespace game
