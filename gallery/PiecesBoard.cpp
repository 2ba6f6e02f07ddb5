#include "core/pools/PoolUtils.h"
#include "engine/objects/Method.h"
#include "ui/chain/ScreenControlElementBase.h"
#include "ui/progress/PingPongUiElement.h"
#include "ui/texts/AnimatedNumberInfoUiElement.h"

namespace gallery {
namespace {

using namespace game;

/// Stops a sweeping marker, and lets a number tell how far it was.
class PiecesBoard : public Component {
  FIELDS(PiecesBoard, Component, _marker, _number, _numberRoot, _chain)
 public:
  void OnFirstFrame() override {
    _marker->StartMoving();
    ShowChain();
  }
  void Stop() {
    if (!std::exchange(_isMoving, !_isMoving)) return _marker->StartMoving();
    _marker->StopMoving();
    AnimatedNumberInfoUiElement& number = PoolUtils::GetFromPool(*_number, _numberRoot);
    number.SetupForTransform(_numberRoot->GetTransform());
    number.Initialize(fmt::format("{:.0f}%", _marker->Progress() * 100), Color(1, 0.9f, 0.4f));
  }
  void ShowChain() {
    for (const auto& element : _chain) element->Hide();
    for (const auto& element : _chain) element->TryShow();
  }

 private:
  Ref<PingPongUiElement> _marker;
  Ref<AnimatedNumberInfoUiElement> _number;
  Ref<SceneObject> _numberRoot;
  std::vector<Ref<ScreenControlElementBase>> _chain;
  bool _isMoving = true;
};
REGISTER(PiecesBoard)
METHOD(PiecesBoard, Stop)
METHOD(PiecesBoard, ShowChain)

}  // namespace
}  // namespace gallery
