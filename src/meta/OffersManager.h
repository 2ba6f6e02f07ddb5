#pragma once
#include "core/config/AssetLink.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"
#include "engine/assets/Assets.h"

namespace game {

/// Something to be offered to the player in a popup of its own.
struct OfferInfo {
  VALUE(OfferInfo, Id, Order, Popup, HoursBetween)
  std::string Id;
  int32_t Order = 0;  // the highest one that can be shown is
  ResourceAssetLink Popup;
  float HoursBetween = 24;
};

class OffersConfig : public Asset {
  FIELDS(OffersConfig, Asset, Offers)
 public:
  std::vector<OfferInfo> Offers;
};

class OffersSaveData : public CorvanelSaveData {
  FIELDS(OffersSaveData, CorvanelSaveData, ShowDates)
 public:
  std::map<std::string, DateTime> ShowDates;
};

class OffersManager : public Singleton<OffersManager> {
 public:
  /// The most important one whose time has come, if any.
  void TryShowAnyOffer();

  void Initialize() override;

 private:
  bool CanShow(const OfferInfo& offer) const;

  Ref<OffersConfig> _config;
  Ref<OffersSaveData> _saveData;
};

}  // namespace game
