#pragma once
#include "levels/model/CommonLevelExt.h"

namespace game {

class CommonInputReader;

/// The first touch on the level starts it.
class StartLevelExt : public CommonLevelExt {
  FIELDS(StartLevelExt, CommonLevelExt, _inputReader)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void OnPointerDown(const glm::vec2&);

  Ref<CommonInputReader> _inputReader;
};

}  // namespace game
