#include "skins/SkinRewardEntity.h"

#include "analytics/AnalyticsKeys.h"
#include "core/utils/StringUtils.h"
#include "skins/ISkinHandler.h"
#include "skins/SkinConfigExt.h"

namespace game {

REGISTER(SkinExtendData)

SkinRewardEntity::SkinRewardEntity(ISkinReward& reward, SkinExtendData& saveData, ISkinHandler& handler)
    : _reward(&reward), _saveData(&saveData), _handler(&handler) {
  for (const auto& config : reward.SkinConfigExts())
    if (const auto* creator = dynamic_cast<const ICreateSkinEntityExt*>(config.get()))
      _exts.AddExt(*_ownExts.emplace_back(creator->CreateNewEntity()));
  _exts.Create();
}

void SkinRewardEntity::Initialize() {
  _exts.Initialize();
  _heard.Hear(CurrentSkinState.OnValueChangedEvent, this, &SkinRewardEntity::StateChanged);
  InvokeRefresh();
}

void SkinRewardEntity::Dispose() {
  _heard.End();
  _exts.Dispose();
}

void SkinRewardEntity::Collect(const ResourceChangeInfo& changeInfo) { Handler().AddSkin(*this, changeInfo); }
void SkinRewardEntity::UnCollect(const ResourceChangeInfo& changeInfo) { Handler().RemoveSkin(*this, changeInfo); }
void SkinRewardEntity::Use() { Handler().Use(Id(), Index()); }
void SkinRewardEntity::SetNew(bool isNew) { Handler().SetNew(Id(), Index(), isNew); }

void SkinRewardEntity::FillAnalytics(AnalyticsParameters& parameters) const {
  const auto lower = [](const std::string& text) { return StringUtils::ToCase(text, StringCaseType::Lower); };
  parameters.Set(AnalyticsKeys::Skins::SkinNameParam, lower(_reward->ExtendAnalyticsName(*this)));
  parameters.Set(AnalyticsKeys::Skins::SkinTypeParam, lower(_reward->SkinType()));
  parameters.Set(AnalyticsKeys::Skins::SkinRarityParam, lower(_reward->AnalyticsRarity()));
}

}  // namespace game
