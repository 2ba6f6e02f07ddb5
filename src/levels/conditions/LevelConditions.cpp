#include "levels/conditions/LevelConditions.h"

namespace game {

REGISTER(BattlesCountCondition)
REGISTER(CompletedLevelsCondition)
REGISTER(LevelStartedCondition)

bool BattlesCountCondition::IsSuccessImpl() const {
  return _config->Provider().Save().BattlesCount.Value() >= _minValue;
}
std::string BattlesCountCondition::FailTextValue(const ConditionFailInfo&) const { return ToText(_minValue + 1); }

bool CompletedLevelsCondition::IsSuccessImpl() const {
  return _config->Provider().Save().CompletedLevelsCount.Value() >= _minValue;
}
std::string CompletedLevelsCondition::FailTextValue(const ConditionFailInfo& info) const {
  if (info.ValueType == ConditionFailValueType::Default) return ToText(_minValue + 1);
  const auto found = _config->LevelInfoByNumber(_minValue + 1);
  const auto* impl = found ? found.Level->GetInfoImpl<CommonLevelInfoImpl>() : nullptr;
  return impl ? impl->Name : "";
}

bool LevelStartedCondition::IsSuccessImpl() const {
  return LevelsManager::Instance().Provider().IsLevelStarted.Value();
}

}  // namespace game
