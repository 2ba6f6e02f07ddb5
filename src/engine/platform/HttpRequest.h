#pragma once
#include "engine/loop/Task.h"

namespace engine {

struct HttpResponse {
  int status = 0;  // 0: nobody answered
  std::string body = {};
  std::string error = {};  // empty after a success
  bool IsSuccess() const { return error.empty(); }
};

/// Asks the web, with the server's certificate checked. Never throws.
class HttpRequest {
 public:
  static Task<HttpResponse> Get(std::string address, double timeoutSeconds);

  /// From now on this program answers for addresses that begin so; none ends that. A game with fixed clocks gets no
  /// other answers, so that it runs the same way everywhere.
  using Answer = std::function<HttpResponse(const std::string& address)>;
  static void AnswerFor(const std::string& beginning, Answer answer);
};

}  // namespace engine
