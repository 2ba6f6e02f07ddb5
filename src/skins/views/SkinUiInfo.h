#pragma once
#include "resources/looks/UiInfoContainer.h"

namespace game {

class SkinView;

/// Which members of a `SkinUiInfo` are set.
enum class SkinUiInfoSelection : int32_t {
  None = 0,
  UiElement = 1,
  Size = 32768,
  CustomBool1 = 1048576,
  CustomBool2 = 2097152,
};
ENUM(SkinUiInfoSelection, None, UiElement, Size, CustomBool1, CustomBool2)

/// Usual tags of places that show skins.
struct SkinUiInfoTag {
  static constexpr const char* Empty = "";
  static constexpr const char* AdsItem = "AdsItem";
  static constexpr const char* FacebookItem = "FacebookItem";
  static constexpr const char* TwitterItem = "TwitterItem";
  static constexpr const char* InstagramItem = "InstagramItem";
  static constexpr const char* DaysItem = "DaysItem";
  static constexpr const char* LevelItem = "LevelItem";
  static constexpr const char* PercentProgressItem = "PercentProgressItem";
};

/// Kinds of skins, as their assets name them.
struct SkinTypes {
  static constexpr const char* Default = "default";
  static constexpr const char* CharacterSkin = "character_skin";
  static constexpr const char* VipSkin = "vip_skin";
  static constexpr const char* Weapon = "weapon";
};

/// Which button shows a skin in one place, and how large it is there.
class SkinUiInfo : public Object, public IUiInfo {
 public:
  VALUE(SkinUiInfo, _tag, _selection, _uiElement, _size, _customBool1, _customBool2)

  const std::string& Tag() const override { return _tag; }
  SkinUiInfoSelection Selection() const { return _selection; }
  SkinView* UIElement() const { return _uiElement; }
  /// Nothing leaves the button as large as its template.
  const glm::vec2& Size() const { return _size; }
  // Read by particular views.
  bool CustomBool1() const { return _customBool1; }
  bool CustomBool2() const { return _customBool2; }

  void SetupFromInfo(const IUiInfo& source) override;
  /// False when it is set already, or not to be had there.
  bool TryAddInSelection(SkinUiInfoSelection flag, SkinUiInfoSelection sourceSelection);
  void Validate(std::string_view id) const;
  std::string ToString() const;

  /// What an asset gives is set.
  void OnRead();

 private:
  std::string _tag;
  SkinUiInfoSelection _selection = SkinUiInfoSelection::None;
  Ref<SkinView> _uiElement;
  glm::vec2 _size{0};
  bool _customBool1 = false;
  bool _customBool2 = false;
};

class SkinUiInfoContainer : public UiInfoContainer<SkinUiInfo, SkinUiInfoContainer> {};

// The steps that fill it in.
class SkinComplexUiInfoSetups : public ComplexUiInfoSetups {
  FIELDS(SkinComplexUiInfoSetups, ComplexUiInfoSetups)
};
class SkinSpecificUiInfoSetups : public SpecificUiInfoSetups<SkinUiInfo> {
  FIELDS(SkinSpecificUiInfoSetups, UiInfoSetups, _baseInfo)
};
class SkinAdditionalUiInfoSetups : public AdditionalUiInfoSetups<SkinUiInfo> {
  FIELDS(SkinAdditionalUiInfoSetups, UiInfoSetups, _additional)
};
class SkinComplexUiInfo : public ComplexUiInfo<SkinUiInfo> {
  FIELDS(SkinComplexUiInfo, Asset, DefaultUiInfo, AdditionalUiInfos)
};

}  // namespace game
