#include "core/time/DelayManager.h"
#include "engine/objects/Method.h"
#include "screens/ScreensManager.h"
#include "ui/texts/TextUniversal.h"

namespace gallery {
namespace {

using namespace game;

/// Says more or less, so that what holds the words has to follow. What measures the screen waits for whoever knows it.
class SizesBoard : public Component {
  FIELDS(SizesBoard, Component, _content, _texts, _sayings)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance();
    DelayManager::Instance().ExecuteInOneFrame({this, &SizesBoard::Begin});
  }
  void Say() {
    for (const auto& text : _texts) text->SetPlainText(_sayings[_next]);
    _next = (_next + 1) % _sayings.size();
  }

 private:
  void Begin() {
    _content->SetActive(true);
    Say();
  }

  Ref<SceneObject> _content;
  std::vector<Ref<TextUniversal>> _texts;
  std::vector<std::string> _sayings;
  size_t _next = 0;
};
REGISTER(SizesBoard)
METHOD(SizesBoard, Say)

}  // namespace
}  // namespace gallery
