#include "meta/shop/ThingsToBuy.h"

#include "meta/idle/IdleController.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"

namespace game {

REGISTER(ThingsToBuyCondition)

namespace {

std::array<ISkinHandler*, 2> Handlers() { return {&CharacterSkinHandler::Instance(), &WeaponSkinHandler::Instance()}; }

}  // namespace

void ThingsToBuy::Initialize() {
  IdleController::Instance().UpdateCardsEvent.Add({this, [this] { OnConditionRefresh(); }});
  for (ISkinHandler* handler : Handlers())
    for (Event<SkinRewardEntity&>* change : {&handler->OnAddNewSkin(), &handler->OnRemoveSkin()})
      change->Add({this, [this](SkinRewardEntity&) { OnConditionRefresh(); }});
}

bool ThingsToBuy::AreLeft() const {
  return std::ranges::any_of(IdleController::Instance().Cards(),
                             [](const auto& card) { return card->dynamicData.state != IdleCardStates::LockedMax; }) ||
         std::ranges::any_of(Handlers(), [](ISkinHandler* handler) { return !handler->NotPurchasedSkins().empty(); });
}

}  // namespace game
