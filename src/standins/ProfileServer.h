#pragma once
#include "core/Engine.h"

namespace game {

/// Stands in for the publisher's profile backend: a server that speaks its protocol, here on this machine. It keeps the
/// profiles of all devices in the services folder.
class ProfileServer {
 public:
  enum class Outcome { Success, Error, NoProfile, Silence };
  /// PEM texts; callers must prove who they are, too.
  struct Certificates {
    std::string root, certificate, key;
  };

  /// At an address such as "localhost:50051" or "unix:/tmp/profiles"; throws when it is taken.
  explicit ProfileServer(const std::string& address, std::optional<Certificates> certificates = {});
  ~ProfileServer();

  /// Holds for every call until it is changed.
  void SetNextOutcome(Outcome outcome);
  /// Each call as "method header=value ...", with the headers that the protocol knows.
  std::vector<std::string> Calls() const;

 private:
  struct Work;
  std::unique_ptr<Work> _work;
};

}  // namespace game
