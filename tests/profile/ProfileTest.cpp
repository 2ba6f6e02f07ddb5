#include <arpa/inet.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>
#include <sys/socket.h>

#include <nlohmann/json.hpp>
#include <thread>

#include "engine/assets/Assets.h"
#include "engine/platform/Credentials.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"
#include "profile/client/Defaults.h"
#include "profile/client/GrpcServicesProvider.h"
#include "profile/client/NetworkReachabilityHandler.h"
#include "profile/client/UserProfileService.h"
#include "standins/ProfileServer.h"
#include "tests/core/CoreTest.h"

using namespace game;
using Outcome = ProfileServer::Outcome;

namespace {

struct KeptProfile : Object, IProfileProvider {
  const std::string& SecretKey() const override { return secretKey; }
  void SetSecretKey(const std::string& value) override { secretKey = value; }
  const std::string& Id() const override { return id; }
  void SetId(const std::string& value) override { id = value; }
  std::string secretKey, id;
};

/// Signed by itself, and good for "localhost".
ProfileServer::Certificates NewCertificate() {
  const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_EC_gen("P-256"), &EVP_PKEY_free);
  const std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), &X509_free);
  X509_set_version(certificate.get(), X509_VERSION_3);
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
  X509_set_pubkey(certificate.get(), key.get());
  X509_NAME* name = X509_get_subject_name(certificate.get());
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("test"), -1, -1, 0);
  X509_set_issuer_name(certificate.get(), name);
  X509_EXTENSION* names = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
  X509_add_ext(certificate.get(), names, -1);
  X509_EXTENSION_free(names);
  X509_sign(certificate.get(), key.get(), EVP_sha256());

  const auto text = [](auto&& write) {
    const std::unique_ptr<BIO, void (*)(BIO*)> memory(BIO_new(BIO_s_mem()), &BIO_free_all);
    write(memory.get());
    char* bytes = nullptr;
    const long size = BIO_get_mem_data(memory.get(), &bytes);
    return std::string(bytes, size_t(size));
  };
  return {
      .root = {},
      .certificate = text([&](BIO* to) { PEM_write_bio_X509(to, certificate.get()); }),
      .key = text([&](BIO* to) { PEM_write_bio_PrivateKey(to, key.get(), nullptr, nullptr, 0, nullptr, nullptr); })};
}

template <class T>
Task<> Keep(Task<T> awaited, std::optional<T>* to) {
  *to = co_await awaited;
}

Task<bool> ProfileWithNetwork(const UserProfileService* service) {
  co_await NetworkReachabilityHandler::WaitForNetwork();
  co_await Until([service] { return service->IsInitialized(); });
  co_return true;
}

Task<bool> Connected() {
  co_await Defaults::ServicesProvider->ConnectChannel();
  co_return true;
}

/// Takes connections and never says a word.
struct SilentListener {
  SilentListener() : socket(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* plain = reinterpret_cast<sockaddr*>(&address);
    if (::bind(socket, plain, size) != 0 || ::listen(socket, 10) != 0 || ::getsockname(socket, plain, &size) != 0)
      throw std::runtime_error("no port is free");
    port = ntohs(address.sin_port);
  }
  ~SilentListener() { ::close(socket); }
  const int socket;
  int port = 0;
};

}  // namespace

/// The client speaks to a real server, in real time.
class ProfileTest : public CoreTest {
 protected:
  ProfileTest() {
    _earlier = log::Listen([this](log::Level level, std::string_view text) {
      lines.emplace_back(text);
      _earlier(level, text);
    });
  }
  ~ProfileTest() override {
    log::Listen(_earlier);
    Defaults::Clear();
    NetworkReachabilityHandler::DestroyInstance();
  }

  static std::string Address(std::string_view name = "backend") { return "unix:" + (TestFolder() / name).string(); }

  /// Frames go on until the task has ended; none when it has not after 20 seconds.
  template <class T>
  std::optional<T> Await(const Task<T>& task) {
    std::optional<T> result;
    const Task<> keeping = Keep(task, &result);
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!keeping.IsDone() && std::chrono::steady_clock::now() < end) {
      const double before = Time::Precise();
      RunFrames();
      frameTimes.push_back(Time::Precise() - before);
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return result;
  }
  static std::string Text(const std::optional<InitializationStatus>& status) {
    if (!status) return "no answer";
    std::string text = status->IsSuccess ? "success" : "";
    if (status->IsError) text += "error";
    if (status->IsConnectionError) text += " connection";
    if (status->WasAccountCreated) text += " created";
    if (status->Exception) text += " " + Describe(status->Exception);
    return text;
  }

  std::vector<std::string> lines;
  std::vector<double> frameTimes;

