#pragma once
#include "engine/assets/Asset.h"
#include "engine/objects/SceneObject.h"

namespace engine {

/// What was asked for is not there, or is something else.
struct AssetError : std::runtime_error {
  using std::runtime_error::runtime_error;
};
/// It is there and cannot be used. One message a line, each with file, line and place: whoever refers to the asset
/// passes them on as they are, since they need no mending elsewhere.
struct BrokenAsset : AssetError {
  using AssetError::AssetError;
};

/// What the game shows, from the folders `assets` and `gallery`. Paths have no extension: "Prefabs/breakables/Crate".
class Assets {
 public:
  static void SetFolders(std::vector<std::filesystem::path> folders);
  /// The first of them, where the game's own assets are.
  static std::filesystem::path ShippedFolder();

  /// The asset, the template's root object, or the first fitting component on it. Throws an AssetError when there is no
  /// such file, when it is broken or when it holds something else.
  template <class T>
  static T& Load(std::string_view path);
  /// None when there is no such file; a broken one still throws.
  template <class T>
  static T* TryLoad(std::string_view path);
  static Object* LoadAny(std::string_view path);
  static bool Exists(std::string_view path);
  /// Paths of all assets in a folder and below it, in order.
  static std::vector<std::string> List(std::string_view folder = "");
  static std::filesystem::path FileOf(std::string_view path);
  /// That file in messages: "assets/Prefabs/breakables/Crate.json".
  static std::string ShownFileOf(std::string_view path);
  /// Of a template or another asset that is loaded; empty for anything else.
  static std::string_view PathOf(const Object& asset);

  /// Ends all assets: references to them read as none, and the next load reads them anew.
  static void Clear();

  /// For files that are no text assets, such as ".svg". Called once at the start of the program.
  /// What a loader throws may begin with the line: "11: </g> closes nothing that is open".
  using Loader = std::unique_ptr<Asset> (*)(const std::filesystem::path& file);
  static void AddLoader(std::string extension, Loader loader);

  /// Reads every asset and scene; gives the errors, each of them once.
  static std::vector<std::string> Check();

 private:
  static Object* Find(std::string_view path, bool mustExist);
  [[noreturn]] static void Fail(std::string_view path, std::string_view wanted, const Object& found);
};

template <class T>
T* Assets::TryLoad(std::string_view path) {
  Object* object = Find(path, false);
  if (!object) return nullptr;
  if (T* wanted = dynamic_cast<T*>(object)) return wanted;
  if (auto* root = dynamic_cast<SceneObject*>(object))
    if (T* wanted = root->Get<T>()) return wanted;
  Fail(path, describe::name_of<T>, *object);
}

template <class T>
T& Assets::Load(std::string_view path) {
  Find(path, true);
  return *TryLoad<T>(path);
}

}  // namespace engine
