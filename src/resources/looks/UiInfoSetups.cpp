/*
 * Runs look setups, either as an ordered list of steps or through a shared asset.
 */
#include "resources/looks/UiInfoSetups.h"

namespace game {

REGISTER(UiInfoSetups)
REGISTER(ComplexUiInfoSetups)
REGISTER(UiInfoAsset)
REGISTER(UiInfoAssetSetups)

void ComplexUiInfoSetups::Setup(IUiInfo& info, const std::string& tag) const {
  for (const auto& step : _impls) step->Setup(info, tag);
}

void UiInfoAssetSetups::Setup(IUiInfo& info, const std::string& tag) const {
  // A missing asset or one without steps leaves the look unchanged.
  if (_scriptable && _scriptable->Info()) _scriptable->Info()->Setup(info, tag);
}

}  // namespace game
