/*
 * Fetches texts by address and keeps them in memory, joining requests for the same address into
 * one download.
 */
#include "services/remote/RemoteSettings.h"

#include "engine/platform/Device.h"
#include "engine/platform/HttpRequest.h"

namespace game {

REGISTER(LocationRemoteSettings)
REGISTER(CountriesSettings)

namespace {
constexpr double kTimeout = 30;
}

void RemoteManager::GetRemoteInfo(const std::string& uri, const Callback<const std::string&>& callback) {
  if (const auto known = _downloadedUris.find(uri); known != _downloadedUris.end()) return callback(known->second);
  // Nothing is stored here, so a later call can still download the text.
  if (Device::Reachability() == Reachability::None) return callback("");
  std::vector<Callback<const std::string&>>& waiting = _requestUris[uri];
  waiting.push_back(callback);
  // Only the first to wait starts the download; the others just join the list.
  if (waiting.size() == 1) Download(uri);
}

Task<> RemoteManager::Download(std::string uri) {
  const HttpResponse response = co_await HttpRequest::Get(uri, kTimeout);
  const std::string text = _downloadedUris[uri] = response.body;
  // The list is taken out before the calls, so a callback may ask again without changing what is
  // being looped over.
  const auto waiting = std::move(_requestUris[uri]);
  _requestUris.erase(uri);
  for (const auto& callback : waiting) callback(text);
}

}  // namespace game
