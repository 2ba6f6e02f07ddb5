/*
 * Implements the rows that work on the game directly: the debug clock, performance switches, and
 * the choice of levels, skins and purchases. The date and performance rows need nothing from
 * outside and set themselves up in OnCreated. The others wait for OnFirstFrame, because the panel
 * instantiates a row first and names its config, handler or manager afterwards. Their lists show
 * names or ids that are also the keys by which the chosen item is found again.
 */
#include "developer/panel/ToolRows.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/time/CommonDateManager.h"
#include "developer/panel/MarketingManager.h"
#include "developer/tools/FpsCounterScreen.h"
#include "engine/maths/Number.h"
#include "engine/platform/App.h"
#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/graphics/Image.h"
#include "levels/locations/CommonLevelInfo.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "screens/ScreensManager.h"
#include "services/purchases/InAppManager.h"
#include "skins/ISkinHandler.h"
#include "ui/texts/DropdownUniversal.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(DateUiEntity)
REGISTER(DateUi)
REGISTER(PerformanceUi)
REGISTER(LocationUi)
REGISTER(SkinUiElement)
REGISTER(InAppMarketingUiController)

void DateUiEntity::Initialize(DateUi& owner) {
  // Delta is read at the click, not here, so the month and year buttons use the length that the
  // latest Refresh worked out.
  _add->onClick.Add(this, [this, &owner] { owner.Shift(Delta); });
  _remove->onClick.Add(this, [this, &owner] { owner.Shift(-Delta); });
}
void DateUiEntity::SetText(const std::string& text) { _text->SetPlainText(text); }

void DateUi::OnCreated() {
  // The arguments are days, hours, minutes and seconds. Seconds move in steps of 5, the next three
  // units in steps of 1.
  _seconds->Delta = TimeSpan(0, 0, 0, 5);
  _minutes->Delta = TimeSpan(0, 0, 1, 0);
  _hours->Delta = TimeSpan(0, 1, 0, 0);
  _days->Delta = TimeSpan(1, 0, 0, 0);
  // Month and year have no step yet. The Refresh at the end of this method sets it.
  for (const auto& unit : {_seconds, _minutes, _hours, _days, _month, _year}) unit->Initialize(*this);
  // Keeps the shown time running, and the month and year steps right when the date passes into
  // another month or year.
  MainGameBehaviour::Instance().OftenUpdateEvent.Add(this, &DateUi::Refresh);
  _clearButton->onClick.Add(this, [this] {
    CommonDateManager::Instance().ClearDebug();
    // Shows the change at once instead of at the next update event.
    Refresh();
  });
  Refresh();
}

void DateUi::Shift(TimeSpan span) {
  CommonDateManager::Instance().AddDebugTime(span);
  Refresh();
}

void DateUi::Refresh() {
  const DateTime now = CommonDateManager::Instance().Now();
  // A month is as long as the one the clock is in now: from the 10th of April the step is 30 days,
  // which leads to the 10th of May.
  _month->Delta = TimeSpan(DateTime::DaysInMonth(now.Year(), now.Month()), 0, 0, 0);
  // Taken from the current year in the same way: from the 1st of January of a leap year, 366 days
  // lead to the next 1st of January.
  _year->Delta = TimeSpan(DateTime::IsLeapYear(now.Year()) ? 366 : 365, 0, 0, 0);
  const std::pair<DateUiEntity*, const char*> units[] = {{_seconds, "ss"}, {_minutes, "mm"}, {_hours, "HH"},
                                                         {_days, "dd"},    {_month, "MMMM"}, {_year, "yyyy"}};
  for (const auto& [unit, format] : units) unit->SetText(now.Format(format));
}

void PerformanceUi::OnCreated() {
  // Set before the listener is added, so this first value can't start the counter.
  _toggle->SetToggleValue(false);
  _toggle->OnApplied.Add(this, [this] { SwitchFpsCounter(_toggle->ToggleValue()); });
  _fpsField->OnApplied.Add(this, [this] {
    const auto rate = engine::ToNumber<int>(_fpsField->Value());
    // Text that isn't a whole number leaves both the frame rate and the vertical sync as they
    // were.
    if (!rate) return;
    App::SetTargetFrameRate(*rate);
    // With vertical sync on, the display's refresh would set the pace instead of the rate asked
    // for.
    App::SetVerticalSync(0);
  });
  _collectButton->onClick.Add(this, [] { App::FreeMemory(); });
}

