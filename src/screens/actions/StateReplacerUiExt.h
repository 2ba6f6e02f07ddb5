#pragma once
#include "screens/actions/MultiButtonStateComponent.h"

namespace game {

/// Puts one state in the place of others while derived classes say so.
class StateReplacerUiExt : public MultiStateUiExt {
  FIELDS(StateReplacerUiExt, MultiStateUiExt, _sourceStates, _replaceState)
 public:
  virtual bool IsReplacerActive() const = 0;

 protected:
  void InitializeImpl() override;

 private:
  void RefreshReplacer();

  std::vector<Ref<MultiButtonStateComponent>> _sourceStates;
  Ref<MultiButtonStateComponent> _replaceState;
};

}  // namespace game
