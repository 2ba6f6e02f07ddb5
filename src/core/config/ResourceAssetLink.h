#pragma once
#include "core/config/AssetLinkBase.h"

namespace game {

/// A link to an asset of the game. Assets write it as the path: `"Popup": "screens/LightTutorialPopup"`.
class ResourceAssetLink : public AssetLinkBase {
 public:
  ResourceAssetLink() = default;
  explicit ResourceAssetLink(std::string guid) : AssetGuid(std::move(guid)) {}

  /// The asset's id in the map of `GuidUtils`.
  std::string AssetGuid;

  bool IsEmpty() const override { return AssetGuid.empty(); }
  std::string FullPath() const;
  std::string Name() const;
  /// What the engine loads it by; empty for an asset outside the resource folders.
  std::string ResourcePath() const;
  bool IsResource() const { return !ResourcePath().empty(); }

  static bool Parse(std::string_view text, ResourceAssetLink& link);
  std::string ToText() const { return ResourcePath(); }

 protected:
  Object* LoadAsset() override;
  void LoadAssetAsync(int loadId) override;

 private:
  Task<> LoadInNextFrame(int loadId);
};

}  // namespace game
