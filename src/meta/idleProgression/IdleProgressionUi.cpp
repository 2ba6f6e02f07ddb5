/*
 * Builds the upgrade cards of a screen and fills them from the manager's models. Show takes the
 * manager from the screen's show data, picks the models, creates the cards the first time, binds
 * each to a model and draws it; later refreshes of the manager redraw them through UpdateCards. A
 * tap goes to the model and comes back as a refresh, so the cards change no levels themselves.
 * Hide lets the cards stop listening but keeps them for the next Show.
 */
#include "meta/idleProgression/IdleProgressionUi.h"

#include "core/scene/BehaviourUtils.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "feedback/EffectSpawner.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/switchables/Switchables.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(IdleProgressionUiElement)
REGISTER(IdleProgressionUiController)

void IdleProgressionUiElement::Setup(IScreenComponent& controller) {
  // Reads the model, so SetModel must come first. Clear undoes what is heard and shown here.
  _isSetUp = true;
  const IdleProgressionConfigInfoBase& config = *_model->Config;
  _iconSwitcher->SetupCustomSprites(config.ActiveSprite, config.DisabledSprite);
  if (_backgroundSwitcher)
    _backgroundSwitcher->SetupCustomSprites(config.BackgroundSprite, config.DisabledBackgroundSprite);
  _headerText->SetText(config.Name);
  _heard.Hear(_button->onClick, this, &IdleProgressionUiElement::ClickButton);
  if (_upgradeEffect) _upgradeEffect->Info().SourceEffect = config.EffectUpgradeUi;
  _heard.Hear(_model->SuccessUpgradeEvent, this, &IdleProgressionUiElement::SuccessUpgrade);
  _model->UiElement = this;
  // The default root is set before Show, which makes use of the caller.
  _componentCaller.SetDefaultRoot(Owner());
  _componentCaller.Show(controller.VisualRoot());
}

void IdleProgressionUiElement::Clear() {
  // The flag is taken and cleared in one step, so a second Clear, or one without a Setup, does
  // nothing.
  if (!std::exchange(_isSetUp, false)) return;
  _heard.End();
  _componentCaller.Hide();
}

void IdleProgressionUiElement::SuccessUpgrade() {
  if (_upgradeEffect) _upgradeEffect->Spawn();
}

void IdleProgressionUiElement::UpdateCard() {
  const IdleProgressionUiModel& model = *_model;
  _levelInfoText->SetText(model.LevelTextFormat, model.LevelTextValue);
  if (_valueText) _valueText->SetText(model.ValueTextFormat, model.ValueTextValue);
  // The same price goes to several texts, as a card may have one for each of its looks.
  for (TextUniversal* text : _priceTexts) text->SetText(model.PriceText);
  const bool isForVideo = model.State == IdleProgressionCardState::ADS;
  _adSwitcher->SwitchActivity(isForVideo);
  // An offer for a video counts as open unless IsLockedByAd is set. Then the ad switcher is on
  // while the card still looks locked.
  _lockedSwitcher->SwitchActivity(model.State == IdleProgressionCardState::Unlocked ||
                                  (isForVideo && !model.Config->IsLockedByAd));
  _maxSwitcher->SwitchActivity(model.State == IdleProgressionCardState::LockedMax);
  // Comes last, because the new texts may need another size.
  for (CustomContentSizeFitter* fitter : _contentSizeFitters) fitter->ForceRefresh();
}

void IdleProgressionUiController::Show() {
  // Without show data, or with data of another kind, the cast gives null and no cards are shown.
  auto* info = dynamic_cast<IIdleProgressionUiShowInfo*>(VisualRoot()->ShowData().get());
  IIdleProgressionManager* manager = info ? info->ProgressionManager.Get() : nullptr;
  if (!manager) return;
  // Refreshed first, so that the cards are filled from current models.
  manager->Refresh();
  _shown.Hear(manager->OnRefreshEvent(), this, &IdleProgressionUiController::UpdateCards);
  std::vector<IdleProgressionUiModel*> models;
  for (const auto& model : manager->Models())
    if (_specificShowTypes.empty() || std::find(_specificShowTypes.begin(), _specificShowTypes.end(),
                                                model->Config->Type) != _specificShowTypes.end())
      models.push_back(model.get());
  TryCreateElements(models);
  Setup(models);
  UpdateCards();
}

void IdleProgressionUiController::Hide() {
  for (IdleProgressionUiElement* element : _elements) element->Clear();
}

void IdleProgressionUiController::TryCreateElements(const std::vector<IdleProgressionUiModel*>& models) {
  // Cards are made once and used again, so a later Show only binds them anew.
  if (!_elements.empty()) return;
  for (const IdleProgressionUiModel* model : models)
    _elements.emplace_back(&Instantiate(*model->Config->UiTemplate, &_elementsSpawnRoot->Owner()));
  BehaviourUtils::Rebuild(*_elementsSpawnRoot);
}

void IdleProgressionUiController::Setup(const std::vector<IdleProgressionUiModel*>& models) {
  // Cards and models are matched by place. An override may create another number of cards, and
  // with 3 cards for 5 models the first 3 models are shown.
  for (size_t i = 0; i < std::min(models.size(), _elements.size()); ++i) {
    _elements[i]->SetModel(*models[i]);
    _elements[i]->Setup(*this);
  }
}

void IdleProgressionUiController::UpdateCards() {
  for (IdleProgressionUiElement* element : _elements) element->UpdateCard();
}

bool IdleProgressionUiController::TryGetElement(IdleProgressionType type, IdleProgressionUiElement*& element) const {
  const auto found = std::find_if(_elements.begin(), _elements.end(),
                                  [&](const auto& one) { return one->Model() && one->Model()->Config->Type == type; });
  // On failure element is set to null, so an old pointer of the caller does not survive. Cards
  // without a model are passed over.
  element = found == _elements.end() ? nullptr : found->Get();
  return element != nullptr;
}

}  // namespace game
