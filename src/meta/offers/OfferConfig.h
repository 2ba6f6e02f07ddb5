/*
 * Describes offers that open in a popup: what kind they are, how they rank, under which conditions
 * they come and how a closed popup is reported. OffersManagerConfig gathers them in one list.
 */
#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/time/DateTime.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

// Each value but None is a bit of its own, so several fit in one number: NoAds with StarterPack
// gives 5. A new one needs the next free power of two.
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
// Names the values a second time, so a new one belongs in both lists.
ENUM(OfferType, None, NoAds, Subscription, StarterPack, SpecialSkin1, SpecialSkin2, SpecialSkin3, SpecialSkin4,
     SpecialSkin5, SpecialPack1, SpecialPack2, SpecialPack3, SpecialPack4, SpecialPack5)

/// Something to be bought in a popup of its own, which comes by itself now and then.
class OfferConfig : public Asset {
  FIELDS(OfferConfig, Asset, _type, _order, _popup, _mainConditions, _minutesBetweenShow, _saveKey)
 public:
  /// The popup has gone.
  Event<> OnRefresh;

  OfferType Type() const { return _type; }
  float Order() const { return _order; }  // the highest comes first
  ResourceAssetLink& Popup() { return _popup; }
  const Conditions& MainConditions() const { return _mainConditions; }
  bool IsMainConditionsSuccess() const;
  /// By itself, now.
  bool CanShow() const;
  // Const, since the date is not kept in a field of this asset.
  void RememberShowDate(const DateTime& date) const;
  void InvokeRefresh() { OnRefresh(); }

 private:
  OfferType _type = OfferType::None;
  float _order = 0;
  ResourceAssetLink _popup;
  Conditions _mainConditions;
  double _minutesBetweenShow = 1;
  std::string _saveKey;
};

class OffersManagerConfig : public Asset {
  FIELDS(OffersManagerConfig, Asset, Offers)
 public:
  std::vector<Ref<OfferConfig>> Offers;
};

}  // namespace game
