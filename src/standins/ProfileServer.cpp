#include "standins/ProfileServer.h"

#include <grpcpp/grpcpp.h>
#include <openssl/evp.h>

#include <mutex>
#include <random>
#include <sstream>
#include <thread>

#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"
#include "profile.grpc.pb.h"
#include "wj/wj_profile.grpc.pb.h"

namespace game {

namespace protocol = GameFramework::Meta::Protocol;

namespace {

std::string NewName() {
  std::random_device chance;
  return fmt::format("{:08x}{:08x}", chance(), chance());
}

/// Tells whether a secret is the right one without holding it.
std::string Sealed(const std::string& secret) {
  std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
  unsigned size = 0;
  if (EVP_Digest(secret.data(), secret.size(), digest.data(), &size, EVP_sha256(), nullptr) != 1)
    throw std::bad_alloc();
  return fmt::format("{:02x}", fmt::join(digest.data(), digest.data() + size, ""));
}

}  // namespace

/// Its calls come on the library's threads.
struct ProfileServer::Work {
  struct CreateService : protocol::ProfileCreateService::Service {
    explicit CreateService(Work& owner) : work(owner) {}
    grpc::Status CreateProfile(grpc::ServerContext* context, const protocol::DtoCreateProfileRequest* request,
                               protocol::DtoCreateProfileResponse* response) override {
      return work.Answer("CreateProfile", *context, [&] { return work.Create(*request, *response); });
    }
    Work& work;
  };
  struct WjService : protocol::Wj::WjProfileService::Service {
    explicit WjService(Work& owner) : work(owner) {}
    grpc::Status DeleteAccount(grpc::ServerContext* context, const protocol::Wj::DtoDeleteAccount::Request*,
                               protocol::Wj::DtoDeleteAccount::Response*) override {
      return work.Answer("DeleteAccount", *context, [&] { return work.Delete(HeaderOf(*context, "rpc-secret-id")); });
    }
    Work& work;
  };

  static std::string HeaderOf(const grpc::ServerContext& context, const char* name) {
    const auto found = context.client_metadata().find(name);
    return found == context.client_metadata().end() ? "" : std::string(found->second.data(), found->second.size());
  }

  template <class F>
  grpc::Status Answer(std::string call, const grpc::ServerContext& context, F&& answer) {
    for (const char* name : {"rpc-secret-id", "rpc-client-ver"})
      if (const std::string value = HeaderOf(context, name); !value.empty()) call += fmt::format(" {}={}", name, value);
    std::unique_lock lock(mutex);
    calls.push_back(call);
    while (outcome == Outcome::Silence && !context.IsCancelled() && !isEnding) {
      lock.unlock();
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      lock.lock();
    }
    if (outcome == Outcome::Error) return {grpc::StatusCode::UNAVAILABLE, "the backend is being repaired"};
    return answer();
  }

  /// One device has one profile; its secret is new each time.
  grpc::Status Create(const protocol::DtoCreateProfileRequest& request, protocol::DtoCreateProfileResponse& response) {
    if (request.identities().empty()) return {grpc::StatusCode::INVALID_ARGUMENT, "nobody asks for a profile"};
    const std::string secret = NewName() + NewName();
    response.set_secret_key(secret);
    if (outcome == Outcome::NoProfile) return grpc::Status::OK;
    Profile& profile = profiles[request.identities(0).uid()];
    if (profile.id.empty()) profile.id = NewName();
    profile.sealedSecret = Sealed(secret);
    response.mutable_profile()->set_id(profile.id);
    Save();
    return grpc::Status::OK;
  }

  grpc::Status Delete(const std::string& secret) {
    const std::string sealed = Sealed(secret);
    if (std::erase_if(profiles, [&](const auto& one) { return one.second.sealedSecret == sealed; }) == 0)
      return {grpc::StatusCode::UNAUTHENTICATED, "there is no such profile"};
    Save();
    return grpc::Status::OK;
  }

  void Load() {
    std::istringstream text(SafeFile::Read(file).value_or(""));
    for (std::string device, id, secret; text >> device >> id >> secret;) profiles[device] = {id, secret};
  }
  void Save() const {
    std::string text;
    for (const auto& [device, profile] : profiles)
      text += fmt::format("{} {} {}\n", device, profile.id, profile.sealedSecret);
    SafeFile::Write(file, text);
  }

  struct Profile {
    std::string id;
    std::string sealedSecret;
  };
  std::mutex mutex;
  std::map<std::string, Profile> profiles;  // by device
  const std::filesystem::path file = Folders::Services() / "profiles";
  std::vector<std::string> calls;
  Outcome outcome = Outcome::Success;
  bool isEnding = false;
  CreateService create{*this};
  WjService wj{*this};
  std::unique_ptr<grpc::Server> server;
};

ProfileServer::ProfileServer(const std::string& address, std::optional<Certificates> certificates)
    : _work(std::make_unique<Work>()) {
  _work->Load();
  std::shared_ptr<grpc::ServerCredentials> credentials = grpc::InsecureServerCredentials();
  if (certificates) {
    grpc::SslServerCredentialsOptions options(GRPC_SSL_REQUEST_AND_REQUIRE_CLIENT_CERTIFICATE_AND_VERIFY);
    options.pem_root_certs = certificates->root;
    options.pem_key_cert_pairs = {{certificates->key, certificates->certificate}};
    credentials = grpc::SslServerCredentials(options);
  }
  grpc::ServerBuilder builder;
  builder.AddListeningPort(address, credentials);
  builder.RegisterService(&_work->create);
  builder.RegisterService(&_work->wj);
  _work->server = builder.BuildAndStart();
  if (!_work->server) throw std::runtime_error(fmt::format("no profile server can stand at {}", address));
}

ProfileServer::~ProfileServer() {
  {
    std::lock_guard lock(_work->mutex);
    _work->isEnding = true;
  }
  _work->server->Shutdown(std::chrono::system_clock::now());
}

void ProfileServer::SetNextOutcome(Outcome outcome) {
  std::lock_guard lock(_work->mutex);
  _work->outcome = outcome;
}

std::vector<std::string> ProfileServer::Calls() const {
  std::lock_guard lock(_work->mutex);
  return _work->calls;
}

}  // namespace game
