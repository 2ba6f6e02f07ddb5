#include "flow/ProfileStart.h"

#include "engine/assets/Assets.h"
#include "profile/client/Defaults.h"
#include "profile/client/NetworkReachabilityHandler.h"
#include "profile/client/UserProfileService.h"
#include "standins/ProfileServer.h"

namespace game {
namespace {

std::string backendAddress, serverAddress;
std::unique_ptr<ProfileServer> server;

}  // namespace

std::vector<engine::StartOption> ProfileStart::Options() {
  return {{"--profiles", "ADDRESS", "give the player a profile at this backend, such as localhost:50051",
           [](const std::string& value) { backendAddress = value; }},
          {"--profile-server", "ADDRESS", "stand in for such a backend",
           [](const std::string& value) { serverAddress = value; }}};
}

void ProfileStart::Begin() {
  if (!serverAddress.empty()) server = std::make_unique<ProfileServer>(serverAddress);
  if (backendAddress.empty()) return;
  ClientConfig config = Assets::Load<ClientConfigProvider>("configs/profile/ClientConfig").GetDevelopmentConfig();
  config.url = backendAddress;
  Defaults::ResolveOrBindUserProfileService(config, nullptr).Initialize();
}

void ProfileStart::End() {
  Defaults::Clear();
  NetworkReachabilityHandler::DestroyInstance();
  server.reset();
}

}  // namespace game
