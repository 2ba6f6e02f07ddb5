#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/StatisticsData.h"

namespace game {

/// Sees to it that the player has a name.
class StatisticsManager : public Singleton<StatisticsManager> {
 public:
  static constexpr const char* PlayerNameParam = "nickname";
  CommonStatisticsManagerData* SaveData() const { return _saveData; }

  void Initialize() override;

 private:
  void PlayerNameOnOnValueChangedEvent(const std::string& value);

  Ref<CommonStatisticsManagerData> _saveData;
};

}  // namespace game
