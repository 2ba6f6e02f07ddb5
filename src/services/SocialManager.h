#pragma once
#include "core/config/MultiPlatformInfo.h"
#include "core/lifecycle/Singleton.h"
#include "engine/assets/Asset.h"

namespace game {

/// A page outside the game.
class UrlConfig : public Asset {
  FIELDS(UrlConfig, Asset, _link)
 public:
  const std::string& Link() const { return _link.Value(); }
  void OpenLink() const { Open(Link()); }
  /// In the player's browser; an empty link does nothing.
  static void Open(const std::string& link);

 private:
  MultiPlatformStringInfo _link;
};

enum class SocialUrlType : int32_t { None = 0, Facebook = 1, Instagram = 2, Twitter = 3 };
ENUM(SocialUrlType, None, Facebook, Instagram, Twitter)

struct SocialUrlElement {
  VALUE(SocialUrlElement, _urlType, UrlConfig)
  SocialUrlType _urlType = SocialUrlType::None;
  Ref<game::UrlConfig> UrlConfig;
};

class SocialConfig : public Asset {
  FIELDS(SocialConfig, Asset, SocialUrls)
 public:
  std::vector<SocialUrlElement> SocialUrls;
  /// The first one of the type; none when there is none.
  UrlConfig* GetUrl(SocialUrlType type) const;
};

/// Opens the game's pages in social networks.
class SocialManager : public Singleton<SocialManager> {
 public:
  void Initialize() override;
  void OpenUrl(SocialUrlType type) const;

 private:
  Ref<SocialConfig> _config;
};

}  // namespace game
