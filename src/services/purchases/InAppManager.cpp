#include "services/purchases/InAppManager.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/CorvanelSave.h"
#include "core/save/EarlierStorage.h"
#include "core/time/CommonDateManager.h"
#include "core/utils/StringUtils.h"
#include "screens/ScreensManager.h"
#include "screens/toasts/ToastManager.h"
#include "services/NetworkManager.h"
#include "services/purchases/StoreInAppImpl.h"

namespace game {

REGISTER(InAppManagerConfig)
REGISTER_AS(InAppManagerSaveData, "Corvanel.InApps.InAppManagerSaveData")

void InAppManagerSaveData::SaveMigrate() {
  PurchasedProducts = EarlierStorage::Get("purchased_products_ids", std::vector<std::string>());
}

void InAppManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<InAppManagerConfig>();
  _saveData.Load();
  // Bought while the clock was ahead.
  _saveData->LastPurchaseDate = std::min(_saveData->LastPurchaseDate, CommonDateManager::Instance().Now());
  _impl = std::make_unique<StoreInAppImpl>(*this);
  _impl->OnPurchaseEvent.Add(this, &InAppManager::PurchaseFinish);
  _impl->SubscribeInitialize({this, &InAppManager::OnStoreInitialized});  // before anybody else
  if (_config) {
    for (const auto& info : _config->Inapps) CreateProduct(*info);
    for (const auto& config : _config->Subscriptions) {
      for (const auto& info : config->InApps) CreateProduct(*info);
      _subscriptions[config->Id] =
          std::make_unique<SubscriptionEntity>(*config, _saveData->GetSubscription(config->Id), *this);
    }
  }
  AnalyticsManager::Instance().RegisterGlobalExt(*this);
}

void InAppManager::CreateProduct(InAppInfo& info) {
  if (!info.IsSupported.Value()) return;
  if (Find(info.PurchaseId()))
    throw std::runtime_error(fmt::format("two products have the id \"{}\"", info.PurchaseId()));
  _impl->InitializeProduct(*_inApps.emplace_back(std::make_unique<LocalInAppProduct>(info, *this)));
}

LocalInAppProduct* InAppManager::Find(const std::string& id) const {
  for (const auto& product : _inApps)
    if (product->Info().PurchaseId() == id) return product.get();
  return nullptr;
}

LocalInAppProduct* InAppManager::ProductById(const std::string& id) const {
  LocalInAppProduct* product = Find(id);
  if (!product) log::Error("{}No inapp for ID {}", DebugTag, id);
  return product;
}

SubscriptionEntity& InAppManager::SubscriptionByConfig(const SubscriptionInappConfig& config) const {
  return *_subscriptions.at(config.Id);
}

