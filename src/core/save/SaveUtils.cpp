#include "core/save/SaveUtils.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/utils/StringUtils.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/SafeFile.h"

namespace game {
namespace {

void KeepDamaged(const ISaveProxy& target, const CorvanelSaveInfo& info) {
  if (target.SaveType() == SaveType::FileSystem) SafeFile::KeepDamaged(info.FilePath);
}

void ReportBroken(const ISaveProxy& target, const CorvanelSaveInfo& info, const std::string& text,
                  const char* message) {
  using Keys = AnalyticsKeys::BrokenSaveData;
  AnalyticsManager::SendWhenActiveEvent(Keys::EventName,
                                        {{Keys::FileName, info.Key},
                                         {Keys::Message, std::string(message)},
                                         {Keys::Proxy, StringUtils::ToSnakeCase(target.Name())}},
                                        AnalyticsType::CustomEvents, true);
  log::Error("{}. Cannot deserialize {}\nJSON:{}\nMessage:{}", SaveUtils::Tag, info.FilePath, text, message);
  KeepDamaged(target, info);
}

}  // namespace

void SaveUtils::GetSaveTypes(const std::function<void(const ClassInfo&)>& callback) {
  for (const ClassInfo* type : ClassesOf(CorvanelSaveData::StaticClass()))
    if (type->create) callback(*type);
}

bool SaveUtils::TryCreateSaveInfo(const ClassInfo& type, CorvanelSaveInfo& info) {
  std::unique_ptr<Object> made(type.create ? type.create() : nullptr);
  auto* data = dynamic_cast<CorvanelSaveData*>(made.get());
  if (!data) return false;
  made.release();
  info.Data.reset(data);
  info.Type = &type;
  info.Key = type.name;
  info.FilePath = GetFilePath(type);
  // Older versions gave some files the short name alone.
  if (std::error_code noneYet; !std::filesystem::exists(info.FilePath))
    std::filesystem::rename(Folders::Data() / fmt::format("{}{}", type.name, FileExt), info.FilePath, noneYet);
  info.Fields.clear();
  // A derived class's field hides one of the same name in its base.
  for (const ClassInfo* part = &type; part; part = part->base)
    for (const FieldInfo& field : part->fields)
      if (std::none_of(info.Fields.begin(), info.Fields.end(), [&](auto* known) { return known->name == field.name; }))
        info.Fields.push_back(&field);
  return true;
}

std::string SaveUtils::GetFilePath(const ClassInfo& type) {
  return Folders::Data() / fmt::format("{}{}", type.fullName, FileExt);
}

std::string SaveUtils::GetSaveJSON(const CorvanelSaveInfo& info) {
  return SaveText::Write(info.Fields, info.Data.get());
}

std::vector<std::string> SaveUtils::GetSaveJSONs(std::span<const CorvanelSaveInfo> infos) {
  std::vector<std::string> jsons;
  for (const CorvanelSaveInfo& info : infos) jsons.push_back(GetSaveJSON(info));
  return jsons;
}

bool SaveUtils::SaveJSONs(ISaveProxy& target, std::span<const std::string> jsons,
                          std::span<const CorvanelSaveInfo> infos) {
  try {
    target.SaveInfos(jsons, infos);
    return true;
  } catch (const std::system_error& error) {
    const bool isFull = error.code() == std::errc::no_space_on_device;
    log::Error("{}Can't save. {}{}", Tag, isFull ? "NO SPACE! " : "", error.what());
  } catch (const std::exception& error) {
    log::Error("{}Can't save: {}", Tag, error.what());
  }
  return false;
}

Task<std::shared_ptr<SaveText>> SaveUtils::TryLoadData(ISaveProxy& target, const CorvanelSaveInfo* info) {
  const std::string text = co_await target.Load(info);
  if (text.empty()) co_return nullptr;
  try {
    co_return std::make_shared<SaveText>(text);
  } catch (const std::exception& error) {
    ReportBroken(target, *info, text, error.what());
  }
  co_return nullptr;
}

Task<bool> SaveUtils::LoadInfo(CorvanelSaveInfo& info, ISaveProxy& target) {
  const std::shared_ptr<SaveText> text = co_await TryLoadData(target, &info);
  if (!text) co_return false;
  bool doesAllFit = true;
  for (const FieldInfo* field : info.Fields)
    if (!text->Fill(*field, info.Data.get())) {
      log::Warning("{}{}: what is stored as \"{}\" does not fit and is left out", Tag, info.Key, field->name);
      doesAllFit = false;
    }
  if (!doesAllFit) KeepDamaged(target, info);
  info.IsLoaded = true;
  info.Data->LoadFinish();
  co_return true;
}

Task<DateTime> SaveUtils::LoadSaveDate(ISaveProxy& target, const CorvanelSaveInfo* info) {
  const std::shared_ptr<SaveText> text = co_await TryLoadData(target, info);
  co_return text ? SaveDateIn(*text) : DateTime::Minimum();
}

DateTime SaveUtils::SaveDateIn(const SaveText& own) {
  DateTime date = DateTime::Minimum();
  DateTime::Parse(own.TextOf(OwnCorvanelSaveData::SaveDateKey).value_or(""), date);
  return date;
}

void SaveUtils::KeepReplaced(const CorvanelSaveInfo& info) {
  std::error_code noneYet;
  std::filesystem::remove(info.FilePath + ".replaced", noneYet);
  std::filesystem::copy_file(info.FilePath, info.FilePath + ".replaced", noneYet);
}

void SaveUtils::RemoveFiles(std::string_view ext) {
  for (const auto& entry : std::filesystem::directory_iterator(Folders::Data()))
    if (entry.is_regular_file() && entry.path().filename().string().find(ext) != std::string::npos)
      std::filesystem::remove(entry.path());
}

void SaveUtils::RemoveCorvanelFiles() {
  RemoveFiles(FileExt);
  Preferences::OfGame().DeleteAll();
}

}  // namespace game
