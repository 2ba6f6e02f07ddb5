#include "engine/animation/Animator.h"
#include "engine/render/MeshRenderer.h"
#include "skins/SkinsResourcesConfig.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"
#include "skins/visuals/CharacterSkinControllerBase.h"

namespace gallery {
namespace {

using namespace game;

/// Everything that the player can collect, in the order of the shops, and some of it as mere shapes: those must be told
/// apart without any colour.
class WardrobeBoard : public Component {
  FIELDS(WardrobeBoard, Component, _figure, _rack, _characters, _weapons, _shapes, _shade)
 public:
  void OnFirstFrame() override {
    for (size_t i = 0; i < _characters->AvailableSkins.size(); ++i)
      if (const auto* skin = dynamic_cast<const CharacterSkinReward*>(_characters->AvailableSkins[i].Get()))
        Stand(*skin, Place(i, 6, 1.72f, 6.3f, 2.6f));
    for (size_t i = 0; i < _weapons->AvailableSkins.size(); ++i)
      if (const auto* skin = dynamic_cast<const WeaponSkinReward*>(_weapons->AvailableSkins[i].Get()))
        Hang(*skin, Place(i, 7, 1.45f, -1.3f, 1.9f));
    for (size_t i = 0; i < _shapes.size(); ++i)
      for (Renderer* renderer : Stand(*_shapes[i], Place(i, 6, 1.72f, -7.2f, 0)).GetAllInTree<Renderer>(true))
        renderer->SetMaterials(std::vector<Ref<Material>>(renderer->MaterialCount(), _shade));
  }

 private:
  /// The camera looks back: what comes first stands on the right side of the world.
  static glm::vec3 Place(size_t index, size_t inRow, float width, float top, float height) {
    const float column = float(index % inRow) - float(inRow - 1) / 2;
    return {-column * width, top - float(index / inRow) * height, 0};
  }

  SceneObject& Stand(const CharacterSkinReward& skin, const glm::vec3& place) {
    SceneObject& figure = Instantiate(*_figure, &Owner());
    figure.GetTransform().SetLocalPosition(place);
    for (auto* look : figure.GetAll<CharacterSkinControllerBase>()) look->SetSkin(*skin.SkinInfo(), true);
    return figure;
  }

  void Hang(const WeaponSkinReward& skin, const glm::vec3& place) {
    SceneObject& rack = Instantiate(*_rack, &Owner());
    rack.GetTransform().SetLocalPosition(place);
    rack.Get<CharacterSkinControllerBase>()->SetSkin(*skin.SkinInfo(), true);
  }

  Ref<SceneObject> _figure, _rack;
  Ref<SkinsResourcesConfig> _characters;
  Ref<SkinsResourcesConfig> _weapons;
  std::vector<Ref<CharacterSkinReward>> _shapes;
  Ref<Material> _shade;
};
REGISTER(WardrobeBoard)

}  // namespace
}  // namespace gallery
