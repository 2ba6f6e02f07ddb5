#pragma once
#include "engine/platform/Device.h"
#include "profile/client/ClientConfig.h"
#include "profile/client/ProfileProviders.h"

namespace game {

class GrpcServicesProvider;

/// What came of an initialization.
struct InitializationStatus {
  bool IsSuccess = false;
  bool IsCancelled = false;
  bool IsError = false;
  bool IsConnectionError = false;
  bool WasAccountCreated = false;
  std::exception_ptr Exception = {};
};

/// Gives the player a profile at the publisher's backend, whose id the support asks for. Nothing waits for it: without
/// the backend the game is the same.
class UserProfileService : public Object {
 public:
  static constexpr const char* LogTag = "[UserProfileService]";
  using Headers = std::vector<std::pair<std::string, std::string>>;

  /// What is given must outlive the service; for what is not, it takes or makes the shared one.
  explicit UserProfileService(const ClientConfig& clientConfig, IProfileProvider* profileProvider = nullptr,
                              GrpcServicesProvider* grpcServicesProvider = nullptr,
                              std::vector<ISocialPlatform*> platforms = {});
  explicit UserProfileService(const IClientConfigProvider& clientConfigProvider,
                              IProfileProvider* profileProvider = nullptr,
                              GrpcServicesProvider* grpcServicesProvider = nullptr,
                              std::vector<ISocialPlatform*> platforms = {});

  /// Connects, and makes a profile when this device has none. Never throws; who calls it meanwhile gets the same
  /// status.
  Task<InitializationStatus> Initialize();
  /// False when the backend did not do it: then everything stays.
  Task<bool> DeleteAccount();

  /// Empty when there is no profile.
  const std::string& UserProfileId() const { return _profileProvider->Id(); }
  bool IsInitialized() const { return _isInitialized; }
  bool LogRpcExceptionsAsErrors = true;

  /// What each call says of the caller.
  Headers Metadata();

 private:
  struct Identity {
    Platform platform;
    std::string uid;
  };

  Task<InitializationStatus> TryInitialize();
  Task<InitializationStatus> Initialize_Internal();
  Task<bool> GetOrCreateProfile(std::vector<Identity> identities);
  void OnNetworkStatusChanged(Reachability status);
  void Log(const std::exception& error) const;

  Headers _metadata;
  bool _isInitialized = false;
  Task<InitializationStatus> _initialization;
  Ref<IProfileProvider> _profileProvider;
  Ref<IDeviceIdProvider> _deviceIdProvider;
  Ref<GrpcServicesProvider> _servicesProvider;
  std::vector<Ref<ISocialPlatform>> _platforms;
};

}  // namespace game
