#pragma once
#include "core/time/TimeSpan.h"
#include "developer/panel/UiElements.h"

namespace engine {
class Image;
}

namespace game {

class CommonLocationsSettings;
class DateUi;
class FpsCounterScreen;
class InAppManager;
struct ISkinHandler;

/// One unit of the date.
class DateUiEntity : public Component {
  FIELDS(DateUiEntity, Component, _add, _remove, _text)
 public:
  TimeSpan Delta;
  void Initialize(DateUi& owner);
  void SetText(const std::string& text);

 private:
  Ref<Button> _add;
  Ref<Button> _remove;
  Ref<TextUniversal> _text;
};

/// Shifts the game's clock.
class DateUi : public UiElementBase {
  FIELDS(DateUi, UiElementBase, _seconds, _minutes, _hours, _days, _month, _year, _clearButton)
 public:
  void OnCreated() override;
  void Shift(TimeSpan span);
  void Refresh();

 private:
  Ref<DateUiEntity> _seconds, _minutes, _hours, _days, _month, _year;
  Ref<Button> _clearButton;
};

class PerformanceUi : public UiElementBase {
  FIELDS(PerformanceUi, UiElementBase, _fpsTemplate, _toggle, _fpsField, _collectButton)
 public:
  void OnCreated() override;

 private:
  void SwitchFpsCounter(bool isOn);

  Ref<FpsCounterScreen> _fpsTemplate;
  Ref<FpsCounterScreen> _fpsScreen;
  Ref<ToggleUiElement> _toggle;
  Ref<FieldUiElement> _fpsField;
  Ref<Button> _collectButton;
};

/// Offers all levels of some locations.
class LocationUi : public EnumUiElement {
  FIELDS(LocationUi, EnumUiElement)
 public:
  Ref<CommonLocationsSettings> Config;
  void OnFirstFrame() override;
};

class SkinUiElement : public UiElementBase {
  FIELDS(SkinUiElement, UiElementBase, _addAllButton, _unlockAllButton, _clearAllButton, _skinSelect,
         _addSelectedSkinButton, _skinImage)
 public:
  ISkinHandler* SkinHandler = nullptr;  // for the whole run
  void OnFieldsSet() override;
  void OnFirstFrame() override;

 private:
  void AddSelected();

  Ref<Button> _addAllButton;
  Ref<Button> _unlockAllButton;
  Ref<Button> _clearAllButton;
  Ref<DropdownUniversal> _skinSelect;
  Ref<Button> _addSelectedSkinButton;
  Ref<Image> _skinImage;
};

/// Buys any product, as a player would.
class InAppMarketingUiController : public UiElementBase {
  FIELDS(InAppMarketingUiController, UiElementBase, _inAppSelect, _purchaseButton)
 public:
  Ref<InAppManager> Manager;
  void OnFirstFrame() override;

 private:
  void Purchase();

  Ref<DropdownUniversal> _inAppSelect;
  Ref<Button> _purchaseButton;
};

}  // namespace game
