#include "screens/conditions/CommonConditionBase.h"

namespace game {

REGISTER(ConditionFailInfoConfig)
REGISTER(CommonConditionBase)
REGISTER(OneCommonConditionBase)

ConditionFailInfo CommonConditionBase::FailInfo(std::string_view tag) const {
  const auto& infos = _failInfos.empty() && _failInfoConfig ? _failInfoConfig->FailInfos : _failInfos;
  if (infos.empty()) return {};
  const auto tagged = std::find_if(infos.begin(), infos.end(), [&](const auto& info) { return info.Tag == tag; });
  ConditionFailInfo info = tagged == infos.end() ? infos.front() : *tagged;
  info.TextValue = FailTextValue(info);
  info.TextValues = FailTextValues(info);
  return info;
}

}  // namespace game
