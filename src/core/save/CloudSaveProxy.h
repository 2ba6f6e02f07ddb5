#pragma once
#include "core/save/SaveProxy.h"

namespace game {

/// The copy in the cloud, for players whom the sign-in service knows. For all others it neither takes nor gives.
class CloudSaveProxy : public ISaveProxy {
 public:
  CloudSaveProxy();

  game::SaveType SaveType() const override { return SaveType::Remote; }
  std::string Name() const override { return "CloudSaveProxy"; }
  /// Nothing travels before the end of the pass.
  void SaveInfo(const std::string& json, const CorvanelSaveInfo& info) override { _saveData[info.Key] = json; }
  void SaveFinish() override { SaveFinishAsync(); }
  /// Uploads all that it was ever given, in the place of what was last read there: if another machine has saved since,
  /// that stays. An error is logged and the next save tries again.
  Task<bool> SaveFinishAsync() override;
  Task<std::string> Load(const CorvanelSaveInfo* info) override;
  Task<> Delete(const CorvanelSaveInfo* info) override;
  Task<> DeleteAll() override;
  bool IsSignedIn() const { return _isValid; }
  /// Whether it could be read.
  bool IsKnown() const { return _data.has_value(); }
  /// The next `Load` asks anew: another machine may have played meanwhile.
  void Forget() { _isAsked = false; }

 private:
  bool _isValid = false;
  bool _isAsked = false;
  std::optional<std::map<std::string, std::string>> _data;  // its one answer; none after an error
  std::map<std::string, std::string> _saveData;
};

}  // namespace game
