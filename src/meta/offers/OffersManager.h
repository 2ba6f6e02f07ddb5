#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"
#include "core/save/Saved.h"
#include "meta/offers/OfferConfig.h"

namespace game {

class OffersManagerSaveData : public CorvanelSaveData {
  FIELDS(OffersManagerSaveData, CorvanelSaveData, LasOfferDate)
 public:
  SafeDictionary<OfferType, DateTime> LasOfferDate;  // when each last came by itself; saved under this name
  void SaveMigrate() override;
  bool ChangesByItself() const override { return true; }
};

class OffersManager : public Singleton<OffersManager> {
 public:
  OffersManagerSaveData& SaveData() const { return *_saveData; }
  /// The most important one whose time has come; none when there is none.
  OfferConfig* AvailableOffer() const;
  void ShowOffer(OfferConfig& offer, bool shouldRememberOpenDate);
  void TryShowAnyOffer();

  void Initialize() override;

 private:
  Ref<OffersManagerConfig> _config;
  Saved<OffersManagerSaveData> _saveData;
};

}  // namespace game
