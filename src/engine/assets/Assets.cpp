#include "engine/assets/Assets.h"

#include "engine/assets/TextFile.h"
#include "engine/assets/reading/Errors.h"
#include "engine/loop/LongFrames.h"

namespace engine {

namespace {

namespace fs = std::filesystem;

struct Entry {
  fs::path file;
  std::string shown;  // "assets/Prefabs/breakables/Crate.json"
  std::unique_ptr<Object> object;
  Object* loading = nullptr;  // stands already, for files that refer to one another
  bool isOpening = false;     // its templates are being read
  std::string fault;          // why it cannot be used: all who ask hear the same
};

/// Files may refer to one another in circles; templates may not.
TextFile Open(std::string_view path, Entry& entry) {
  if (entry.isOpening) throw AssetError(fmt::format("\"{}\" is a template of itself", path));
  struct Opening {
    Entry& entry;
    ~Opening() { entry.isOpening = false; }
  } opening{entry};
  entry.isOpening = true;
  return TextFile(entry.file, entry.shown);
}

struct Store {
  std::vector<fs::path> folders;
  std::map<std::string, Entry, std::less<>> entries;  // by path without extension
  std::map<std::string, Assets::Loader, std::less<>> loaders;
  std::vector<std::string> doubles;
  bool listed = false;
};

Store& The() {
  static Store& store = *new Store;
  return store;
}

// Folders are listed once: the paths are known before the first asset is read.
Store& Listed() {
  Store& store = The();
  if (std::exchange(store.listed, true)) return store;
  for (const fs::path& folder : store.folders) {
    if (!fs::is_directory(folder)) continue;
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder)) {
      if (!file.is_regular_file()) continue;
      const std::string extension = file.path().extension().string();
      if (extension != ".json" && !store.loaders.contains(extension)) continue;
      const fs::path inside = file.path().lexically_relative(folder);
      const std::string path = (inside.parent_path() / inside.stem()).generic_string();
      const std::string shown = (folder.filename() / inside).generic_string();
      if (const auto [entry, fresh] = store.entries.try_emplace(path); fresh) {
        entry->second.file = file.path();
        entry->second.shown = shown;
      } else {
        store.doubles.push_back(fmt::format("{}: has the same path as {}; rename one", shown, entry->second.shown));
      }
    }
  }
  return store;
}

/// `adopt` is told of the object as soon as it stands, before its fields are read.
template <class Adopt>
void Read(Entry& entry, std::string_view path, const Adopt& adopt) {
  if (const auto loader = The().loaders.find(entry.file.extension().string()); loader != The().loaders.end()) {
    try {
      entry.object = loader->second(entry.file);
    } catch (const std::exception& error) {
      const std::string_view why = error.what();
      const bool hasLine = !why.empty() && std::isdigit(why.front());
      throw BrokenAsset(fmt::format("{}:{}{}", entry.shown, hasLine ? "" : " ", why));
    }
    return adopt(entry.object.get());
  }
  TextFile file = Open(path, entry);
  if (file.IsScene()) throw AssetError(fmt::format("{}: is a scene; load it with Scenes::Load", entry.shown));
  struct Loading {
    Entry& entry;
    ~Loading() { entry.loading = nullptr; }
  } loading{entry};
  entry.loading = file.Root();
  adopt(entry.loading);
  while (file.ReadNext()) continue;
  file.ThrowErrors();
  if (auto* asset = dynamic_cast<Asset*>(entry.loading)) {
    try {
      asset->OnLoaded();
    } catch (const std::exception& error) {
      file.Add(error);
      file.ThrowErrors();
    }
  }
  entry.object = file.TakeRoot();
}

}  // namespace

void Assets::SetFolders(std::vector<fs::path> folders) {
  Clear();
  The().folders = std::move(folders);
  The().entries.clear();
  The().doubles.clear();
  The().listed = false;
}

fs::path Assets::ShippedFolder() { return The().folders.empty() ? fs::path() : The().folders.front(); }

void Assets::AddLoader(std::string extension, Loader loader) { The().loaders[std::move(extension)] = loader; }

Object* Assets::Find(std::string_view path, bool mustExist) {
  Store& store = Listed();
  const auto found = store.entries.find(path);
  if (found == store.entries.end()) {
    if (!mustExist) return nullptr;
    std::vector<std::string_view> names;
    for (const auto& [name, entry] : store.entries) names.push_back(name);
    throw AssetError(fmt::format("there is no asset \"{}\"{}", path, DidYouMean(path, names)));
  }
  Entry& entry = found->second;
  if (entry.object) return entry.object.get();
  if (entry.loading) return entry.loading;
  if (!entry.fault.empty()) throw BrokenAsset(entry.fault);
  const LongFrames::Watch watch("reading", entry.shown);
  try {
    Read(entry, found->first, [&](Object* object) {
      if (auto* asset = dynamic_cast<Asset*>(object)) {
        asset->_path = found->first;
        asset->_name = found->first.substr(found->first.find_last_of('/') + 1);
      }
    });
  } catch (const BrokenAsset& error) {
    entry.fault = error.what();
    throw;
  }
  return entry.object.get();
}

Object* Assets::LoadAny(std::string_view path) { return Find(path, true); }
bool Assets::Exists(std::string_view path) { return Listed().entries.contains(path); }

std::vector<std::string> Assets::List(std::string_view folder) {
  std::vector<std::string> result;
  for (const auto& [path, entry] : Listed().entries)
    if (folder.empty() || (path.starts_with(folder) && path.size() > folder.size() && path[folder.size()] == '/'))
      result.push_back(path);
  return result;
}

std::filesystem::path Assets::FileOf(std::string_view path) {
  const auto found = Listed().entries.find(path);
  return found == Listed().entries.end() ? fs::path() : found->second.file;
}

std::string Assets::ShownFileOf(std::string_view path) {
  const auto found = Listed().entries.find(path);
  return found == Listed().entries.end() ? std::string() : found->second.shown;
}

std::string_view Assets::PathOf(const Object& asset) {
  for (const auto& [path, entry] : The().entries)
    if (entry.object.get() == &asset) return path;
  return {};
}

void Assets::Fail(std::string_view path, std::string_view wanted, const Object& found) {
  throw AssetError(fmt::format("\"{}\" is a {}, not a {}", path, found.Class().name, wanted));
}

void Assets::Clear() {
  for (auto& [path, entry] : The().entries) {
    entry.object.reset();
    entry.fault.clear();
  }
}

std::vector<std::string> Assets::Check() {
  std::vector<std::string> errors = Listed().doubles;
  for (const std::string& path : List()) {
    const Entry& entry = The().entries.find(path)->second;
    try {
      if (entry.file.extension() == ".json") {
        TextFile file(entry.file, entry.shown);
        if (file.IsScene()) {
          while (file.ReadNext()) continue;
          file.ThrowErrors();
          continue;
        }
      }
      LoadAny(path);
    } catch (const std::exception& error) {
      reading::AddNewLines(errors, error.what());
    }
  }
  return errors;
}

}  // namespace engine
