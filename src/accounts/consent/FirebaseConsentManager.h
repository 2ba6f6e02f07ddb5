#pragma once
#include "standins/AnalyticsSdks.h"

namespace game {

/// Tells the second event-analytics SDK what the player allows. One that has not started yet is told again every second
/// for a minute.
class FirebaseConsentManager {
 public:
  static constexpr int MaxRetryAttempts = 60;

  static void SetConsentSignals(bool analyticsStorage, bool adStorage, bool adUserData, bool adPersonalization) {
    SetConsentSignals({analyticsStorage, adStorage, adUserData, adPersonalization});
  }
  static void SetConsent(bool granted) { SetConsentSignals({granted, granted, granted, granted}); }
  /// By the player's answer in the consent form; without one nothing changes.
  static void ApplyConsentFromUmp();

 private:
  static void SetConsentSignals(const FirebaseSdk::Consent& consent);
  static Task<> Retry();

  static inline std::optional<FirebaseSdk::Consent> _pending;
  static inline Task<> _retry;
};

}  // namespace game
