#include "engine/platform/HttpRequest.h"

#include <curl/curl.h>

#include "engine/loop/Time.h"
#include "engine/loop/Workers.h"

namespace engine {
namespace {

constexpr size_t kLongest = 1 << 20;  // what a server may send

std::map<std::string, HttpRequest::Answer>& Answers() {
  static std::map<std::string, HttpRequest::Answer> answers;
  return answers;
}

size_t Receive(char* data, size_t size, size_t count, void* body) {
  std::string& text = *static_cast<std::string*>(body);
  if (text.size() + size * count > kLongest) return 0;
  text.append(data, size * count);
  return size * count;
}

/// Asked about once a second, also while the server is silent.
int MustStop(void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t) { return Workers::AreFinishing(); }

/// On another thread.
HttpResponse Fetch(const std::string& address, double timeoutSeconds) {
  static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
  const std::unique_ptr<CURL, void (*)(CURL*)> request(curl_easy_init(), &curl_easy_cleanup);
  if (started != CURLE_OK || !request) return {0, "", "the web cannot be asked"};
  HttpResponse response;
  curl_easy_setopt(request.get(), CURLOPT_URL, address.c_str());
  curl_easy_setopt(request.get(), CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(request.get(), CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(request.get(), CURLOPT_REDIR_PROTOCOLS_STR, "https");
  curl_easy_setopt(request.get(), CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(request.get(), CURLOPT_TIMEOUT_MS, long(timeoutSeconds * 1000));
  curl_easy_setopt(request.get(), CURLOPT_WRITEFUNCTION, &Receive);
  curl_easy_setopt(request.get(), CURLOPT_WRITEDATA, &response.body);
  curl_easy_setopt(request.get(), CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(request.get(), CURLOPT_XFERINFOFUNCTION, &MustStop);
  const CURLcode code = curl_easy_perform(request.get());
  long status = 0;
  curl_easy_getinfo(request.get(), CURLINFO_RESPONSE_CODE, &status);
  response.status = int(status);
  if (code != CURLE_OK)
    response.error = curl_easy_strerror(code);
  else if (status < 200 || status > 299)
    response.error = fmt::format("the server says {}", status);
  return response;
}

}  // namespace

Task<HttpResponse> HttpRequest::Get(std::string address, double timeoutSeconds) {
  for (const auto& [beginning, answer] : Answers()) {
    if (!address.starts_with(beginning)) continue;
    const Answer chosen = answer;
    co_await Frames(2);
    co_return chosen(address);
  }
  if (Time::IsFixed()) {
    co_await NextFrame();
    co_return HttpResponse{0, "", "a game with fixed clocks asks nobody"};
  }
  co_return co_await Tasks::Background([address, timeoutSeconds] { return Fetch(address, timeoutSeconds); });
}

void HttpRequest::AnswerFor(const std::string& beginning, Answer answer) {
  if (answer)
    Answers()[beginning] = std::move(answer);
  else
    Answers().erase(beginning);
}

}  // namespace engine
