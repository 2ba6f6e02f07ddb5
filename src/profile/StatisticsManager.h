#pragma once
#include "analytics/IAnalyticsGlobalExt.h"
#include "core/lifecycle/Singleton.h"
#include "profile/StatisticsData.h"

namespace game {

/// Sees to it that the player has a name.
class StatisticsManager : public Singleton<StatisticsManager>, public IAnalyticsGlobalExt {
 public:
  static constexpr const char* PlayerNameParam = "nickname";
  CommonStatisticsManagerData* SaveData() const { return _saveData; }

  void FillGlobalParameters(AnalyticsParameters& parameters) override;
  void Initialize() override;

 private:
  void PlayerNameOnOnValueChangedEvent(const std::string& value);
  void TranslateDefaultName();

  Ref<CommonStatisticsManagerData> _saveData;
};

}  // namespace game
