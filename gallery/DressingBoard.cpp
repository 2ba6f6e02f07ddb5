#include "BoardVisual.h"
#include "engine/objects/Method.h"
#include "screens/ScreensManager.h"
#include "screens/actions/StateReplacerUiExt.h"
#include "skins/ShopElementStateSwitcher.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/shop/SkinShopSectionBase.h"
#include "skins/unlocks/FilledProgressSkinExt.h"
#include "skins/views/SkinViewExts.h"
#include "skins/visuals/CharacterObjectsSkinController.h"
#include "ui/texts/TextUniversal.h"

namespace gallery {
namespace {

using namespace game;

/// Each tap brings a skin nearer that is had for a number of something.
class TapsSkinUiElementExt : public UnlockSkinUiElementExt {
  FIELDS(TapsSkinUiElementExt, UnlockSkinUiElementExt, _progress, _state)
 public:
  void Refresh() override {
    SkinRewardEntity* skin = SkinElement().Entity();
    if (!skin) return;
    _state->SetState(skin->CurrentSkinState.Value());
    const auto* taps = skin->Exts().GetExt<FilledProgressSkinExt>();
    _progress->SetPlainText(
        taps->IsEnabled() ? fmt::format("{} of {} taps", taps->CurrentValue().Value(), taps->TargetValue) : "Yours");
  }

 protected:
  void LockedAction() override {
    SkinRewardEntity& skin = *SkinElement().Entity();
    auto* taps = skin.Exts().GetExt<FilledProgressSkinExt>();
    taps->AddProgress(1);
    if (taps->CurrentValue().Value() >= taps->TargetValue) skin.CurrentSkinState.SetValue(SkinState::Unlocked);
    SkinElement().TryGetExt<AnimationSkinUiExt>()->PlayShowAnimation();
    Refresh();
  }

 private:
  Ref<TextUniversal> _progress;
  Ref<ShopElementStateSwitcher> _state;
};
REGISTER(TapsSkinUiElementExt)

/// Today nothing is locked.
class OpenDayReplacerUiExt : public StateReplacerUiExt {
  FIELDS(OpenDayReplacerUiExt, StateReplacerUiExt)
 public:
  bool IsReplacerActive() const override { return true; }
};
REGISTER(OpenDayReplacerUiExt)

class BoardShopScreen : public SkinsShopScreenBase {
  FIELDS(BoardShopScreen, SkinsShopScreenBase)
 protected:
  void CloseShop() override { ScreensManager::Instance().HideCurrentScreen(); }
};
REGISTER(BoardShopScreen)

/// Figures put on hats and glows, a plant another skin; and buttons for skins that are had in ways of their own.
class DressingBoard : public BoardVisual {
  FIELDS(DressingBoard, BoardVisual, _model, _copy, _plant, _hats, _colors, _ownSkin, _gameSkin, _gameLook, _cards,
         _screen, _wanted, _words)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance();
    _entity = std::make_unique<SkinRewardEntity>(*_ownSkin, _data, CharacterSkinHandler::Instance());
    _entity->Initialize();
    ShowCard(*_entity, _ownSkin->SkinUiInfo("board"));
    ShowCard(*_gameSkin->SkinEntity(0), _gameLook->DefaultUiInfo);
    Dress();
  }

  void Dress() {
    for (auto* look : _model->GetAll<CharacterSkinControllerBase>()) look->SetSkin(*_hats[_hat], false);
    _hat = (_hat + 1) % _hats.size();
  }
  void Copy() {
    auto& copy = *_copy->Get<CharacterObjectsSkinController>();
    copy.ClearAll(false);
    copy.SetSkin(*_model->Get<CharacterObjectsSkinController>());
  }
  void Paint() {
    _plant->Get<CharacterSkinControllerBase>()->SetSkin(*_colors[_color], true);
    _color = (_color + 1) % _colors.size();
  }
  /// Opens the shop at the skin.
  void Find() { Search(); }

 private:
  Task<> Search() {
    auto* shop = dynamic_cast<BoardShopScreen*>(ScreensManager::Instance().ShowScreen(_screen));
    SkinShopSectionBase* page = nullptr;
    const int place = shop->GetSectionIndexForType(*_wanted, page);
    shop->SelectSection(place, true);
    co_await Seconds(0.5);
    SkinView* button = nullptr;
    shop->GetSectionIndex(*_wanted, page, button);
    _words->SetPlainText(button ? fmt::format("On page {}", place + 1) : "Not for sale");
  }
  void ShowCard(SkinRewardEntity& skin, const SkinUiInfo& look) {
    Instantiate(*look.UIElement(), _cards).Initialize(skin, look, this);
  }

  Ref<SceneObject> _model, _copy, _plant;
  std::vector<std::unique_ptr<SkinInfo>> _hats, _colors;
  Ref<CharacterSkinReward> _ownSkin, _gameSkin;
  Ref<SkinComplexUiInfo> _gameLook;
  Ref<SceneObject> _cards;
  Ref<ScreenBase> _screen;
  Ref<CharacterSkinReward> _wanted;
  Ref<TextUniversal> _words;

  SkinExtendData _data;
  std::unique_ptr<SkinRewardEntity> _entity;
  size_t _hat = 0, _color = 0;
};
REGISTER(DressingBoard)
METHOD(DressingBoard, Dress)
METHOD(DressingBoard, Copy)
METHOD(DressingBoard, Paint)
METHOD(DressingBoard, Find)

}  // namespace
}  // namespace gallery
