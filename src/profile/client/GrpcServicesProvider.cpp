/*
 * Opens the gRPC channel that the profile client's calls share and waits until it is connected.
 * The constructors that take a config build a channel and pass it to the one that takes a channel,
 * which also makes the object that runs the calls. Building a channel connects nothing yet:
 * ConnectChannel asks for that and follows the state until it is ready, shut down or out of time.
 */
#include "profile/client/GrpcServicesProvider.h"

#include "profile/client/Defaults.h"
#include "profile/client/GrpcCalls.h"

namespace game {
namespace {

constexpr std::chrono::seconds kConnectTime(10);

// Pings go out every 30 seconds even while no call runs, and a connection that leaves one
// unanswered for 10 seconds is closed. Zero lifts the limit on pings without data.
constexpr std::pair<const char*, int> kOptions[] = {
    {GRPC_ARG_KEEPALIVE_TIME_MS, 30000},
    {GRPC_ARG_KEEPALIVE_TIMEOUT_MS, 10000},
    {GRPC_ARG_KEEPALIVE_PERMIT_WITHOUT_CALLS, 1},
    {GRPC_ARG_HTTP2_MAX_PINGS_WITHOUT_DATA, 0},
    {GRPC_COMPRESSION_CHANNEL_DEFAULT_ALGORITHM, GRPC_COMPRESS_GZIP},
    {GRPC_COMPRESSION_CHANNEL_DEFAULT_LEVEL, GRPC_COMPRESS_LEVEL_LOW},
    {"grpc.compression_enabled", 1},
};

std::shared_ptr<grpc::ChannelCredentials> CredentialsOf(const ClientConfig& config) {
  if (!config.useSslConnection) return grpc::InsecureChannelCredentials();
  grpc::SslCredentialsOptions options;
  if (!config.certificate.empty())
    options = {.pem_root_certs = config.rootCertificate,
               .pem_private_key = config.certificateKey,
               .pem_cert_chain = config.certificate};
  return grpc::SslCredentials(options);
}

}  // namespace

GrpcServicesProvider::GrpcServicesProvider(const ClientConfig& config) : GrpcServicesProvider(CreateChannel(config)) {}
GrpcServicesProvider::GrpcServicesProvider(const IClientConfigProvider& provider)
    : GrpcServicesProvider(provider.GetConfig()) {}
GrpcServicesProvider::GrpcServicesProvider(std::shared_ptr<grpc::Channel> channel)
    : _channel(std::move(channel)), _calls(std::make_unique<GrpcCalls>()) {
  // Only the first provider made becomes the shared one; later ones leave it in place.
  if (!Defaults::ServicesProvider) Defaults::ServicesProvider = this;
}
GrpcServicesProvider::~GrpcServicesProvider() = default;

std::shared_ptr<grpc::Channel> GrpcServicesProvider::CreateChannel(const ClientConfig& config) {
  grpc::ChannelArguments arguments;
  for (const auto& [name, value] : kOptions) arguments.SetInt(name, value);
  return grpc::CreateCustomChannel(config.url, CredentialsOf(config), arguments);
}

Task<> GrpcServicesProvider::ConnectChannel() {
  const auto end = std::chrono::system_clock::now() + kConnectTime;
  // After failures it would wait for minutes before it tries again.
  grpc::experimental::ChannelResetConnectionBackoff(_channel.get());
  while (true) {
    // True asks an idle channel to connect; without it the state could stay idle until the time is
    // up.
    const grpc_connectivity_state state = _channel->GetState(true);
    if (state == GRPC_CHANNEL_READY) break;
    if (state == GRPC_CHANNEL_SHUTDOWN || std::chrono::system_clock::now() >= end) throw Cancelled();
    // The state just read goes along, so a change that came in between ends the wait at once. One
    // wait lasts at most about 200 ms, which is how late the time limit may be noticed.
    co_await _calls->StateChange(_channel, state);
  }
  log::Info("[GRPC services provider] Channel connected");
}

}  // namespace game