void PerformanceUi::SwitchFpsCounter(bool isOn) {
  // The screen is made at the first switch and then kept; later calls only turn it on or off.
  if (!_fpsScreen) {
    _fpsScreen = dynamic_cast<FpsCounterScreen*>(&ScreensManager::Instance().SetupTemplate(*_fpsTemplate));
    _fpsScreen->Show(std::make_shared<ScreenShowInfo>());
  }
  _fpsScreen->SwitchActivity(isOn);
}

// By now LocationElement::SetUiElement has set Config. In OnCreated it could still be missing, as
// the row is instantiated before it is given to its element.
void LocationUi::OnFirstFrame() {
  if (!Config) throw std::logic_error("which levels? The panel names them");
  std::vector<std::string> names;
  // Tutorial levels come first in the list, then the others, each in the config's order.
  for (const auto* locations : {&Config->TutorialLocationInfos(), &Config->LocationInfos()})
    for (const auto& location : *locations)
      for (const auto& level : location->LevelInfos) names.push_back(level->Name);
  SetValues(names);
}

// Checks the links to the row's parts before the first frame uses them, so a badly set up template
// fails with a message that names the candidates.
void SkinUiElement::OnFieldsSet() {
  if (!_addAllButton || !_unlockAllButton || !_clearAllButton || !_addSelectedSkinButton)
    throw std::invalid_argument("addAllButton, unlockAllButton, clearAllButton or addSelectedSkinButton is missing");
  if (!_skinSelect || !_skinImage) throw std::invalid_argument("skinSelect or skinImage is missing");
}
void SkinUiElement::OnFirstFrame() {
  if (!SkinHandler) throw std::logic_error("whose skins? The panel names them");
  _addAllButton->onClick.Add(this, [this] { SkinHandler->AddAll(); });
  _unlockAllButton->onClick.Add(this, [this] { SkinHandler->UnlockAll(); });
  _clearAllButton->onClick.Add(this, [this] { SkinHandler->ReturnSkinsToDefault(); });
  _addSelectedSkinButton->onClick.Add(this, &SkinUiElement::AddSelected);
  std::vector<DropdownOption> options;
  // The file name serves as the option's text because AddSelected finds the skin by it.
  for (const auto& skin : SkinHandler->AvailableSkins()) options.push_back({skin->FileName(), skin->UiInfo().Sprite()});
  // The picture starts with the first option's sprite. The check is needed because front() on an
  // empty list is undefined.
  if (!options.empty()) _skinImage->SetSprite(options.front().sprite);
  _skinSelect->AddOptions(options);
}
// Goes through the whole list without stopping, so each available skin with the selected file name
// is collected.
void SkinUiElement::AddSelected() {
  const std::string name = _skinSelect->ValueText();
  for (const auto& skin : SkinHandler->AvailableSkins())
    if (skin->FileName() == name) skin->Collect(MarketingManager::ChangeInfo);
}

void InAppMarketingUiController::OnFirstFrame() {
  if (!Manager) throw std::logic_error("what does it sell? The panel tells it");
  _purchaseButton->onClick.Add(this, &InAppMarketingUiController::Purchase);
  std::vector<std::string> ids;
  // The purchase id is the option's text, which lets Purchase look the product up without a table
  // of its own.
  for (const auto& product : Manager->InApps()) ids.push_back(product->Info().PurchaseId());
  _inAppSelect->AddOptions(ids);
}
void InAppMarketingUiController::Purchase() {
  const LocalInAppProduct* product = Manager->ProductById(_inAppSelect->ValueText());
  // An id without a product, such as an empty selection, buys nothing.
  if (!product) return;
  PurchaseProductInfo wish;
  // Marks what the purchase gives as coming from the panel, as the skins row does for its skins.
  wish.CollectInfo = MarketingManager::ChangeInfo;
  Manager->PurchaseProduct(product->Info(), wish);
}

}  // namespace game
