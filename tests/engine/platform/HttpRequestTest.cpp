#include "engine/platform/HttpRequest.h"

#include <arpa/inet.h>
#include <sys/socket.h>

#include "engine/loop/Workers.h"
#include "tests/Fixture.h"

namespace engine {
namespace {

TEST_F(EngineTest, AProgramThatEndsWaitsForNoServer) {
  Frame::Start();  // with fixed clocks nobody is asked
  const int silent = ::socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
  socklen_t size = sizeof address;
  ASSERT_EQ(::bind(silent, reinterpret_cast<sockaddr*>(&address), size), 0);
  ASSERT_EQ(::listen(silent, 1), 0);
  ::getsockname(silent, reinterpret_cast<sockaddr*>(&address), &size);
  const Task<HttpResponse> request = HttpRequest::Get(fmt::format("http://127.0.0.1:{}/", ntohs(address.sin_port)), 20);
  std::this_thread::sleep_for(std::chrono::milliseconds(100));  // it has been asked
  const double begin = Time::Precise();
  Workers::Finish();
  EXPECT_LT(Time::Precise() - begin, 10);
  ::close(silent);
}

}  // namespace
}  // namespace engine
