#pragma once
#include "engine/assets/Asset.h"
#include "ui/texts/ImageUniversal.h"

namespace game {

class SwitchableUiElementBase;
class TextUniversal;
struct ISkinReward;

/// How much a win brings towards the next skin.
class ProgressSkinSettings : public Asset {
  FIELDS(ProgressSkinSettings, Asset, ProgressForAdd, ProgressTextFormat, AddProgressAdPlacement, AddSkinAdPlacement)
 public:
  int32_t ProgressForAdd = 20;
  std::string ProgressTextFormat = "{0}%";
  std::string AddProgressAdPlacement = "add_skin_progress_screen";
  std::string AddSkinAdPlacement = "add_skin_screen";
};

/// Other settings for the first so many skins.
struct CurrentSkinScreenSettings {
  VALUE(CurrentSkinScreenSettings, NumberScreenSkinSettings, SkinSettings)
  int32_t NumberScreenSkinSettings = 0;
  Ref<ProgressSkinSettings> SkinSettings;

  /// Those that hold now; none from an empty list.
  static ProgressSkinSettings* Current(const std::vector<CurrentSkinScreenSettings>& settings);
};

/// Words and picture for one kind of skins.
struct ProgressSkinInfo {
  VALUE(ProgressSkinInfo, Type, Text, IllustrationSprite, Switchable)
  std::string Type;
  std::string Text;  // a term
  CustomTermsAsset<Sprite> IllustrationSprite;
  Ref<SwitchableUiElementBase> Switchable;

  void ApplyData(const std::string& skinType, TextUniversal* text, ImageUniversal* image) const;
  void SwitchActivity(bool isOn) const;
};

/// Show data that name the skin to which the bar leads.
struct IUiProgressSkinInfo {
  virtual ~IUiProgressSkinInfo() = default;
  Ref<ISkinReward> Reward;
};

}  // namespace game
