#include "skins/shop/elements/OpenRandomSkin.h"

#include "analytics/AnalyticsKeys.h"
#include "engine/ui/RectTransform.h"
#include "screens/ScreensManager.h"
#include "skins/ISkinHandler.h"
#include "skins/shop/elements/SkinsList.h"
#include "skins/views/SkinViewExts.h"
#include "ui/scroll/CustomScrollRect.h"
#include "ui/scroll/ScrollViewFocusFunctions.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(ShopSectionSaveData)
REGISTER(OpenRandomSkinInfo)
REGISTER(OpenRandomSkinButtonView)

namespace {

constexpr float kScrollSpeed = 5;  // to where the search will end

}  // namespace

void OpenRandomSkinInfo::FillExts(EntityExts& extensions) const {
  extensions.push_back(std::make_unique<NotificationEntityExt>());
  extensions.push_back(std::make_unique<OpenRandomSkinSectionEntity>(*this));
}

// ---- Price and result

void OpenRandomSkinSectionEntity::CreateImpl() {
  _notificationExt = Entity().Exts().GetExt<NotificationEntityExt>();
  _openRandomSaveData.Load();
}

void OpenRandomSkinSectionEntity::InitializeImpl() {
  if (const auto* spend = dynamic_cast<const SpendMultiStateInfo*>(OpenRandomInfo->OpenStateInfo.get())) {
    _spendState = std::make_unique<SpendMultiStateInfo>(spend->SpendInfo());
    _follower.Follow(spend->SpendInfo().Settings, {this, &OpenRandomSkinSectionEntity::RefreshNotification});
  }
  // The last locked one may be won elsewhere.
  if (const auto skins = Skins(); !skins.empty()) {
    _heard.Hear(skins.front()->Handler().OnAddNewSkin(), this, &OpenRandomSkinSectionEntity::RefreshNotification);
    _heard.Hear(skins.front()->Handler().OnRemoveSkin(), this, &OpenRandomSkinSectionEntity::RefreshNotification);
  }
  RefreshPrice();
  RefreshNotification();
  CollectWon({Key, AnalyticsKeys::Skins::UnlockSkinTypes::RandomCurrency});  // the game ended during the search
}

void OpenRandomSkinSectionEntity::DisposeImpl() { _follower.Follow(nullptr); }

void OpenRandomSkinSectionEntity::RefreshPrice() {
  if (!_spendState) return;
  CommonSpendInfo price = _spendState->SpendInfo();
  const auto* growing = dynamic_cast<const IncreasedSpendMainValueSettings*>(price.Settings.Get());
  if (!growing) return;
  price.Value = growing->IncreaseDeltaValue() * (CurrentOpenCount() + 1) + growing->MainCurrencyValue();
  _spendState = std::make_unique<SpendMultiStateInfo>(price);
}

void OpenRandomSkinSectionEntity::RefreshNotification() {
  const auto isLocked = [](const SkinRewardEntity* skin) {
    return skin->CurrentSkinState.Value() == SkinState::Locked;
  };
  _notificationExt->IsNotification.SetValue(
      Key, _spendState && _spendState->CanPurchase() && std::ranges::any_of(Skins(), isLocked));
}

std::vector<SkinRewardEntity*> OpenRandomSkinSectionEntity::Skins() const {
  const auto* list = Entity().Section().GetEntityExt<SkinsListSectionEntity>();
  return list ? list->Skins() : std::vector<SkinRewardEntity*>();
}

void OpenRandomSkinSectionEntity::OpenedSuccess(SkinRewardEntity* won) {
  ++_openRandomSaveData->OpenedByButtonCount[SectionKey()];
  if (won) _openRandomSaveData->WonSkins[SectionKey()] = won->Id();
  RefreshPrice();
}

