#include "accounts/consent/FirebaseConsentManager.h"

#include "accounts/consent/ConsentLog.h"
#include "core/utils/TextFormat.h"
#include "standins/consent/ConsentFormSdk.h"

namespace game {

void FirebaseConsentManager::ApplyConsentFromUmp() {
  const std::string purposes = ConsentFormSdk::PurposeConsents();
  if (purposes.empty())
    return ConsentLog::Info("[Firebase Consent Manager] IABTCF_PurposeConsents is empty, skipping consent apply.");
  const bool hasStorage = purposes[0] == '1';
  const bool hasPersonal = purposes.size() >= 4 && purposes[3] == '1';
  ConsentLog::Info("[Firebase Consent Manager] IABTCF_PurposeConsents: {}, purpose1={}, purpose4={}", purposes,
                   ToText(hasStorage), ToText(hasPersonal));
  SetConsentSignals(hasStorage, hasStorage, hasStorage, hasPersonal && hasStorage);
}

void FirebaseConsentManager::SetConsentSignals(const FirebaseSdk::Consent& consent) {
  if (FirebaseSdk::SetConsent(consent)) {
    _pending.reset();
    ConsentLog::Info(
        "[Firebase Consent Manager] Consent signals applied: analytics={} adStorage={} adUserData={} "
        "adPersonalization={}",
        ToText(consent.analyticsStorage), ToText(consent.adStorage), ToText(consent.adUserData),
        ToText(consent.adPersonalization));
    return FirebaseSdk::SetAnalyticsCollectionEnabled(true);
  }
  _pending = consent;
  ConsentLog::Warning("[Firebase Consent Manager] Firebase not yet initialized. Will retry automatically.");
  if (_retry.IsDone()) _retry = Retry();
}

Task<> FirebaseConsentManager::Retry() {
  for (int attempt = 0; _pending && attempt < MaxRetryAttempts; ++attempt) {
    co_await RealSeconds(1);
    if (!_pending) co_return;
    ConsentLog::Info("[Firebase Consent Manager] Applying pending consent after Firebase init.");
    SetConsentSignals(FirebaseSdk::Consent(*_pending));
  }
  if (std::exchange(_pending, std::nullopt))
    ConsentLog::Warning("[Firebase Consent Manager] Gave up waiting for Firebase after 60s.");
}

}  // namespace game
