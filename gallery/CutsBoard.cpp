#include "characters/slicing/CharacterLocalSlicer.h"

namespace gallery {
namespace {

using namespace game;

/// Cuts one copy after another, and each piece once more.
class CutsShow : public Component {
  FIELDS(CutsShow, Component, _template, _normal, _height)
 public:
  void OnFirstFrame() override { Show(); }

 private:
  Task<> Show() {
    while (true) {
      Instantiate(*_template, &Owner()).GetTransform().SetLocalPosition(glm::vec3(0));
      co_await Seconds(1);
      CutAll(_normal, _height);
      co_await Seconds(1.2);
      CutAll({_normal.y, -_normal.x, 0}, 0.1f);
      co_await Seconds(2);
      for (SceneObject* child : Owner().Children()) Destroy(*child);
    }
  }
  void CutAll(const glm::vec3& normal, float height) {
    for (auto* slicer : Owner().GetAllInTree<CharacterLocalSlicer>()) {
      const bool isWhole = !slicer->IsDead();
      const glm::vec3 from = isWhole ? GetTransform().Position() : CenterOf(slicer->Owner());
      slicer->SliceForce = isWhole ? 4.f : 0;
      slicer->SliceDirection = {-1, 0.6f, 0};
      slicer->Slice(Plane::Through(from + glm::vec3(0, height, 0), normal));
    }
  }
  static glm::vec3 CenterOf(const SceneObject& piece) {
    Bounds bounds = Bounds::Nothing();
    for (const Renderer* renderer : piece.GetAllInTree<Renderer>())
      if (renderer->IsEnabled()) bounds.Add(renderer->WorldBounds());
    return bounds.Center();
  }

  Ref<SceneObject> _template;
  glm::vec3 _normal{0, 1, 0};
  float _height = 1;  // of the first cut
};
REGISTER(CutsShow)

}  // namespace
}  // namespace gallery
