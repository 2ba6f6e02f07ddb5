#pragma once
#include "levels/model/CommonLevelExt.h"

namespace engine {
class MeshRenderer;
}

namespace game {

/// Coins and keys would lie across the menu, behind which a level of the story waits: they appear with the fight, one
/// after the other.
class PickupsLevelExt : public CommonLevelExt {
  FIELDS(PickupsLevelExt, CommonLevelExt)
 public:
  void StartLevel() override { Show(); }

 protected:
  void InitializeImpl() override;

 private:
  Task<> Show();

  std::vector<Ref<MeshRenderer>> _hidden;
};

}  // namespace game
