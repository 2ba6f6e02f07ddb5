#include "profile/client/Defaults.h"

#include "profile/client/GrpcServicesProvider.h"
#include "profile/client/UserProfileService.h"

namespace game {
namespace {

/// In the order in which they were made; later ones use earlier ones.
std::vector<std::shared_ptr<void>>& Made() {
  static std::vector<std::shared_ptr<void>> made;
  return made;
}

template <class T, class Make>
T& ResolveOrBind(Ref<T>& slot, T* given, Make&& make) {
  if (given) slot = given;
  if (!slot) {
    std::shared_ptr<T> made = make();
    slot = made.get();
    Made().push_back(std::move(made));
  }
  return *slot;
}

}  // namespace

IProfileProvider& Defaults::ResolveOrBindProfileProvider(IProfileProvider* profileProvider) {
  return ResolveOrBind(ProfileProvider, profileProvider, &CreateDefaultProfileProvider);
}
IDeviceIdProvider& Defaults::ResolveOrBindDeviceIdProvider(IDeviceIdProvider* deviceIdProvider) {
  return ResolveOrBind(DeviceIdProvider, deviceIdProvider, &CreateDefaultDeviceIdProvider);
}
GrpcServicesProvider& Defaults::ResolveOrBindServicesProvider(const ClientConfig& clientConfig,
                                                              GrpcServicesProvider* servicesProvider) {
  return ResolveOrBind(ServicesProvider, servicesProvider,
                       [&] { return std::make_unique<GrpcServicesProvider>(clientConfig); });
}
UserProfileService& Defaults::ResolveOrBindUserProfileService(const ClientConfig& clientConfig,
                                                              UserProfileService* userProfileService) {
  return ResolveOrBind(UserProfile, userProfileService,
                       [&] { return std::make_unique<UserProfileService>(clientConfig); });
}

std::unique_ptr<IProfileProvider> Defaults::CreateDefaultProfileProvider() {
  return std::make_unique<PrefsProfileProvider>();
}
std::unique_ptr<IDeviceIdProvider> Defaults::CreateDefaultDeviceIdProvider() {
  return std::make_unique<LegacyDeviceIdProvider>();
}

void Defaults::Clear() {
  while (!Made().empty()) Made().pop_back();
}

}  // namespace game
