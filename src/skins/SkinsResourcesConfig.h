#pragma once
#include "core/lifecycle/HostExt.h"
#include "engine/assets/Asset.h"
#include "resources/rewards/RewardSO.h"
#include "skins/ISkinHandler.h"

namespace game {

/// Gives one handler of skins a behaviour of its own.
class SkinHandlerExt : public HostExt<ISkinHandler> {
 protected:
  ISkinHandler& Handler() const { return *Host(); }
};

/// A further rule for all skins of one kind.
class SkinHandlerConfigExt : public Object {
  FIELDS(SkinHandlerConfigExt, Object)
 public:
  /// Appends what is wrong, a line each.
  void Validate(const SkinsResourcesConfig& config, std::string& errors) const { ValidateImpl(config, errors); }

 protected:
  virtual void ValidateImpl(const SkinsResourcesConfig&, std::string&) const {}
};
struct ICreateHandlerExt {
  virtual ~ICreateHandlerExt() = default;
  virtual std::unique_ptr<SkinHandlerExt> CreateExt() const = 0;
};

/// All skins of one kind.
class SkinsResourcesConfig : public Asset {
  FIELDS(SkinsResourcesConfig, Asset, DefaultSkins, AvailableSkins, MarketingName, ConfigExts)
 public:
  static const ResourceChangeInfo DebugSkinChangeInfo;

  std::vector<Ref<RewardSO>> DefaultSkins;    // every player has them; the first is worn by a new one
  std::vector<Ref<RewardSO>> AvailableSkins;  // in the order in which they are shown
  std::string MarketingName;
  std::vector<std::unique_ptr<SkinHandlerConfigExt>> ConfigExts;

  /// Those that the player lacks.
  void UnlockAll() const;
  /// One more of each.
  void AddAll() const;
  /// Empty when all is right.
  std::string ValidateSkinsListWithResult() const;
  void ValidateSkinsList() const;

  template <class T>
  T* GetConfigExt() const {
    return ListUtills::GetTElement<T>(ConfigExts);
  }
};

}  // namespace game
