#include "core/config/ResourceAssetLink.h"

#include "core/config/GuidUtils.h"
#include "engine/assets/Assets.h"
#include "engine/text/Sprite.h"

namespace game {

std::string ResourceAssetLink::FullPath() const { return GuidUtils::GuidToAssetPath(AssetGuid); }

std::string ResourceAssetLink::Name() const {
  const std::string path = PathUtils::RemovePathExtension(FullPath());
  return path.substr(path.find_last_of('/') + 1);
}

std::string ResourceAssetLink::ResourcePath() const { return PathUtils::ResourcePath(FullPath()); }

bool ResourceAssetLink::Parse(std::string_view text, ResourceAssetLink& link) {
  link.AssetGuid = text;
  if (link.FullPath().empty()) link.AssetGuid = GuidUtils::ResourceToGuid(text);
  if (text.empty() || !link.IsEmpty()) return true;
  if (!Assets::Exists(text)) Assets::LoadAny(text);  // which says what is called almost like it
  throw std::runtime_error(fmt::format("\"{}\" is new, and the next build gives it an id", text));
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
    if (auto* picture = dynamic_cast<Sprite*>(loaded)) picture->Prepare();
  } catch (const std::exception& error) {
    log::Error("{}", error.what());
  }
  CompleteLoadAsync(loadId, loaded);
}

}  // namespace game
