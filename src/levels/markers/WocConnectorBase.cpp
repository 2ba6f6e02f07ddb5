#include "levels/markers/WocConnectorBase.h"

namespace game {

REGISTER(WocConnectorBase)

void WocConnectorBase::AddTarget(IWocTarget& target) {
  _currentTargets.emplace_back(&target);
  OnTargetAdded(target);
}

void WocConnectorBase::RemoveTarget(IWocTarget& target) {
  if (const auto found = std::find(_currentTargets.begin(), _currentTargets.end(), &target);
      found != _currentTargets.end())
    _currentTargets.erase(found);
  OnTargetRemoved(target);
}

}  // namespace game
