#pragma once
#include "levels/markers/WocTypes.h"

namespace game {

/// Holds the objects of a level over which one kind of marks is to stand, and tells of changes.
class WocConnectorBase : public Component {
  FIELDS(WocConnectorBase, Component, _type)
 public:
  Event<IWocTarget&> OnTargetAdded;
  Event<IWocTarget&> OnTargetRemoved;

  const std::string& Type() const { return _type; }
  const std::vector<Ref<IWocTarget>>& CurrentTargets() const { return _currentTargets; }

  virtual void AddTarget(IWocTarget& target);
  virtual void RemoveTarget(IWocTarget& target);
  virtual void Initialize() {}
  virtual void Dispose() {}

 private:
  std::string _type = WocTypes::Default;
  std::vector<Ref<IWocTarget>> _currentTargets;
};

/// For targets of one class only.
template <class T>
class WocConnector : public WocConnectorBase {
 public:
  void AddTarget(IWocTarget& target) override {
    if (!dynamic_cast<T*>(&target)) throw std::invalid_argument("this connector is for other objects");
    WocConnectorBase::AddTarget(target);
  }
};

}  // namespace game
