#pragma once
#include <typeindex>

#include "profile/client/ClientConfig.h"

namespace grpc {
class Channel;
}

namespace game {

class GrpcCalls;

/// The one channel to the profile backend, with a client for each of its services.
class GrpcServicesProvider : public Object {
 public:
  explicit GrpcServicesProvider(const ClientConfig& config);
  explicit GrpcServicesProvider(const IClientConfigProvider& provider);
  explicit GrpcServicesProvider(std::shared_ptr<grpc::Channel> channel);
  ~GrpcServicesProvider() override;

  static std::shared_ptr<grpc::Channel> CreateChannel(const ClientConfig& config);
  const std::shared_ptr<grpc::Channel>& Channel() const { return _channel; }
  /// Ends when the channel is ready; cancelled when it is not within 10 seconds.
  Task<> ConnectChannel();

  /// The same one each time, for a class that the protocol's compiler has made: `GetServiceClient<ProfileService>()`.
  template <class Service>
  typename Service::Stub& GetServiceClient() {
    std::shared_ptr<void>& client = _services[typeid(Service)];
    if (!client) client = std::shared_ptr<typename Service::Stub>(Service::NewStub(_channel));
    return *static_cast<typename Service::Stub*>(client.get());
  }
  GrpcCalls& Calls() { return *_calls; }

 private:
  std::shared_ptr<grpc::Channel> _channel;
  std::map<std::type_index, std::shared_ptr<void>> _services;
  std::unique_ptr<GrpcCalls> _calls;
};

}  // namespace game
