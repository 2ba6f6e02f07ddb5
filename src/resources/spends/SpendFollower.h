#pragma once
#include "resources/spends/SpendSettings.h"

namespace game {

/// Lets a button hear when it may be able to pay, or no longer. It makes nobody anew who has gone, as at the game's
/// end.
class SpendFollower {
 public:
  /// Of these settings from now on; none ends it.
  void Follow(SpendSettingsBase* settings, const Callback<>& refresh = {}) {
    if (_implementation) _implementation->OnSpendImplRefresh().Remove(_refresh);
    _implementation = settings ? &settings->Implementation() : nullptr;
    _refresh = refresh;
    if (_implementation) _implementation->OnSpendImplRefresh().Add(_refresh);
  }
  /// How analytics call what is paid with.
  std::string PurchaseType() const { return _implementation ? _implementation->AnalyticsPurchaseType() : ""; }

 private:
  Ref<ISpendImplementation> _implementation;
  Callback<> _refresh;
};

}  // namespace game
