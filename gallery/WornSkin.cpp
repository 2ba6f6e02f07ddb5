#include "skins/kinds/CharacterSkins.h"
#include "skins/visuals/CharacterSkinControllerBase.h"

namespace gallery {
namespace {

using namespace game;

/// Dresses the figure that it is on.
class WornSkin : public Component {
  FIELDS(WornSkin, Component, _skin)
 public:
  void OnCreated() override {
    for (auto* controller : Owner().GetAll<CharacterSkinControllerBase>())
      controller->SetSkin(*_skin->SkinInfo(), true);
  }

 private:
  Ref<CharacterSkinReward> _skin;
};
REGISTER(WornSkin)

}  // namespace
}  // namespace gallery
