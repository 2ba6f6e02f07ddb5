/*
 * Holds the shared start of a network implementation, the dummy's delayed start and the analytics
 * form of a load error.
 */
#include "services/adverts/AdvertisementImplementation.h"

#include "analytics/AnalyticsKeys.h"
#include "core/time/DelayManager.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

void LoadErrorInfo::FillParams(AnalyticsParameters& parameters) const {
  using Keys = AnalyticsKeys::Ads::Parameters;
  // An empty text is replaced, so all three parameters are set for every error.
  const auto orNone = [](const std::string& text) { return text.empty() ? Keys::NoErrorParam : text; };
  parameters.Set(Keys::ErrorCode, orNone(Error));
  parameters.Set(Keys::ErrorInfo, orNone(Info));
  parameters.Set(Keys::ErrorMessage, orNone(Message));
}

void AdvertisementImplementationBase::Initialize(AdvertisementManager& manager, const Callback<>& initializeCallback) {
  Manager = &manager;
  // Stored before InitializeImpl, which may already lead to InvokeInitialized.
  _initializeCallback = initializeCallback;
  InitializeImpl();
}

void DummyAdvertisement::InitializeImpl() {
  // Waits a frame, so that the manager can finish its own Initialize before it hears that the
  // network is ready.
  DelayManager::Instance().ExecuteInOneFrame({this, [this] {
                                                InvokeInitialized();
                                                OnRewardLoaded();
                                              }});
}

}  // namespace game
