#pragma once
#include "core/Engine.h"
#include "engine/assets/Assets.h"

namespace game {

class WaitForComplete;

/// Names an asset that is loaded only when it is needed. However many wait for it, one load serves them all.
class AssetLinkBase : public Object {
 public:
  virtual bool IsLoaded() const { return _loadedAsset; }
  virtual bool IsEmpty() const { return false; }

  /// Loads when needed; none when that failed.
  Object* LoadedAsset();
  /// The loaded template's component, or the asset itself when it is of this kind.
  template <class T>
  T* GetLoadedAssetAs() {
    Object* loaded = LoadedAsset();
    if (auto* root = dynamic_cast<SceneObject*>(loaded))
      if (T* component = root->Get<T>()) return component;
    return dynamic_cast<T*>(loaded);
  }

  void Load();
  /// Inside this call when it is loaded already.
  void LoadAsync(const Callback<>& callback);
  /// A cancelled load leaves the task waiting.
  Task<> LoadAsyncTask();
  /// None when it is loaded already.
  std::shared_ptr<WaitForComplete> LoadAsyncRoutine();
  /// Only this caller no longer waits.
  void CancelLoadAsync(const Callback<>& callback);
  /// Nobody waits any more, and what still comes is ignored.
  void CancelLoadAsync();
  /// Only this link lets go: others may refer to the same asset.
  void Unload();

 protected:
  virtual Object* LoadAsset() = 0;
  virtual void LoadAssetAsync(int loadId) = 0;
  void CompleteLoadAsync(int loadId, Object* asset);

 private:
  Ref<Object> _loadedAsset;
  std::vector<Callback<>> _loadCallbacks;
  bool _isLoading = false;
  int _loadId = 0;
};

/// A link to an asset of the game. Assets write it as the path: `"template": "popups/SettingsPopup"`.
class ResourceAssetLink : public AssetLinkBase {
 public:
  static constexpr std::string_view ResourceFolder = "Resources/";

  ResourceAssetLink() = default;
  explicit ResourceAssetLink(std::string guid) : AssetGuid(std::move(guid)) {}

  /// The asset's id in the map of `GuidUtils`.
  std::string AssetGuid;

  bool IsEmpty() const override { return AssetGuid.empty(); }
  std::string FullPath() const;
  std::string Name() const;
  /// What the engine loads it by; empty for an asset outside the resource folders.
  std::string ResourcePath() const;
  bool IsResource() const { return !ResourcePath().empty(); }

  static bool Parse(std::string_view text, ResourceAssetLink& link);
  std::string ToText() const { return ResourcePath(); }

 protected:
  Object* LoadAsset() override;
  void LoadAssetAsync(int loadId) override;

 private:
  Task<> LoadInNextFrame(int loadId);
};

/// The ids of all assets, from the file "guids" that the build writes beside them.
struct GuidUtils {
  static constexpr size_t GuidLength = 32;
  static std::filesystem::path GuidsPath();
  static const std::map<std::string, std::string>& GuidMap();
  /// Empty for an unknown id.
  static std::string GuidToAssetPath(const std::string& guid);
};

struct PathUtils {
  /// "a.b" for "a.b.c"; empty for a text without an extension.
  static std::string RemovePathExtension(const std::string& text);
};

}  // namespace game
