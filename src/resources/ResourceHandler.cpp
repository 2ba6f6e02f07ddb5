#include "resources/ResourceHandler.h"

#include "core/scene/components/Lifetimes.h"

namespace game {

SceneObject& ResourceHandlerCreator::HandlersRoot() {
  static Ref<SceneObject> root;
  if (!root) {
    root = &Scenes::Active().Add("ResourceHandlers");
    root->Add<KeepAliveObject>();
  }
  return *root;
}

}  // namespace game
