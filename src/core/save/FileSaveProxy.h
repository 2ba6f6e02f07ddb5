#pragma once
#include "core/save/SaveProxy.h"

namespace game {

/// Keeps each class in a file of its own. Files are replaced as a whole, and all at once: what was paid and what was
/// bought for it stand in different ones.
class FileSaveProxy : public ISaveProxy {
 public:
  FileSaveProxy();

  game::SaveType SaveType() const override { return SaveType::FileSystem; }
  void SaveInfo(const std::string& json, const CorvanelSaveInfo& info) override;
  void SaveInfos(std::span<const std::string> jsons, std::span<const CorvanelSaveInfo> infos) override;
  Task<std::string> Load(const CorvanelSaveInfo* info) override;
  Task<> Delete(const CorvanelSaveInfo* info) override;
  Task<> DeleteAll() override;

 protected:
  /// What stands in the file.
  virtual std::string SaveImpl(const std::string& text) const = 0;
  virtual std::string LoadImpl(const std::string& path) = 0;
};

/// The length of the text in groups of 7 bits, lowest first, then the text. Also reads the form of earlier versions:
/// one string in the MS-NRBF format.
class BinaryFileSaveProxy : public FileSaveProxy {
 public:
  std::string Name() const override { return "BinaryFileSaveProxy"; }

 protected:
  std::string SaveImpl(const std::string& text) const override;
  std::string LoadImpl(const std::string& path) override;
};

/// The bare text, for tools.
class DefaultFileSaveProxy : public FileSaveProxy {
 public:
  std::string Name() const override { return "DefaultFileSaveProxy"; }

 protected:
  std::string SaveImpl(const std::string& text) const override { return text; }
  std::string LoadImpl(const std::string& path) override;
};

}  // namespace game
