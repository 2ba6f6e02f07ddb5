#pragma once
#include "core/time/DateTime.h"
#include "core/utils/EnumUtils.h"
#include "services/adverts/AdvertisementConfig.h"

namespace game {

/// Takes the time that one kind of advert lasts out of the game's offset clock.
class TimeOffsetAdExt {
 public:
  TimeOffsetAdExt(AdvertisementExtendType active, AdvertisementExtendType currentType)
      : _isActive(EnumUtils::ContainsFlag(active, currentType)) {}
  void StartShow();
  void FinishShow();

 private:
  bool _isActive;
  std::optional<DateTime> _startDate;  // while one is shown
};

}  // namespace game
