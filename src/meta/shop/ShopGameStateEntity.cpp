#include "meta/shop/ShopGameStateEntity.h"

#include "characters/CharacterAnimatorController.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/looks/CharacterVisual.h"
#include "characters/weapons/CharacterWeaponControllerBase.h"
#include "core/config/GameContainer.h"
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"
#include "flow/LocalGameStateManager.h"
#include "screens/ScreensManager.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"
#include "skins/shop/elements/SkinsList.h"

namespace game {

REGISTER(CharacterShopGameStateEntity)
REGISTER(WeaponShopGameStateEntity)

namespace {

std::array<ISkinHandler*, 2> SkinHandlers() {
  return {&CharacterSkinHandler::Instance(), &WeaponSkinHandler::Instance()};
}

/// With its own page, whichever was seen there last: the button that leads here names it.
template <class Screen>
ShopScreen* Open() {
  auto* screen = ScreensManager::Instance().GetScreen<Screen>();
  if (!screen) return nullptr;
  auto info = std::make_shared<ShopScreenShowInfo>();
  info->OpenSectionIndex = screen->SectionsComponent().DefaultStartSectionIndex();
  ScreensManager::Instance().ShowScreen(screen, info);
  return screen;
}

}  // namespace

template <class T>
void ShopGameStateEntity<T>::Show() {
  _surroundings = Surroundings::Current();
  GameStateEntity<T>::Show();
  _cameraController = GameContainer::Instance().CameraController();
  if (auto* states = GameStateManager::SpecificInstance<LocalGameStateManager>()) states->SwitchLevelActivity(false);
  _heard.Hear(_character->WeaponControllerVisual().OnWeaponInstantiated, this,
              &ShopGameStateEntity::WeaponInstantiated);
  _character->Initialize();
  _shopScreen = ShowShopScreen();
  if (!_shopScreen) return;
  auto& section = _shopScreen->SectionsComponent().CurrentSection;
  _heard.Hear(section.OnValueChangedEvent, this, &ShopGameStateEntity::SectionChanged);
  SectionChanged(section.Value());
  for (ISkinHandler* skins : SkinHandlers()) {
    _heard.Hear(skins->OnChangeUsedSkin(), this, &ShopGameStateEntity::SkinWorn);
    _heard.Hear(skins->OnAddNewSkin(), this, &ShopGameStateEntity::SkinAdded);
  }
}

template <class T>
void ShopGameStateEntity<T>::Hide() {
  GameStateEntity<T>::Hide();
  Surroundings::Current() = _surroundings;
  _heard.End();
  if (_party) _party->FinishDestroy();  // or it would begin anew with the next look into the shop
  _sectionSkinType.clear();
  _character->ComboSkinController().ClearSkin();
  _character->WeaponControllerVisual().DisposeWeapons();
  _character->Dispose();
  _weaponInfo = nullptr;
}

template <class T>
void ShopGameStateEntity<T>::SwitchActivity(bool isActive, bool isInitialize) {
  GameStateEntity<T>::SwitchActivity(isActive, isInitialize);
  const GameState state = GameStateManager::Instance().State();
  if (_shopObject) _shopObject->SetActive(isActive || state == GameState::Shop || state == GameState::Guns);
}

template <class T>
void ShopGameStateEntity<T>::SectionChanged(SectionBase* section) {
  auto* page = dynamic_cast<LocalSkinShopSection*>(section);
  if (!page) return;
  _sectionSkinType = page->FirstSkinType();
  const auto found = std::ranges::find(_cameraSkinInfos, _sectionSkinType, &ShopSkinInfo::SkinType);
  _currentInfo = found == _cameraSkinInfos.end() ? ShopSkinInfo() : *found;
  _currentInfo.Section = page;
  SelectCharacter();
  if (!_cameraController) return;
  _cameraController->SetCurrentTarget(_currentInfo.CameraTarget);
  _cameraController->SetNewCameraInfo(_currentInfo.CameraType);
  _cameraController->AdditionalRotationOffset = _cameraController->AdditionalPositionOffsetVector = glm::vec3(0);
  SetupWeaponCamera();
}

template <class T>
void ShopGameStateEntity<T>::WeaponInstantiated(WeaponBase&, const WeaponRewardSkinInfo& info) {
  _weaponInfo = &info;
  SetupWeaponCamera();
}

template <class T>
void ShopGameStateEntity<T>::SetupWeaponCamera() {
  if (!_isMainShop || !_weaponInfo || !_cameraController || _sectionSkinType != SkinTypes::Weapon) return;
  _cameraController->AdditionalRotationOffset = _weaponInfo->VisualCameraRotationsOffset;
  _cameraController->AdditionalPositionOffsetVector = _weaponInfo->VisualCameraPositionsOffset;
}

template <class T>
void ShopGameStateEntity<T>::SelectCharacter() {
  if (!_currentInfo.SelectAnimationTriggerName.empty())
    _character->CharacterAnimator().SetTrigger(_currentInfo.SelectAnimationTriggerName);
}

template <class T>
void ShopGameStateEntity<T>::SkinAdded(SkinRewardEntity&) {
  if (_newSkinEffect) _party = _newSkinEffect->Spawn();
}

template class ShopGameStateEntity<CharacterShopGameStateEntity>;
template class ShopGameStateEntity<WeaponShopGameStateEntity>;

ShopScreen* CharacterShopGameStateEntity::ShowShopScreen() {
  const auto* states = GameStateManager::SpecificInstance<LocalGameStateManager>();
  if (states && states->CurrentMainState() == GameState::Revive) return Open<ArenaCharacterShopScreen>();
  return Open<CharacterShopScreen>();
}
ShopScreen* WeaponShopGameStateEntity::ShowShopScreen() { return Open<WeaponShopScreen>(); }

}  // namespace game
