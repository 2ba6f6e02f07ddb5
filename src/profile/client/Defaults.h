#pragma once
#include "profile/client/ClientConfig.h"
#include "profile/client/ProfileProviders.h"

namespace game {

class GrpcServicesProvider;
class UserProfileService;

/// The objects of the profile client that everybody shares: the first of each kind that was made. They outlive restarts
/// of the game. What is missing is made here, and lives until `Clear`.
class Defaults {
 public:
  static inline Ref<IProfileProvider> ProfileProvider;
  static inline Ref<IDeviceIdProvider> DeviceIdProvider;
  static inline Ref<GrpcServicesProvider> ServicesProvider;
  static inline Ref<UserProfileService> UserProfile;

  // What is given takes the place of what was there.
  static IProfileProvider& ResolveOrBindProfileProvider(IProfileProvider* profileProvider);
  static IDeviceIdProvider& ResolveOrBindDeviceIdProvider(IDeviceIdProvider* deviceIdProvider);
  static GrpcServicesProvider& ResolveOrBindServicesProvider(const ClientConfig& clientConfig,
                                                             GrpcServicesProvider* servicesProvider);
  static UserProfileService& ResolveOrBindUserProfileService(const ClientConfig& clientConfig,
                                                             UserProfileService* userProfileService);
  static std::unique_ptr<IProfileProvider> CreateDefaultProfileProvider();
  static std::unique_ptr<IDeviceIdProvider> CreateDefaultDeviceIdProvider();

  /// The end of the program, or of a test.
  static void Clear();
};

}  // namespace game
