#include "engine/maths/Path.h"
#include "engine/objects/Transform.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/tween/Tween.h"

namespace gallery {
namespace {

using namespace engine;

/// Draws every ease as a dot that runs evenly to the side and, by the ease, upwards. Rows are the families from sine to
/// flash, columns in, out and both. The last row shows a punch, a shake and a path.
class TweenBoard : public Component {
  FIELDS(TweenBoard, Component, _dot, _colors, _cell, _seconds)
 public:
  void OnFirstFrame() override {
    constexpr int rows = 12;
    for (int row = 0; row < rows; ++row)
      for (int column = 0; column < 3; ++column) {
        // +X is at the left.
        const glm::vec3 corner((1.375f - float(column)) * _cell.x, (rows / 2.f - 0.8f - float(row)) * _cell.y, 0);
        SceneObject& dot = Instantiate(*_dot, corner, {1, 0, 0, 0}, &Owner());
        const Color color = _colors(float(row) / (rows - 1));
        dot.Get<SpriteRenderer>()->SetColor(color);
        dot.Get<TrailRenderer>()->SetColors(Gradient({{0, color}, {1, color.WithAlpha(0.2f)}}));
        const Tween move = row < 10    ? RunBy(Ease(int(Ease::InSine) + 3 * row + column), dot)
                           : row == 10 ? RunBy(Ease(int(Ease::InFlash) + column), dot)
                                       : Special(column, dot);
        Sequence(&dot).Append(move).Wait(0.5).Call({dot.Get<TrailRenderer>(), &TrailRenderer::Clear}).Loops(-1);
      }
  }

 private:
  glm::vec3 Size() const { return {-_cell.x * 0.75f, _cell.y * 0.62f, 0}; }

  Tween RunBy(Ease ease, SceneObject& dot) {
    Transform& transform = dot.GetTransform();
    const auto run = [&](AxisConstraint axis) {
      return Tween::MoveLocal(transform, Size(), _seconds).Relative().Only(axis);
    };
    return Sequence(&dot).Append(run(AxisConstraint::X).Ease(Ease::Linear)).Join(run(AxisConstraint::Y).Ease(ease));
  }

  Tween Special(int which, SceneObject& dot) {
    Transform* transform = &dot.GetTransform();
    const glm::vec3 start = transform->LocalPosition(), size = Size();
    transform->SetLocalPosition(start + size / 2.f);
    const auto get = &Transform::LocalPosition;
    const auto set = &Transform::SetLocalPosition;
    if (which == 0) return Tween::Punch(transform, get, set, {-size.x / 2, size.y / 2, 0}, _seconds, 5);
    if (which == 1) return Tween::Shake(transform, get, set, {size.x / 3, size.y / 2, 0}, _seconds, 12);
    const auto at = [&](float x, float y) { return start + size * glm::vec3(x, y, 0); };
    const Path path({at(0, 0), at(0.2f, 1), at(0.5f, 0), at(0.8f, 1), at(1, 0)}, Path::Kind::Curved);
    return Tween::Along(transform, path, _seconds, set).Ease(Ease::InOutSine);
  }

  Ref<SceneObject> _dot;
  Gradient _colors;
  glm::vec2 _cell{1.8f, 0.8f};
  float _seconds = 1.6f;
};
REGISTER(TweenBoard)

}  // namespace
}  // namespace gallery
