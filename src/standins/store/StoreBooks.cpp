#include "standins/store/StoreBooks.h"

#include "core/save/SaveText.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"

namespace game {

REGISTER(StoreBooks)

namespace {

std::filesystem::path File() { return Folders::Services() / "store" / "books.json"; }

std::vector<const FieldInfo*> Fields() {
  std::vector<const FieldInfo*> fields;
  for (const FieldInfo& field : StoreBooks::StaticClass().fields) fields.push_back(&field);
  return fields;
}

}  // namespace

void StoreBooks::Read() {
  const std::string text = SafeFile::Read(File()).value_or("");
  if (text.empty()) return;
  try {
    const SaveText saved(text);
    for (const FieldInfo* field : Fields()) saved.Fill(*field, this);
  } catch (const std::exception& error) {
    log::Error("The store cannot read its books: {}", error.what());
    SafeFile::KeepDamaged(File());
  }
}

bool StoreBooks::Write() const {
  try {
    std::filesystem::create_directories(File().parent_path());
    SafeFile::Write(File(), SaveText::Write(Fields(), this));
    return true;
  } catch (const std::system_error& error) {
    log::Error("The store cannot write its books: {}", error.what());
    return false;
  }
}

void StoreBooks::Burn() { std::filesystem::remove(File()); }

bool StoreBooks::Owns(const std::string& product) const {
  return std::find(Owned.begin(), Owned.end(), product) != Owned.end();
}

}  // namespace game
