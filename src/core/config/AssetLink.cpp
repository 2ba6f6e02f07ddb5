/*
 * Loads an asset on first need and keeps it, at once or through one asynchronous load that all
 * waiting callers share. Callbacks gather in a list until CompleteLoadAsync runs them, and a load
 * id tells a current answer from a cancelled one. For resource links the guid leads to a path in
 * the guid map, and the part below the resource folder is what the engine loads.
 */
#include "core/config/AssetLink.h"

#include "core/time/Waits.h"
#include "engine/platform/SafeFile.h"

namespace game {

Object* AssetLinkBase::LoadedAsset() {
  Load();
  return _loadedAsset;
}

void AssetLinkBase::Load() {
  // A failed load leaves nothing behind, so the next call tries again.
  if (!IsLoaded()) _loadedAsset = LoadAsset();
}

void AssetLinkBase::LoadAsync(const Callback<>& callback) {
  if (IsLoaded()) return callback();
  // Queued before the load starts, because an asset outside the resource folders completes inside
  // LoadAssetAsync.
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
  // The id rises only if a load was running: after load 0 is cancelled the next one is 1, and a
  // late answer for 0 is dropped.
  if (std::exchange(_isLoading, false)) ++_loadId;
}

void AssetLinkBase::Unload() {
  // Comes first, or a load still running would fill the link again.
  CancelLoadAsync();
  _loadedAsset = nullptr;
}

void AssetLinkBase::CompleteLoadAsync(int loadId, Object* asset) {
  if (loadId != _loadId || !_isLoading) return;
  _isLoading = false;
  _loadedAsset = asset;
  // The list is emptied before the calls, so a callback may ask for a new load without disturbing
  // this loop. They run after a failed load too.
  for (const Callback<>& callback : std::exchange(_loadCallbacks, {})) callback();
}

std::string ResourceAssetLink::FullPath() const { return GuidUtils::GuidToAssetPath(AssetGuid); }

std::string ResourceAssetLink::Name() const {
  const std::string path = PathUtils::RemovePathExtension(FullPath());
  // Without a slash, npos + 1 wraps to 0 and the whole text is the name.
  return path.substr(path.find_last_of('/') + 1);
}

std::string ResourceAssetLink::ResourcePath() const {
  const std::string path = FullPath();
  const size_t folder = path.find(ResourceFolder);
  // "Assets/Resources/popups/SettingsPopup.prefab" gives "popups/SettingsPopup".
  return folder == path.npos ? "" : PathUtils::RemovePathExtension(path.substr(folder + ResourceFolder.size()));
}

// Takes a guid or a resource path. Empty text is a valid empty link; unknown text gives false and
// leaves the link empty.
bool ResourceAssetLink::Parse(std::string_view text, ResourceAssetLink& link) {
  link.AssetGuid.clear();
  if (text.empty()) return true;
  for (const auto& [guid, path] : GuidUtils::GuidMap()) {
    if (guid != text && ResourceAssetLink(guid).ResourcePath() != text) continue;
    link.AssetGuid = guid;
    return true;
  }
  return false;
}

Object* ResourceAssetLink::LoadAsset() {
  if (IsResource()) return Assets::LoadAny(ResourcePath());
  log::Error("The asset {} in not Resource!!", Name());
  return nullptr;
}

void ResourceAssetLink::LoadAssetAsync(int loadId) {
  if (IsResource())
    LoadInNextFrame(loadId);
  else
    CompleteLoadAsync(loadId, LoadAsset());
}

// Text assets load within a fraction of a frame; the callers still get the answer later, as they expect. A task of its
// own, since a restart stops all common delays while the new loading scene already waits for its pictures.
Task<> ResourceAssetLink::LoadInNextFrame(int loadId) {
  co_await NextFrame();
  Object* loaded = nullptr;
  try {
    loaded = LoadAsset();
  } catch (const std::exception& error) {
    // Caught here so that CompleteLoadAsync still runs and the waiting callers get their answer,
    // with no asset.
    log::Error("{}", error.what());
  }
  CompleteLoadAsync(loadId, loaded);
}

std::filesystem::path GuidUtils::GuidsPath() { return Assets::ShippedFolder() / "guids"; }

const std::map<std::string, std::string>& GuidUtils::GuidMap() {
  static std::map<std::string, std::string> map;
  static std::filesystem::path readFrom;
  // The file is read again only when its path changes; a missing one leaves the map empty and is
  // reported once.
  if (const auto path = GuidsPath(); path != readFrom) {
    readFrom = path;
    map.clear();
    const std::optional<std::string> text = SafeFile::Read(path);
    if (!text) log::Error("GuidMapper.Error can't find file : {}", path.string());
    for (std::string_view rest = text ? std::string_view(*text) : ""; !rest.empty();) {
      const std::string_view line = rest.substr(0, rest.find('\n'));
      // The minimum covers a last line without a line break.
      rest.remove_prefix(std::min(line.size() + 1, rest.size()));
      // The first 32 characters are the guid, the rest is the path. Shorter lines are skipped, and
      // the first of two equal guids stays.
      if (line.size() > GuidLength) map.emplace(line.substr(0, GuidLength), line.substr(GuidLength));
    }
  }
  return map;
}

std::string GuidUtils::GuidToAssetPath(const std::string& guid) {
  const auto found = GuidMap().find(guid);
  return found == GuidMap().end() ? "" : found->second;
}

std::string PathUtils::RemovePathExtension(const std::string& text) {
  // The last character is not searched, so a point at the very end does not count: "a.b." gives
  // "a". The size check keeps the subtraction from wrapping.
  const size_t point = text.size() < 2 ? text.npos : text.find_last_of('.', text.size() - 2);
  return point == text.npos ? "" : text.substr(0, point);
}

}  // namespace game
