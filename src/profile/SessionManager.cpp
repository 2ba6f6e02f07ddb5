#include "profile/SessionManager.h"

#include "analytics/AnalyticsManager.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/save/CorvanelSave.h"
#include "core/save/EarlierStorage.h"
#include "core/utils/MathUtils.h"

namespace game {

REGISTER(SessionManagerSaveData)

void SessionManagerSaveData::SaveMigrate() { IngameTime = EarlierStorage::Get("IngameTimeSeconds", 0.f); }

void SessionManager::Initialize() {
  _saveData = CorvanelSave::Instance().GetData<SessionManagerSaveData>();
  AnalyticsManager::Instance().RegisterGlobalExt(*this);
  MainGameBehaviour& loop = MainGameBehaviour::Instance();
  loop.OftenUpdateEvent.Add(this, &SessionManager::Update);
  loop.ApplicationTryExitEvent.Add(this, &SessionManager::Update);
  Update();
}

void SessionManager::FillGlobalParameters(AnalyticsParameters& parameters) {
  parameters.Set(AllPlaytimeAnalytics, MathUtils::RoundToInt(AllTimeSeconds(), ValueRoundType::Round));
  parameters.Set(IngamePlaytimeAnalytics, MathUtils::RoundToInt(IngameTimeSeconds(), ValueRoundType::Round));
}

void SessionManager::Update() {
  if (!_saveData) return;
  const auto passed = [](double now, double& last) {
    const double from = std::exchange(last, now);
    return float(now - (now < from ? 0 : from));  // the clocks have begun anew
  };
  _saveData->AllTime += passed(Time::Real(), _lastWroteAllTime);
  _saveData->IngameTime += passed(Time::Unscaled(), _lastWroteIngameTime);
}

}  // namespace game
