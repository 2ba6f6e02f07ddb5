/*
 * Gets the player a profile from the backend and keeps its id and key in the profile provider.
 * Initialize shares one running attempt among its callers, TryInitialize turns exceptions into a
 * status, and Initialize_Internal does the steps: device id, stored profile, channel, then either
 * the stored profile or a request for a new one. A network that comes back starts Initialize
 * again. The request headers are cached and must be dropped whenever the key changes.
 */
#include "profile/client/UserProfileService.h"

#include "core/utils/TextFormat.h"
#include "engine/platform/App.h"
#include "profile.grpc.pb.h"
#include "profile/client/Defaults.h"
#include "profile/client/GrpcCalls.h"
#include "profile/client/GrpcServicesProvider.h"
#include "profile/client/NetworkReachabilityHandler.h"
#include "wj/wj_profile.grpc.pb.h"

namespace game {

namespace protocol = GameFramework::Meta::Protocol;
namespace {

constexpr size_t kLongestId = 200;  // whatever a server may answer: it is kept, and stands in the settings

}  // namespace

UserProfileService::UserProfileService(const ClientConfig& clientConfig, IProfileProvider* profileProvider,
                                       GrpcServicesProvider* grpcServicesProvider,
                                       std::vector<ISocialPlatform*> platforms) {
  if (!Defaults::UserProfile) Defaults::UserProfile = this;
  _profileProvider = &Defaults::ResolveOrBindProfileProvider(profileProvider);
  // There is no parameter for this one, so the shared provider is used, or made if there is none.
  _deviceIdProvider = &Defaults::ResolveOrBindDeviceIdProvider(nullptr);
  _servicesProvider = &Defaults::ResolveOrBindServicesProvider(clientConfig, grpcServicesProvider);
  _platforms.assign(platforms.begin(), platforms.end());
  NetworkReachabilityHandler::Instance().NetworkReachabilityStatusChanged.Add(
      this, &UserProfileService::OnNetworkStatusChanged);
}
UserProfileService::UserProfileService(const IClientConfigProvider& clientConfigProvider,
                                       IProfileProvider* profileProvider, GrpcServicesProvider* grpcServicesProvider,
                                       std::vector<ISocialPlatform*> platforms)
    : UserProfileService(clientConfigProvider.GetConfig(), profileProvider, grpcServicesProvider,
                         std::move(platforms)) {}

Task<InitializationStatus> UserProfileService::Initialize() {
  if (_isInitialized) co_return InitializationStatus{.IsSuccess = true};
  // Callers that come during an attempt wait for the same task, so two of them don't send two
  // requests for a profile.
  if (!_initialization) {
    log::Info("{} Start initialization", LogTag);
    _initialization = TryInitialize();
  }
  co_return co_await _initialization;
}

Task<InitializationStatus> UserProfileService::TryInitialize() {
  try {
    const InitializationStatus status = co_await Initialize_Internal();
    _isInitialized = status.IsSuccess;
    co_return status;
  } catch (...) {
    // A channel that did not connect in time ends here too: what ConnectChannel throws is kept in
    // Exception, and the status counts as an error.
    co_return InitializationStatus{.IsError = true, .Exception = std::current_exception()};
  }
}

Task<InitializationStatus> UserProfileService::Initialize_Internal() {
  const std::optional<std::string> deviceId = _deviceIdProvider->TryGetDeviceId();
  if (!deviceId) {
    log::Error("{} Device id is not available, initialization is aborted", LogTag);
    co_return InitializationStatus{.IsError = true};
  }
  // Only providers that can fail to load are asked; PrefsProfileProvider is not one of them. Going
  // on after a failed load could take a player with a profile for a new one.
  if (auto* loadable = dynamic_cast<ILoadableProfileProvider*>(_profileProvider.Get());
      loadable && !loadable->TryLoad()) {
    log::Error("{} Stored profile is not readable, initialization is aborted", LogTag);
    co_return InitializationStatus{.IsError = true};
  }
  co_await _servicesProvider->ConnectChannel();
  // Both parts are needed: a key without an id, or an id without a key, leads to a request for a
  // profile. The channel is already connected here, so success means that too, even for a stored
  // profile.
  if (!_profileProvider->SecretKey().empty() && !_profileProvider->Id().empty()) {
    log::Info("{} Successfully initialize. profileId={}", LogTag, _profileProvider->Id());
    co_return InitializationStatus{.IsSuccess = true};
  }
  if (NetworkReachabilityHandler::Instance().NetworkStatus() == Reachability::None) {
    log::Error("{} No connection", LogTag);
    co_return InitializationStatus{.IsError = true, .IsConnectionError = true};
  }
  // The device comes first and is always there, so the request is never without an identity.
  // Platforms that are gone or have no id are left out: with two platforms, one of which gives an
  // id, two identities are sent.
  std::vector<Identity> identities{{Platform::Device, *deviceId}};
  for (ISocialPlatform* platform : _platforms)
    if (const auto id = platform ? platform->TryGetId() : std::nullopt)
      identities.push_back({platform->GetPlatform(), *id});
  if (co_await GetOrCreateProfile(identities))
    co_return InitializationStatus{.IsSuccess = true, .WasAccountCreated = true};
  std::string text = fmt::format("{}Login attempt failed. Identities:", LogTag);
  for (const Identity& identity : identities) text += fmt::format("{} - {}\n", ToText(identity.platform), identity.uid);
  log::Error("{}", text);
  co_return InitializationStatus{.IsError = true};
}

Task<bool> UserProfileService::GetOrCreateProfile(std::vector<Identity> identities) {
  try {
    protocol::DtoCreateProfileRequest request;
    for (const Identity& identity : identities) {
      protocol::DtoIdentity& one = *request.add_identities();
      // The conversion goes by number, so a new Platform value must match the protocol's.
      one.set_platform_name(protocol::DtoIdentity::Platform(identity.platform));
      one.set_uid(identity.uid);
    }
    using Service = protocol::ProfileCreateService;
    const auto response = co_await _servicesProvider->Calls().Call(_servicesProvider->GetServiceClient<Service>(),
                                                                   &Service::Stub::AsyncCreateProfile, request, {});
    _profileProvider->SetSecretKey(response.secret_key());
    // Cached headers may still carry the previous key; the next Metadata call builds them anew.
    _metadata.clear();
    if (!response.has_profile()) throw std::runtime_error("the backend's answer holds no profile");
    if (response.profile().id().size() > kLongestId)
      throw std::runtime_error("the backend's answer holds no profile id");
    _profileProvider->SetId(response.profile().id());
    log::Info("{} Profile created. profileId={}", LogTag, _profileProvider->Id());
    co_return true;
  } catch (const std::exception& error) {
    // A failed call and an unusable answer both end here. The caller learns only false, so the
    // reason is in the log alone.
    Log(error);
    co_return false;
  }
}

Task<bool> UserProfileService::DeleteAccount() {
  try {
    using Service = protocol::Wj::WjProfileService;
    co_await _servicesProvider->Calls().Call(_servicesProvider->GetServiceClient<Service>(),
                                             &Service::Stub::AsyncDeleteAccount,
                                             protocol::Wj::DtoDeleteAccount::Request(), Metadata());
    // Reached only after the backend has answered without an error, since a failed call throws
    // past these lines. The call above needs the key for its headers, so the key can't be cleared
    // earlier.
    _profileProvider->SetSecretKey("");
    _profileProvider->SetId("");
    _metadata.clear();
    // While this is true, Initialize answers success at once without looking at the stored
    // profile.
    _isInitialized = false;
    log::Info("{} Successfully deleted account", LogTag);
    co_return true;
  } catch (const std::exception& error) {
    Log(error);
    co_return false;
  }
}

UserProfileService::Headers UserProfileService::Metadata() {
  if (!_metadata.empty()) return _metadata;
  const std::pair<std::string, std::string> version("rpc-client-ver", App::Version());
  // Headers without a key are not cached, so the first call after a key arrives carries it.
  if (_profileProvider->SecretKey().empty()) return {version};
  return _metadata = {{"rpc-secret-id", _profileProvider->SecretKey()}, version};
}

void UserProfileService::OnNetworkStatusChanged(Reachability status) {
  // The task is not awaited: Initialize reports failures in its status, which nobody reads here.
  // Once initialized, a further change of network costs nothing.
  if (status != Reachability::None) Initialize();
}

void UserProfileService::Log(const std::exception& error) const {
  // Both branches log an error; the flag only decides whether a failed RPC is written without the
  // tag.
  if (LogRpcExceptionsAsErrors && dynamic_cast<const RpcException*>(&error))
    log::Error("{}", error.what());
  else
    log::Error("{} {}", LogTag, error.what());
}

}  // namespace game