 private:
  log::Listener _earlier;
};

TEST_F(ProfileTest, APlayerGetsAProfileAndKeepsItUntilItIsDeleted) {
  ProfileServer server(Address());
  const ClientConfig config{.url = Address()};
  auto service = std::make_unique<UserProfileService>(config);
  const Task<InitializationStatus> first = service->Initialize(), second = service->Initialize();
  EXPECT_EQ(Text(Await(first)), "success created");
  EXPECT_EQ(Text(Await(second)), "success created");
  EXPECT_EQ(server.Calls(), std::vector<std::string>{"CreateProfile"});
  const std::string id = service->UserProfileId(), secret = Defaults::ProfileProvider->SecretKey();
  EXPECT_FALSE(id.empty());
  EXPECT_EQ(Text(Await(service->Initialize())), "success");

  // The next start of the program.
  service.reset();
  Defaults::Clear();
  service = std::make_unique<UserProfileService>(config);
  EXPECT_EQ(service->UserProfileId(), id);
  EXPECT_EQ(Text(Await(service->Initialize())), "success");
  EXPECT_EQ(server.Calls().size(), 1U);

  EXPECT_EQ(Await(service->DeleteAccount()), true);
  EXPECT_EQ(server.Calls().back(), "DeleteAccount rpc-secret-id=" + secret + " rpc-client-ver=1.0");
  EXPECT_EQ(service->UserProfileId(), "");
  EXPECT_EQ(Text(Await(service->Initialize())), "success created");
  EXPECT_NE(service->UserProfileId(), id);

  for (const std::string& line : lines) EXPECT_EQ(line.find(secret), line.npos) << "the secret is in the log: " << line;
}

TEST_F(ProfileTest, WhatTheBackendRefusesIsToldAndTriedAgain) {
  ProfileServer server(Address());
  KeptProfile kept;
  UserProfileService service({.url = Address()}, &kept);
  const std::string failed =
      fmt::format("[UserProfileService]Login attempt failed. Identities:Device - {}\n", Device::Id());

  server.SetNextOutcome(Outcome::Error);
  EXPECT_EQ(Text(Await(service.Initialize())), "error");
  EXPECT_EQ(errors, (std::vector<std::string>{"the backend is being repaired (gRPC status 14)", failed}));
  errors.clear();

  server.SetNextOutcome(Outcome::NoProfile);
  EXPECT_EQ(Text(Await(service.Initialize())), "error");
  EXPECT_EQ(errors.size(), 2U);
  EXPECT_EQ(service.UserProfileId(), "");
  errors.clear();

  server.SetNextOutcome(Outcome::Success);
  EXPECT_EQ(Text(Await(service.Initialize())), "success created");
  server.SetNextOutcome(Outcome::Error);
  EXPECT_EQ(Await(service.DeleteAccount()), false);
  EXPECT_FALSE(service.UserProfileId().empty());
  errors.clear();
}

TEST_F(ProfileTest, ALostConnectionIsMadeAgainWhenItIsNeeded) {
  auto server = std::make_unique<ProfileServer>(Address());
  KeptProfile kept;
  UserProfileService service({.url = Address()}, &kept);
  EXPECT_EQ(Text(Await(service.Initialize())), "success created");

  server.reset();
  EXPECT_EQ(Await(service.DeleteAccount()), false);
  EXPECT_EQ(errors.size(), 1U);
  errors.clear();
  EXPECT_FALSE(service.UserProfileId().empty());

  server = std::make_unique<ProfileServer>(Address());
  EXPECT_EQ(Await(Connected()), true);
  EXPECT_EQ(Await(service.DeleteAccount()), true);
  EXPECT_EQ(service.UserProfileId(), "");
}

TEST_F(ProfileTest, OnlyWhoProvesItIsHeard) {
  ProfileServer::Certificates backend = NewCertificate();
  const ProfileServer::Certificates player = NewCertificate();
  backend.root = player.certificate;
  const ProfileServer server(Address(), backend);

  const std::filesystem::path assets = TestFolder() / "assets";
  std::filesystem::create_directories(assets);
  const auto write = [&assets](const char* name, const char* type, const std::string& data) {
    std::ofstream(assets / name) << nlohmann::json{{"class", type}, {"data", data}};
  };
  write("Backend.json", "CertificateAsset", backend.certificate);
  write("Player.json", "CertificateAsset", player.certificate);
  write("Key.json", "CertificateKeyAsset", player.key);
  std::ofstream(assets / "Client.json") << fmt::format(
      R"({{ "class": "ClientConfigProvider", "release": {{ "url": "{}", "useSslConnection": true,
            "rootCertificate": "Backend", "certificate": "Player", "certificateKey": "Key" }} }})",
      Address());
  Assets::SetFolders({assets});
  UserProfileService service(Assets::Load<ClientConfigProvider>("Client").GetConfig());
  EXPECT_EQ(Text(Await(service.Initialize())), "success created");
  Assets::SetFolders({});
}

