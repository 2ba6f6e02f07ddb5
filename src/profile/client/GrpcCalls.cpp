#include "profile/client/GrpcCalls.h"

namespace game {

GrpcCalls::GrpcCalls() = default;

GrpcCalls::~GrpcCalls() {
  for (const auto& one : _running)
    if (const auto context = one.lock()) context->TryCancel();
  _queue.Shutdown();
  _thread.join();
}

void GrpcCalls::Run() {
  void* tag = nullptr;
  for (bool isOk = false; _queue.Next(&tag, &isOk);) {
    std::shared_ptr<Ticket> ticket(static_cast<Ticket*>(tag));
    // Moved, so that the last of it goes on the main thread.
    Tasks::Post([ticket = std::move(ticket)] { ticket->done.Set(); });
  }
}

Task<> GrpcCalls::StateChange(std::shared_ptr<grpc::Channel> channel, grpc_connectivity_state state) {
  // Nothing can end the wait of a channel, and the program does not end before it.
  const auto end = std::chrono::system_clock::now() + std::chrono::milliseconds(200);
  const Signal done;
  channel->NotifyOnStateChange(state, end, &_queue, new Ticket{done, channel});
  co_await done;
}

}  // namespace game
