#pragma once
#include <grpcpp/grpcpp.h>

#include <thread>

#include "core/Engine.h"

namespace game {

/// What a call ended with instead of an answer.
struct RpcException : std::runtime_error {
  explicit RpcException(const grpc::Status& status)
      : std::runtime_error(fmt::format("{} (gRPC status {})", status.error_message(), int(status.error_code()))) {}
};

/// What waits for a backend does so on a thread of its own; the game goes on in its frames.
class GrpcCalls {
 public:
  using Headers = std::vector<std::pair<std::string, std::string>>;

  GrpcCalls();
  /// Ends the calls that still run.
  ~GrpcCalls();

  /// `method` is one of the client's that begin with "Async". Throws an RpcException when there is no answer.
  template <class Client, class Request, class Response>
  Task<Response> Call(Client& client,
                      std::unique_ptr<grpc::ClientAsyncResponseReader<Response>> (Client::*method)(
                          grpc::ClientContext*, const Request&, grpc::CompletionQueue*),
                      Request request, Headers headers);

  /// Ends when the channel has left this state, or after a while.
  Task<> StateChange(std::shared_ptr<grpc::Channel> channel, grpc_connectivity_state state);

 private:
  /// Keeps what the library writes to until it says that it is done.
  struct Ticket {
    Signal done;
    std::shared_ptr<void> kept;
  };
  void Run();

  grpc::CompletionQueue _queue;
  std::vector<std::weak_ptr<grpc::ClientContext>> _running;
  std::thread _thread{[this] { Run(); }};
};

template <class Client, class Request, class Response>
Task<Response> GrpcCalls::Call(Client& client,
                               std::unique_ptr<grpc::ClientAsyncResponseReader<Response>> (Client::*method)(
                                   grpc::ClientContext*, const Request&, grpc::CompletionQueue*),
                               Request request, Headers headers) {
  struct Running {
    grpc::ClientContext context;
    Response response;
    grpc::Status status;
    std::unique_ptr<grpc::ClientAsyncResponseReader<Response>> reader;
  };
  const auto running = std::make_shared<Running>();
  for (const auto& [name, value] : headers) running->context.AddMetadata(name, value);
  std::erase_if(_running, [](const auto& one) { return one.expired(); });
  _running.push_back(std::shared_ptr<grpc::ClientContext>(running, &running->context));
  const Signal done;
  running->reader = (client.*method)(&running->context, request, &_queue);
  running->reader->Finish(&running->response, &running->status, new Ticket{done, running});
  co_await done;
  if (!running->status.ok()) throw RpcException(running->status);
  co_return std::move(running->response);
}

}  // namespace game
