#include "engine/render/MeshRenderer.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"
#include "skins/visuals/CharacterSkinControllerBase.h"

namespace gallery {
namespace {

using namespace game;

constexpr int kInRow = 5;
constexpr float kWidth = 1.8f, kHeight = 2.6f;  // of one place; tools/portraits.sh cuts by them

/// Skins one beside the other, for their pictures. Whatever its size is, each fills its place.
class PortraitSheet : public Component {
  FIELDS(PortraitSheet, Component, _figure, _skins)
 public:
  void OnCreated() override {
    for (size_t i = 0; i < _skins.size(); ++i) {
      const glm::vec3 place =
          GetTransform().Position() - glm::vec3(float(i % kInRow) * kWidth, float(i / kInRow) * kHeight, 0);
      if (const auto* character = dynamic_cast<const CharacterSkinReward*>(_skins[i].Get()))
        PutFigure(*character, place);
      else if (const auto* weapon = dynamic_cast<const WeaponSkinReward*>(_skins[i].Get()))
        PutWeapon(*weapon->TypedSkinInfo().WeaponTemplate, place + glm::vec3(0, kHeight / 2 - 0.1f, 0));
    }
  }

 private:
  void PutFigure(const CharacterSkinReward& skin, const glm::vec3& feet) {
    SceneObject& figure = Instantiate(*_figure, feet, FromAngles({0, -22, 0}), &Owner());
    for (auto* controller : figure.GetAll<CharacterSkinControllerBase>()) controller->SetSkin(*skin.SkinInfo(), true);
    Bounds size = Bounds::Nothing();
    for (const Renderer* renderer : figure.GetAllInTree<Renderer>())
      if (renderer->IsEnabled()) size.Add(renderer->WorldBounds());
    // The chin stays where it is: the heads are cut out from there up.
    constexpr float kChin = 1.28f;
    const float scale = std::min(1.f, (kHeight - 0.1f - kChin) / (size.max.y - feet.y - kChin));
    figure.GetTransform().SetLocalScale(glm::vec3(scale));
    figure.GetTransform().SetPosition(feet + glm::vec3(0, kChin * (1 - scale), 0));
  }

  void PutWeapon(const SceneObject& weapon, const glm::vec3& middle) {
    const auto& original = *weapon.Get<MeshRenderer>();
    SceneObject& shown = Owner().AddChild(SceneObject::Make(weapon.Name()));
    auto& renderer = shown.Add<MeshRenderer>();
    renderer.SetMesh(original.GetMesh());
    renderer.SetMaterials(original.Materials());
    Transform& transform = shown.GetTransform();
    transform.SetRotation(FromAngles({0, 165, -30}));
    const glm::vec3 size = renderer.WorldBounds().Size();
    transform.SetLocalScale(glm::vec3(std::min((kWidth - 0.2f) / size.x, (kHeight - 0.4f) / size.y)));
    transform.SetPosition(transform.Position() + middle - renderer.WorldBounds().Center());
  }

  Ref<SceneObject> _figure;
  std::vector<Ref<SkinRewardSO>> _skins;
};
REGISTER(PortraitSheet)

}  // namespace
}  // namespace gallery
