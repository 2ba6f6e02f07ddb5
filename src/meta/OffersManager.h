#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/config/ResourceAssetLink.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"
#include "engine/assets/Asset.h"

namespace game {

enum class OfferType : int32_t {
  None = 0,
  NoAds = 1,
  Subscription = 2,
  StarterPack = 4,
  SpecialSkin1 = 8,
  SpecialSkin2 = 16,
  SpecialSkin3 = 32,
  SpecialSkin4 = 64,
  SpecialSkin5 = 128,
  SpecialPack1 = 256,
  SpecialPack2 = 512,
  SpecialPack3 = 1024,
  SpecialPack4 = 2048,
  SpecialPack5 = 4096,
};
ENUM(OfferType, None, NoAds, Subscription, StarterPack, SpecialSkin1, SpecialSkin2, SpecialSkin3, SpecialSkin4,
     SpecialSkin5, SpecialPack1, SpecialPack2, SpecialPack3, SpecialPack4, SpecialPack5)

/// Something to be offered to the player in a popup of its own.
struct OfferInfo {
  VALUE(OfferInfo, Type, Order, Popup, HoursBetween)
  OfferType Type = OfferType::None;
  int32_t Order = 0;  // the highest one that can be shown is
  ResourceAssetLink Popup;
  float HoursBetween = 24;
};

class OffersConfig : public Asset {
  FIELDS(OffersConfig, Asset, Offers)
 public:
  std::vector<OfferInfo> Offers;
};

class OffersManagerSaveData : public CorvanelSaveData {
  FIELDS(OffersManagerSaveData, CorvanelSaveData, LasOfferDate)
 public:
  SafeDictionary<OfferType, DateTime> LasOfferDate;  // when each was last shown; saved under this name
};

class OffersManager : public Singleton<OffersManager> {
 public:
  /// The most important one whose time has come, if any.
  void TryShowAnyOffer();

  void Initialize() override;

 private:
  bool CanShow(const OfferInfo& offer) const;

  Ref<OffersConfig> _config;
  Ref<OffersManagerSaveData> _saveData;
};

}  // namespace game
