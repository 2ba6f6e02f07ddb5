/*
 * Turns a press into animation and events. ButtonDown plays the animation, raises OnPreSelect and
 * chooses at once, without waiting for the release; a prize that costs a video is chosen only
 * after it. The two flags keep the animations from starting twice and are cleared when the clip of
 * coming up ends.
 */
#include "meta/rewardsCase/PanelItemElement.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Method.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "services/adverts/AdvertisementManager.h"
#include "skins/kinds/WeaponSkins.h"

namespace game {

REGISTER(ButtonAnimatorEventsHandler)
METHOD(ButtonAnimatorEventsHandler, OnUp)
REGISTER(PanelItemElement)
REGISTER(RewardPanelItemElement)
REGISTER(FactoryEmptySkinElement)

// What came up after the last time it was chosen had no listener any more.
void PanelItemElement::Initialize() {
  UpFinished();
  if (_upEventHandler) _heard.Hear(_upEventHandler->ButtonUpEvent, this, &PanelItemElement::UpFinished);
}
void PanelItemElement::Dispose() { _heard.End(); }

void PanelItemElement::Play(const char* trigger) {
  // Both triggers are cleared first, so that one left from an earlier press does not play after
  // this one.
  _animator->ResetTrigger("Down");
  _animator->ResetTrigger("Up");
  _animator->SetTrigger(trigger);
}

void PanelItemElement::ButtonDown() {
  // The flag holds back only the animation: a press while down, or without an animator, still
  // chooses.
  if (!_isDown && _animator) {
    _isDown = true;
    Play("Down");
  }
  OnPreSelect();
  SelectButton();
}

void PanelItemElement::ButtonUp() {
  if (!_isDown || _isUp || !_animator) return;
  _isUp = true;
  Play("Up");
}

void PanelItemElement::SelectButton() {
  // The finish is told first, because a listener of OnSelected may dispose the panel and with it
  // the listeners of this element.
  OnFinishSelect();
  OnSelected(*this);
}

void PanelItemElement::SwitchClickableActivity(bool isActive) { _collider->SetEnabled(isActive); }

void RewardPanelItemElement::Initialize() {
  PanelItemElement::Initialize();
  const auto* skin = Reward() ? dynamic_cast<const WeaponRewardSkinInfo*>(Reward()->FactoryRewardSkinInfo()) : nullptr;
  if (_weapon && skin && skin->WeaponTemplate) {
    // Only mesh and materials are taken over, so the weapon itself is not spawned. The template
    // must carry a MeshRenderer.
    const auto& look = *skin->WeaponTemplate->Get<MeshRenderer>();
    _weapon->SetMesh(look.GetMesh());
    _weapon->SetMaterials(look.Materials());
  }
  _newVisualSwitcher.SwitchActivity(RewardItemInfo.Type == FactoryRewardItemType::New);
  _adVisualSwitcher.SwitchActivity(RewardItemInfo.Type == FactoryRewardItemType::Ad);
  const auto look = std::find_if(_infoTypes.begin(), _infoTypes.end(),
                                 [this](const InfoType& info) { return info.Type == RewardItemInfo.Type; });
  // A type without an entry keeps the material it has.
  if (look != _infoTypes.end() && _rootRenderer) _rootRenderer->SetMaterial(look->RootMaterial);
}

void RewardPanelItemElement::SelectButton() {
  if (RewardItemInfo.Type != FactoryRewardItemType::Ad) return PanelItemElement::SelectButton();
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isSuccess) {
                                                // A failed video still raises OnFinishSelect, so
                                                // what began with OnPreSelect ends, but the prize is
                                                // not chosen and can be pressed again.
                                                if (isSuccess)
                                                  PanelItemElement::SelectButton();
                                                else
                                                  OnFinishSelect();
                                              }},
                                             "factory_get_" + Reward()->Id());
}

}  // namespace game
