#include "services/adverts/ui/AdvertUi.h"

#include "core/scene/BehaviourUtils.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/ScreenUtils.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(AdvertisementAvailableUiController)
REGISTER(BannerUiBackground)
REGISTER(TestAdButtonBase)
REGISTER(TestAdInterstitialButton)
REGISTER(TestAdRewardedButton)

void AdvertisementAvailableUiController::Show() {
  auto& isAvailable = AdvertisementManager::Instance().IsVideoAdAvailable;
  _shown.Hear(isAvailable.OnValueChangedEvent, this, &AdvertisementAvailableUiController::Refresh);
  Refresh(isAvailable.Value());
}
void AdvertisementAvailableUiController::Refresh(bool isAvailable) {
  _advertisementAvaialbleSwitcher->SwitchActivity(isAvailable);
}

void BannerUiBackground::OnFirstFrame() {
  if (!_uiRect) _uiRect = RectOf(Owner());
  if (AdvertisementManager::IsCreated())
    Initialize();
  else
    AdvertisementManager::OnStaticInitialized.Add(this, &BannerUiBackground::Initialize);
}

void BannerUiBackground::Initialize() {
  AdvertisementManager& manager = AdvertisementManager::Instance();
  manager.OnBannerStateChanged.Add(this, &BannerUiBackground::Refresh);
  Refresh(manager.CurrentBannerInfo());
}

void BannerUiBackground::Refresh(const BannerShowInfo& info) {
  _switchable->SwitchActivity(info.IsActive);
  if (!info.IsActive) return;
  // From the edge of the screen inwards.
  const float y = info.AnchoredYPosition() - (info.Sign() + 1) * 0.5f * info.Height;
  BehaviourUtils::ApplyAnchoredRect(*_uiRect, {0, y, ScreenUtils::ScreenSizeFloat().x, info.Height}, true);
  _image->SetColor(info.Color);
}

void TestAdInterstitialButton::Click() { AdvertisementManager::Instance().ShowInterstitial(_placement); }
void TestAdRewardedButton::Click() { AdvertisementManager::Instance().ShowVideo({}, _placement); }

}  // namespace game
