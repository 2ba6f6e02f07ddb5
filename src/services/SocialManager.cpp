/*
 * Turns a kind of social page into a link from the config and hands that link to the device.
 */
#include "services/SocialManager.h"

#include "core/config/GameConfigsProvider.h"
#include "engine/platform/Device.h"

namespace game {

REGISTER(UrlConfig)
REGISTER(SocialConfig)

void UrlConfig::Open(const std::string& link) {
  if (!link.empty() && !Device::OpenLink(link)) log::Error("No web address: {}", link);
}

// Scans in the order of the config, so of two elements with the same type the second is never
// reached.
UrlConfig* SocialConfig::GetUrl(SocialUrlType type) const {
  for (const SocialUrlElement& element : SocialUrls)
    if (element._urlType == type) return element.UrlConfig;
  return nullptr;
}

void SocialManager::Initialize() { _config = GameConfigsProvider::Instance().GetConfig<SocialConfig>(); }

void SocialManager::OpenUrl(SocialUrlType type) const {
  // Without a config, or without a page for the type, the call ends here silently.
  if (const UrlConfig* url = _config ? _config->GetUrl(type) : nullptr) url->OpenLink();
}

}  // namespace game