SkinRewardEntity* OpenRandomSkinSectionEntity::CollectWon(const ResourceChangeInfo& changeInfo) {
  const auto booked = _openRandomSaveData->WonSkins.find(SectionKey());
  if (booked == _openRandomSaveData->WonSkins.end()) return nullptr;
  const std::string id = booked->second;
  _openRandomSaveData->WonSkins.erase(booked);
  for (SkinRewardEntity* skin : Skins()) {
    if (skin->Id() != id) continue;
    if (skin->CurrentSkinState.Value() == SkinState::Locked) skin->Collect(changeInfo);
    RefreshNotification();
    return skin;
  }
  return nullptr;
}

// ---- The button

void OpenRandomSkinButtonView::InitializeImpl() {
  _skinsSection = dynamic_cast<SkinShopSectionBase*>(&View().Section());
  _openRandom = View().Entity().Exts().GetExt<OpenRandomSkinSectionEntity>();
  _heard.Hear(_openButton->OnSuccessEvent, this, &OpenRandomSkinButtonView::Open);
  _heard.Hear(View().Section().OnSectionRefreshEvent, this, &OpenRandomSkinButtonView::SectionRefreshed);
  _openRandom->OpenStateInfo().FullInitState(*_openButton);
  Refresh();
}

void OpenRandomSkinButtonView::DisposeImpl() {
  if (!_searchRoutine) return;
  _searchRoutine.Stop();
  ScreensManager::Instance().UnBlockUi(OpenRandomSkinSectionEntity::Key);
  if (SkinRewardEntity* won = _openRandom->CollectWon(_changeInfo)) won->Use();
}

std::vector<SkinView*> OpenRandomSkinButtonView::LockedButtons() const {
  std::vector<SkinView*> locked;
  if (!_skinsSection) return locked;
  for (SkinView* button : _skinsSection->CreatedButtons())
    if (button->CurrentState() == SkinState::Locked) locked.push_back(button);
  return locked;
}

void OpenRandomSkinButtonView::Refresh() {
  _openRandom->OpenStateInfo().InitializeSelfState(*_openButton);
  _switchable->SwitchActivity(LockedButtonsCount() > 0);
}

void OpenRandomSkinButtonView::Open() {
  const std::vector<SkinView*> way = DrawSearch();
  _changeInfo = _openButton->ChangeInfo();
  _openRandom->OpenedSuccess(way.empty() ? nullptr : way.back()->Entity());
  if (way.empty()) return;
  ScreensManager::Instance().BlockUi(OpenRandomSkinSectionEntity::Key);
  if (auto* scroll = way.back()->Owner().GetInParents<CustomScrollRect>())
    _scrolling = ScrollViewFocusFunctions::FocusOnItemRoutine(*scroll, way.back()->Root(), kScrollSpeed);
  _searchRoutine = Search(way);
}

std::vector<SkinView*> OpenRandomSkinButtonView::DrawSearch() const {
  std::vector<SkinView*> locked = LockedButtons();
  if (locked.size() < 2) return locked;
  std::vector<SkinView*> way;
  for (int i = 0; i < std::max(1, _searchRandomButtonInfo.SearchesCount); ++i)
    way.push_back(locked.size() > 2 && !way.empty() ? ListUtills::GetRandomElement(locked, way.back())
                                                    : ListUtills::GetRandomElement(locked));
  return way;
}

Task<> OpenRandomSkinButtonView::Search(std::vector<SkinView*> way) {
  for (size_t i = 0; way.size() > 1 && i < way.size(); ++i) {
    if (auto* flash = way[i]->TryGetExt<FindAnimationSkinUiElementExt>()) flash->PlayFindAnimation();
    co_await RealSeconds(_searchRandomButtonInfo.TimeBetweenSwitch +
                         _searchRandomButtonInfo.IncreaseTimeDelta * float(i));
  }
  FinishSearch();
}

void OpenRandomSkinButtonView::FinishSearch() {
  _searchRoutine = {};
  ScreensManager::Instance().UnBlockUi(OpenRandomSkinSectionEntity::Key);
  SkinRewardEntity* won = _openRandom->CollectWon(_changeInfo);
  if (!won) return;
  _finishUnlockImpact.Impact();
  won->Use();
}

}  // namespace game
