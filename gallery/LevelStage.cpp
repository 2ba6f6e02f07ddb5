#include "core/config/GameContainer.h"
#include "core/save/CorvanelSave.h"
#include "levels/model/CommonLevel.h"

namespace gallery {
namespace {

using namespace game;

/// Plays one level, without menu and screens.
class LevelStage : public Component {
  FIELDS(LevelStage, Component, _level)
 public:
  void OnFirstFrame() override { Begin(); }

 private:
  Task<> Begin() {
    co_await CorvanelSave::Instance().LoadingAwait();
    CommonLevel& level = *Instantiate(*_level).Get<CommonLevel>();
    GameContainer::Instance().SetDefaultSpawnObjectsRoot(level.SpawnObjectsRoot());
    level.Create();
    level.FinishSetup();
    level.Initialize();
    level.StartLevel();
  }

  Ref<SceneObject> _level;
};
REGISTER(LevelStage)

}  // namespace
}  // namespace gallery