bool InAppManager::IsPurchased(const std::string& id) const {
  const auto& ids = _saveData->PurchasedProducts;
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

TimeSpan InAppManager::GetSubscriptionPeriod(const LocalInAppProduct& product) const {
  const TimeSpan period = _impl->GetSubscriptionPeriod(product);
  const auto* ext = product.Info().GetExtension<SubscriptionInAppExt>();
  return period == TimeSpan() && ext ? ext->DefaultPeriod.Time() : period;
}

void InAppManager::OnStoreInitialized() {
  for (const auto& [id, subscription] : _subscriptions) subscription->Initialize();
  // Before anybody who waited for the store begins a purchase.
  _impl->ReportPurchases(std::vector(_saveData->OpenTransactions));  // the reports change the list
}

void InAppManager::InitializePurchasing() {
  auto& hasNetwork = NetworkManager::Instance().HasNetwork;
  if (!hasNetwork.Value())
    hasNetwork.OnValueChangedEvent += engine::Callback<bool>(this, &InAppManager::OnNetworkChanged);
  TryCompleteInitialize();
}

void InAppManager::OnNetworkChanged(bool hasNetwork) {
  if (!hasNetwork) return;
  NetworkManager::Instance().HasNetwork.OnValueChangedEvent -=
      engine::Callback<bool>(this, &InAppManager::OnNetworkChanged);
  TryCompleteInitialize();
}

void InAppManager::TryCompleteInitialize() {
  Debug("Try initialize. Is initialized: {}. Network: {}.", ToText(_impl->IsInitialized()),
        ToText(NetworkManager::Instance().HasNetwork.Value()));
  _impl->TryInitialize({this, [this](InitializeResult result) {
                          if (result == InitializeResult::FailedWithRepeat) TryCompleteInitialize();
                        }});
}

void InAppManager::ShowDebugPopup() {
  if (_config) ScreensManager::Instance().ShowPopup(_config->DebugPopup);
}

void InAppManager::FillGlobalParameters(AnalyticsParameters& parameters) {
  parameters.Set(AnalyticsKeys::Inapps::PayerParam, !_saveData->PurchasedProducts.empty());
}

void InAppManager::PurchaseProduct(InAppInfo& product, const PurchaseProductInfo& info) {
  Debug("Try purchase {}.\nisLocked:{}", product.PurchaseId(), ToText(!_calledProduct.empty()));
  if (!_calledProduct.empty()) return info.Callback(false, nullptr);
  if (!NetworkManager::Instance().HasNetwork.Value()) {
    ToastManager::Instance().ShowNoNetwork();
    return info.Callback(false, nullptr);
  }
  const LocalInAppProduct* found = Find(product.PurchaseId());
  if (!found || !found->IsInitialized()) return info.Callback(false, nullptr);
  _running = info;
  _calledProduct = product.PurchaseId();
  _impl->Purchase(product);
}

void InAppManager::PurchaseFinish(const PurchaseFinishInfo& finish) {
  LocalInAppProduct* product = finish.Inapp ? ProductById(finish.Inapp->PurchaseId()) : nullptr;
  if (!product) return EndPurchase(false, nullptr);
  const std::string transaction = finish.AnalyticsInfo ? finish.AnalyticsInfo->TransactionId : "";
  const auto& given = _saveData->OpenTransactions;
  // The game ended after it had given the goods, and before the store knew.
  if (!transaction.empty() && std::find(given.begin(), given.end(), transaction) != given.end()) {
    FinishWhenKept(transaction);
    return;
  }
  const ProductType type = finish.Inapp->ProductType;
  const bool isOwned = IsPurchased(finish.Inapp->PurchaseId());
  // The store may also report what was paid outside of this run.
  const bool isCalled = _calledProduct == finish.Inapp->PurchaseId();
  // The store calls it an error to buy again what the player has for good.
  const bool isSuccess = finish.Result == PurchaseResult::Success || finish.Result == PurchaseResult::Restore ||
                         (type == ProductType::NonConsumable && isOwned);
  Debug("{} PurchaseFinish\nResult:{} IsSuccess:{} PurchaseCalled:{}", finish.Inapp->PurchaseId(),
        ToText(finish.Result), ToText(isSuccess), ToText(isCalled));
  // What does not last for good is given each time that it was paid for.
  const bool isPaidAgain = type != ProductType::NonConsumable && finish.Result == PurchaseResult::Success;
  if (isSuccess && isOwned && !isCalled && !isPaidAgain) {
    product->InvokeRefresh();
    FinishTransaction(transaction);
  } else if (isSuccess) {
    Grant(*product, finish, isCalled ? &_running : nullptr);
  }
  if (isCalled)
    EndPurchase(isSuccess, finish.Inapp);
  else if (isSuccess)
    OnConditionRefresh();
}

void InAppManager::Grant(LocalInAppProduct& product, const PurchaseFinishInfo& finish,
                         const PurchaseProductInfo* called) {
  InAppInfo& info = product.Info();
  PurchaseProductInfo request;
  if (called)
    request = *called;
  else
    request.CollectInfo = {RestoreCollectPlacement, "", ""};
  request.PreSuccessCallback(info);
  if (called && finish.AnalyticsInfo && finish.Result == PurchaseResult::Success) {
    AnalyticsPurchaseInfo report = *finish.AnalyticsInfo;
    report.InappType = StringUtils::ToCase(info.InappTypeString(), StringCaseType::Lower);
    report.LocalizedPriceString = FormatNumber(report.LocalizedPrice, "0.00");
    report.Placement = request.CollectInfo.Placement;
    AnalyticsManager::Instance().SendPurchase(report, AnalyticsType::All);
  }
  product.Collect(request.CollectInfo, request.Flight);
  Debug("Collect {}", info.Name());
  request.SuccessCallback();
  OnProductPurchased(product, request.CollectInfo);
  product.InvokePurchased(request.CollectInfo);
  if (!IsPurchased(info.PurchaseId())) _saveData->PurchasedProducts.push_back(info.PurchaseId());
  product.InvokeRefresh();  // only now does it count as owned
  _saveData->LastPurchaseDate = CommonDateManager::Instance().Now();
  const std::string transaction = finish.AnalyticsInfo ? finish.AnalyticsInfo->TransactionId : "";
  if (!transaction.empty()) _saveData->OpenTransactions.push_back(transaction);
  FinishWhenKept(transaction);
}

Task<> InAppManager::FinishWhenKept(std::string transaction) {
  if (co_await CorvanelSave::Instance().SaveAllAsync(SaveType::All)) FinishTransaction(transaction);
}

void InAppManager::FinishTransaction(const std::string& id) {
  if (!id.empty() && _impl->FinishTransaction(id)) std::erase(_saveData->OpenTransactions, id);
}

void InAppManager::EndPurchase(bool isSuccess, InAppInfo* info) {
  _calledProduct.clear();
  std::exchange(_running, {}).Callback(isSuccess, info);
  if (isSuccess) OnConditionRefresh();
}

}  // namespace game
