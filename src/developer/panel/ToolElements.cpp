/*
 * Hands each special row the object it works on. SetUiElement first lets the base set the label,
 * then casts the row to its expected type and fills in the handler, config or manager; the row
 * reads it later, in its first frame. LocationElement also listens to its row, and turns the
 * chosen name into a request to create that level.
 */
#include "developer/panel/ToolElements.h"

#include "developer/panel/CurrencyUiElement.h"
#include "developer/panel/ToolRows.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/CommonCreateLevelInfo.h"
#include "resources/currencies/ICurrencyHandler.h"
#include "services/purchases/InAppManager.h"
#include "skins/ISkinHandler.h"

namespace game {

// The label comes from the handler, so one class serves any currency.
CurrencyElement::CurrencyElement(ICurrencyHandler& handler)
    : ElementBase(handler.MarketingName()), _handler(&handler) {}
void CurrencyElement::SetUiElement(UiElementBase& element) {
  ElementBase::SetUiElement(element);
  if (auto* row = dynamic_cast<CurrencyUiElement*>(&element)) row->CurrencyHandler = _handler;
}

LocationElement::LocationElement(std::string label, CommonLocationsSettings& config, Create create)
    : ElementBase(std::move(label)), _config(&config), _create(std::move(create)) {}
void LocationElement::SetUiElement(UiElementBase& element) {
  ElementBase::SetUiElement(element);
  auto* row = dynamic_cast<LocationUi*>(&element);
  // A row of another type keeps its label but gets no config and no listener.
  if (!row) return;
  // LocationUi builds its list of names from this config, and Apply searches the same one.
  row->Config = _config;
  row->OnApplied.Add(this, &LocationElement::Apply);
}
void LocationElement::Apply() {
  // The row gives just a name. If the config has no level of that name, nothing is created.
  const CommonLocationsSettings::Found found = _config->LevelInfoByName(UiElement()->Value());
  if (!found) return;
  // Starts from the default request and replaces only the location and the level; the rest stays
  // as Default() made it.
  const auto info = CommonCreateLevelInfo::Default();
  info->LocationInfo = found.Location;
  info->LevelInfo = found.Level;
  _create(info, *_config);
}

SkinElement::SkinElement(ISkinHandler& handler) : ElementBase(handler.MarketingName()), _handler(&handler) {}
void SkinElement::SetUiElement(UiElementBase& element) {
  ElementBase::SetUiElement(element);
  if (auto* row = dynamic_cast<SkinUiElement*>(&element)) row->SkinHandler = _handler;
}

InAppMarketingElement::InAppMarketingElement(InAppManager& manager) : ElementBase("Inapps:"), _manager(&manager) {}
void InAppMarketingElement::SetUiElement(UiElementBase& element) {
  ElementBase::SetUiElement(element);
  // Has to be set before the row's first frame, where a missing manager is an exception.
  if (auto* row = dynamic_cast<InAppMarketingUiController*>(&element)) row->Manager = _manager;
}

}  // namespace game
