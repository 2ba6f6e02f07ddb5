#include "core/save/FileSaveProxy.h"

#include "core/save/SaveUtils.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"

namespace game {
namespace {

std::filesystem::path List() { return Folders::Data() / fmt::format("saving{}.list", SaveUtils::FileExt); }

/// Takes a text with its length off the front; none when the bytes don't hold what the length says.
std::optional<std::string> TakeText(std::string_view& bytes) {
  uint64_t length = 0;
  for (int shift = 0; shift < 35; shift += 7) {
    if (bytes.empty()) return {};
    const auto group = static_cast<unsigned char>(bytes.front());
    bytes.remove_prefix(1);
    length |= uint64_t(group & 0x7f) << shift;
    if (group & 0x80) continue;
    if (length > bytes.size()) return {};
    std::string text(bytes.substr(0, length));
    bytes.remove_prefix(length);
    return text;
  }
  return {};
}

/// A header record, a string record with its number, the end record.
std::optional<std::string> ReadEarlierForm(std::string_view bytes) {
  static constexpr std::string_view header("\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0", 17);
  if (!bytes.starts_with(header)) return {};
  bytes.remove_prefix(header.size());
  if (!bytes.starts_with('\x06') || bytes.size() < 5) return {};
  bytes.remove_prefix(5);
  std::optional<std::string> text = TakeText(bytes);
  return bytes == "\x0b" ? text : std::nullopt;
}

}  // namespace

FileSaveProxy::FileSaveProxy() {
  try {
    SafeFile::FinishWriting(List());
  } catch (const std::exception& error) {
    log::Error("{}The last save stays unfinished: {}", SaveUtils::Tag, error.what());
  }
}

void FileSaveProxy::SaveInfo(const std::string& json, const CorvanelSaveInfo& info) {
  SafeFile::Write(info.FilePath, SaveImpl(json));
}

void FileSaveProxy::SaveInfos(std::span<const std::string> jsons, std::span<const CorvanelSaveInfo> infos) {
  SafeFile::Contents files;
  for (size_t i = 0; i < infos.size(); ++i) files.emplace_back(infos[i].FilePath, SaveImpl(jsons[i]));
  SafeFile::WriteTogether(List(), files);
}

Task<std::string> FileSaveProxy::Load(const CorvanelSaveInfo* info) {
  try {
    co_return LoadImpl(info->FilePath);
  } catch (const std::exception& error) {
    log::Error("{}Save FileSaveProxy failed {}", SaveUtils::Tag, error.what());
    SafeFile::KeepDamaged(info->FilePath);
  }
  co_return "";
}

Task<> FileSaveProxy::Delete(const CorvanelSaveInfo* info) {
  std::filesystem::remove(info->FilePath);
  co_return;
}

Task<> FileSaveProxy::DeleteAll() {
  SaveUtils::RemoveFiles(SaveUtils::FileExt);
  co_return;
}

std::string BinaryFileSaveProxy::SaveImpl(const std::string& text) const {
  std::string bytes;
  size_t length = text.size();
  for (; length >= 0x80; length >>= 7) bytes += char((length & 0x7f) | 0x80);
  bytes += char(length);
  return bytes + text;
}

std::string BinaryFileSaveProxy::LoadImpl(const std::string& path) {
  const std::optional<std::string> bytes = SafeFile::Read(path);
  if (!bytes || bytes->empty()) return "";
  std::string_view rest = *bytes;
  if (std::optional<std::string> text = TakeText(rest); text && !text->empty()) return *text;
  if (std::optional<std::string> text = ReadEarlierForm(*bytes)) return *text;
  log::Warning("{} holds no text of the length that it begins with", path);
  SafeFile::KeepDamaged(path);
  return "";
}

std::string DefaultFileSaveProxy::LoadImpl(const std::string& path) { return SafeFile::Read(path).value_or(""); }

}  // namespace game