TEST_F(ProfileTest, WithoutABackendTheGameGoesOn) {
  const ProfileServer::Certificates real = NewCertificate(), other = NewCertificate();
  const ProfileServer secured(Address("secured"),
                              ProfileServer::Certificates{other.certificate, real.certificate, real.key});
  const SilentListener silent;
  const ClientConfig configs[] = {
      {.url = Address("nobody")},
      {.url = fmt::format("localhost:{}", silent.port)},
      {.url = Address("secured"),
       .useSslConnection = true,
       .rootCertificate = other.certificate,  // not the one who signed
       .certificate = other.certificate,
       .certificateKey = other.key},
  };
  std::vector<std::unique_ptr<GrpcServicesProvider>> channels;
  std::vector<std::unique_ptr<UserProfileService>> services;
  std::vector<Task<InitializationStatus>> starts;
  KeptProfile kept;
  for (const ClientConfig& config : configs) {
    channels.push_back(std::make_unique<GrpcServicesProvider>(config));
    services.push_back(std::make_unique<UserProfileService>(config, &kept, channels.back().get()));
    starts.push_back(services.back()->Initialize());
  }
  for (const Task<InitializationStatus>& start : starts) EXPECT_EQ(Text(Await(start)), "error cancelled");
  // The machine may hold up a frame, but not one in a hundred.
  std::sort(frameTimes.begin(), frameTimes.end());
  EXPECT_LT(frameTimes[frameTimes.size() * 99 / 100], 0.002);
  EXPECT_LT(frameTimes.back(), 1);

  // The one that nobody stood for comes late.
  const ProfileServer late(Address("nobody"));
  EXPECT_EQ(Text(Await(services[0]->Initialize())), "success created");
}

TEST_F(ProfileTest, AnEndWaitsForNoAnswer) {
  ProfileServer server(Address());
  server.SetNextOutcome(Outcome::Silence);
  KeptProfile kept;
  auto service = std::make_unique<UserProfileService>(ClientConfig{.url = Address()}, &kept);
  const Task<InitializationStatus> start = service->Initialize();
  while (server.Calls().empty()) {
    RunFrames();
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  }
  const auto before = std::chrono::steady_clock::now();
  service.reset();
  Defaults::Clear();
  EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::seconds(2));
  RunFrames();
  EXPECT_TRUE(start.IsDone());
}

TEST_F(ProfileTest, AProfileComesWithTheNetwork) {
  Device::SetReachability(Reachability::None);
  const ProfileServer server(Address());
  KeptProfile kept;
  UserProfileService service({.url = Address()}, &kept);
  EXPECT_EQ(Text(Await(service.Initialize())), "error connection");
  EXPECT_EQ(errors, std::vector<std::string>{"[UserProfileService] No connection"});
  errors.clear();
  Device::SetReachability(Reachability::Carrier);
  EXPECT_EQ(Await(ProfileWithNetwork(&service)), true);
  EXPECT_FALSE(service.UserProfileId().empty());
  Device::SetReachability({});
}

TEST_F(ProfileTest, AnEarlierInstallationsKeyIsNoPreferenceAnyMore) {
  Preferences::OfGame().SetText(PrefsProfileProvider::SecretKeyKey, "earlier");
  EXPECT_EQ(PrefsProfileProvider().SecretKey(), "earlier");
  EXPECT_FALSE(Preferences::OfGame().Has(PrefsProfileProvider::SecretKeyKey));
  EXPECT_EQ(PrefsProfileProvider().SecretKey(), "earlier");
}

TEST_F(ProfileTest, SecretsAreReadOnlyByThisDeviceAndUnderTheirName) {
  Credentials::Write("key", "open sesame");
  EXPECT_EQ(Credentials::Read("key"), "open sesame");
  std::string all;
  for (const auto& file : std::filesystem::recursive_directory_iterator(TestFolder()))
    if (file.is_regular_file()) all += SafeFile::Read(file.path()).value_or("");
  EXPECT_EQ(all.find("sesame"), all.npos);

  std::filesystem::copy_file(Folders::Settings() / "key.secret", Folders::Settings() / "other.secret");
  EXPECT_EQ(Credentials::Read("other"), "");
  EXPECT_EQ(errors.size(), 1U);
  errors.clear();
  Credentials::Delete("key");
  EXPECT_EQ(Credentials::Read("key"), "");
}
