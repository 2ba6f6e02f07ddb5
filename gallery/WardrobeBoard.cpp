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
    const auto& figures = _characters->AvailableSkins;
    const auto& weapons = _weapons->AvailableSkins;
    constexpr float kTop = 7.7f, kFigure = 2.6f, kWeapon = 1.8f;
    const float weaponsTop = kTop - kFigure * Rows(figures.size()) + 1.4f;
    const float shapesTop = weaponsTop - kWeapon * Rows(weapons.size()) - 1.5f;
    for (size_t i = 0; i < figures.size(); ++i)
      if (const auto* skin = dynamic_cast<const CharacterSkinReward*>(figures[i].Get()))
        Stand(*skin, Place(i, kTop, kFigure));
    for (size_t i = 0; i < weapons.size(); ++i)
      if (const auto* skin = dynamic_cast<const WeaponSkinReward*>(weapons[i].Get()))
        Hang(*skin, Place(i, weaponsTop, kWeapon));
    for (size_t i = 0; i < _shapes.size(); ++i)
      for (Renderer* renderer : Stand(*_shapes[i], Place(i, shapesTop, 0)).GetAllInTree<Renderer>(true))
        renderer->SetMaterials(std::vector<Ref<Material>>(renderer->MaterialCount(), _shade));
  }

 private:
  static constexpr size_t kInRow = 7;

  /// The camera looks back: what comes first stands on the right side of the world.
  static glm::vec3 Place(size_t index, float top, float height) {
    const float column = float(index % kInRow) - float(kInRow - 1) / 2;
    return {-column * 1.7f, top - float(index / kInRow) * height, 0};
  }
  static float Rows(size_t count) { return float((count + kInRow - 1) / kInRow); }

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
