/*
 * Folds the flags in stored order into one result, noting the first key that leaves it false.
 */
#include "core/values/BoolValuesList.h"

namespace game {

void BoolValuesList::ApplyChanged() {
  _lastResult = _default;
  if (Values().empty()) return;
  _failKey.clear();
  for (size_t i = 0; i < Values().size(); ++i) {
    _lastResult = MergeValues(_lastResult, Values()[i]);
    if (!_lastResult && _failKey.empty()) _failKey = GetKeyByIndex(int(i));
  }
}

}  // namespace game
