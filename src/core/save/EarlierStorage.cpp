#include "core/save/EarlierStorage.h"

#include "core/save/SaveText.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"

namespace game {

void EarlierStorage::Fill(const FieldInfo& field, void* value) {
  // Read anew each time: this happens once in the life of an installation, and nearly always there is no file.
  const std::filesystem::path file = Folders::Data() / "earlier-storage.json";
  try {
    if (const std::optional<std::string> text = SafeFile::Read(file)) SaveText(*text).Fill(field, value);
  } catch (const std::exception& error) {
    log::Error("{}: {}", file.string(), error.what());
  }
}

}  // namespace game
