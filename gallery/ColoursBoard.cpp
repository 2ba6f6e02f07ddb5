#include "engine/objects/Method.h"
#include "feedback/ColorAppliers.h"
#include "feedback/EffectParts.h"
#include "feedback/EffectSpawner.h"
#include "ui/switchables/ResetableElements.h"

namespace gallery {
namespace {

using namespace game;

/// Gives one colour to many things, and puts back what has a stored look.
class ColoursBoard : public Component {
  FIELDS(ColoursBoard, Component, _appliers, _resets, _spawner, _anywhere, _place)
 public:
  void OnFirstFrame() override { ColorApplierUtils::Initialize(_appliers); }
  void OnDestroyed() override { ColorApplierUtils::Dispose(_appliers); }

  void Paint(const std::string& name) {
    Color color;
    if (Color::Parse(name, color)) ColorApplierUtils::ApplyColor(_appliers, color);
  }
  void PutBack() {
    for (const auto& element : _resets) element->Reset();
  }
  void Burst() { _spawner->Spawn(); }
  /// By an asset, which has no place of its own.
  void BurstAnywhere() {
    _turn = _turn % 3 + 1;
    _anywhere->Spawn(_place->PointToWorld({0.8f * float(_turn - 2), 0.2f, 0}));
  }
  void Celebrate() { CompleteParticles::Instance()->SetActiveParticles(_isCelebrating = !_isCelebrating); }

 private:
  ColorApplierUtils::List _appliers;
  std::vector<std::unique_ptr<ResetableElementBase>> _resets;
  Ref<EffectSpawner> _spawner;
  Ref<EffectSpawnerAsset> _anywhere;
  Ref<Transform> _place;
  int _turn = 0;
  bool _isCelebrating = false;
};
REGISTER(ColoursBoard)
METHOD(ColoursBoard, Paint)
METHOD(ColoursBoard, PutBack)
METHOD(ColoursBoard, Burst)
METHOD(ColoursBoard, BurstAnywhere)
METHOD(ColoursBoard, Celebrate)

}  // namespace
}  // namespace gallery
