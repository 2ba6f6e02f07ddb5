/*
 * Chooses the progress settings by how many skin screens the player has opened, and fits text,
 * picture and switchable element to the type of the skin.
 */
#include "skins/progress/ProgressSkinSettings.h"

#include "profile/StatisticsManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ProgressSkinSettings)

ProgressSkinSettings* CurrentSkinScreenSettings::Current(const std::vector<CurrentSkinScreenSettings>& settings) {
  if (settings.empty()) return nullptr;
  const auto* statistics = StatisticsManager::Instance().SaveData();
  const int count = statistics ? statistics->OpenedGettingSkinsScreenCount : 0;
  // The first entry whose number is not below the count wins, so entries belong in ascending
  // order. With 2 and 5, a count of 3 takes the second; a count of 9 falls back to the last.
  const auto found =
      std::ranges::find_if(settings, [&](const auto& one) { return one.NumberScreenSkinSettings >= count; });
  return found == settings.end() ? settings.back().SkinSettings : found->SkinSettings;
}

void ProgressSkinInfo::ApplyData(const std::string& skinType, TextUniversal* text, ImageUniversal* image) const {
  // An entry without a type changes nothing, not even its switchable element.
  if (Type.empty()) return;
  if (skinType == Type) {
    if (text) text->SetText(Text);
    if (image && (IllustrationSprite.Asset || !IllustrationSprite.Key.empty())) image->SetAsset(IllustrationSprite);
  }
  SwitchActivity(skinType == Type);
}

void ProgressSkinInfo::SwitchActivity(bool isOn) const {
  if (Switchable) Switchable->SwitchActivity(isOn);
}

}  // namespace game
