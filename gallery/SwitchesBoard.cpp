#include "core/scene/culling/CustomCullingGroup.h"
#include "engine/physics/Body.h"
#include "ui/switchables/SwitchableUiImage.h"

namespace gallery {
namespace {

using namespace game;

/// Changes between its two looks at each click.
class TwoLooks : public Component {
  FIELDS(TwoLooks, Component, _button)
 public:
  void OnCreated() override {
    _button->Initialize({this, [this] { _isOn = !_isOn; }}, {this, [this] { return _isOn; }});
    _button->Refresh();
  }

 private:
  Ref<SwitchableUiButton> _button;
  bool _isOn = true;
};
REGISTER(TwoLooks)

/// Comes back to where it was when it has fallen too deep.
class ComesBack : public Component {
  FIELDS(ComesBack, Component, _depth)
 public:
  void OnFirstFrame() override { _start = GetTransform().LocalPosition(); }
  void OnFrame() override {
    if (GetTransform().LocalPosition().y > _start.y - _depth) return;
    GetTransform().SetLocalPosition(_start);
    Owner().Get<Body>()->Stop();
  }

 private:
  float _depth = 2;
  glm::vec3 _start{0};
};
REGISTER(ComesBack)

/// Draws only those that are near to a visitor.
class NearOnly : public Component {
  FIELDS(NearOnly, Component, _group, _visitor)
 public:
  void OnFirstFrame() override {
    _group->Initialize(*_visitor);
    for (CullingEntity* entity : Owner().GetAllInTree<CullingEntity>())
      _group->AddData({.Transform = &entity->GetTransform(), .Entity = entity, .IsDynamic = true, .Radius = 0});
  }

 private:
  Ref<DynamicCustomCullingGroup> _group;
  Ref<Transform> _visitor;
};
REGISTER(NearOnly)

}  // namespace
}  // namespace gallery
