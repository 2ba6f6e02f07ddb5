/*
 * Wires the buttons of one currency's panel element to its handler, passing
 * `MarketingManager::ChangeInfo` with every change. `OnFieldsSet` checks the references, then
 * `OnFirstFrame` adds the click handlers, creates the fixed-amount buttons and shows the icon. The
 * handler must be assigned before that first frame.
 */
#include "developer/panel/CurrencyUiElement.h"

#include "core/utils/StringUtils.h"
#include "developer/panel/MarketingManager.h"
#include "engine/maths/Number.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "resources/currencies/ComplexCurrencyHandler.h"
#include "resources/rewards/RewardSO.h"
#include "ui/texts/InputFieldUniversal.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(CurrencyValueButton)
REGISTER(CurrencyUiElement)

void CurrencyValueButton::Initialize(ICurrencyHandler& handler, double value) {
  // Only amounts above zero need the plus added; a negative number has its own sign.
  _text->SetPlainText((value > 0 ? "+" : "") + StringUtils::BigNumberToString(value, 3, true));
  // The handler is captured by reference and must outlive the button; the amount is copied.
  _button->onClick.Add(this, [&handler, value] { handler.AddResource(value, MarketingManager::ChangeInfo); });
}

void CurrencyUiElement::OnFieldsSet() {
  if (!_addMaxValueButton || !_clearValueButton || !_addValueButton || !_setValueButton)
    throw std::invalid_argument("addMaxValueButton, clearValueButton, addValueButton or setValueButton is missing");
  if (!_addValueInputField || !_setValueInputField)
    throw std::invalid_argument("addValueInputField or setValueInputField is missing; where is the amount written?");
  if (!_currencyIcon) throw std::invalid_argument("currencyIcon is missing");
  // The template may be absent as long as no fixed amounts are configured.
  if (!_customValueInfos.empty() && !_customValueTemplate)
    throw std::invalid_argument("customValueTemplate is missing; what shows the customValueInfos?");
}

void CurrencyUiElement::OnFirstFrame() {
  if (!CurrencyHandler) throw std::logic_error("whose currency? The panel gives it one");
  // The click handlers keep copies of these two helpers, since the locals end with this method.
  const auto set = [this](double value) { CurrencyHandler->SetResource(value, MarketingManager::ChangeInfo); };
  const auto written = [](const InputFieldUniversal& field) { return engine::ToNumber<double>(field.Text()); };
  _addMaxValueButton->onClick.Add(this, [set] { set(std::numeric_limits<double>::max()); });
  _clearValueButton->onClick.Add(this, [set] { set(0); });
  _addValueButton->onClick.Add(this, [this, written] {
    // Text that gives no number changes nothing.
    if (const auto value = written(*_addValueInputField))
      CurrencyHandler->AddResource(*value, MarketingManager::ChangeInfo);
  });
  _setValueButton->onClick.Add(this, [this, set, written] {
    if (const auto value = written(*_setValueInputField)) set(*value);
  });
  // Two buttons for each entry: a `Value` of 100 gives one that adds 100, then one that adds -100.
  for (const AddCustomInfo& info : _customValueInfos)
    for (const double value : {info.Value, -info.Value})
      Instantiate(*_customValueTemplate, _customValueRoot).Initialize(*CurrencyHandler, value);
  // Only a complex handler has this event; for others the icon is set just once, below.
  if (auto* complex = dynamic_cast<IComplexHandler*>(CurrencyHandler))
    complex->OnComplexRefreshed().Add(this, &CurrencyUiElement::RefreshIcon);
  RefreshIcon();
}

void CurrencyUiElement::RefreshIcon() {
  const CurrencyDataConfig* data = CurrencyHandler->CurrencyData();
  // Without data or a default reward the present sprite stays.
  if (data && data->DefaultReward) _currencyIcon->SetSprite(data->DefaultReward->UiInfo().Sprite());
}

}  // namespace game
