#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Selectable.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

/// Shows one screen or popup after another, at each press of the right key, and prints which of the last one's buttons
/// a thumb can hardly hit. `tools/screens.sh` makes sheets with it.
class SheetBoard : public Component {
  FIELDS(SheetBoard, Component, _canvas, _left)
 public:
  void OnFirstFrame() override {
    for (const std::string& path : Assets::List("screens"))
      if (std::find(_left.begin(), _left.end(), path.substr(8)) == _left.end()) _all.push_back(path);
    Begin();
  }

  void OnFrame() override {
    if (!Input::IsKeyDown(Key::Right)) return;
    if (_shown > 0) PrintFaults(_all[_shown - 1].substr(8));
    Clear();
    if (_shown < _all.size()) Show(_all[_shown++]);
  }

 private:
  Task<> Begin() {
    co_await CorvanelSave::Instance().LoadingAwait();
    GameStateManager::Instance().SetState(GameState::Menu);  // what stands behind most of them
  }

  void Clear() {
    ScreensManager& screens = ScreensManager::Instance();
    screens.CloseAllPopupsForce(ScreenBaseHideInfo::Force());
    screens.HideCurrentScreen({}, ScreenBaseHideInfo::Force());
    if (_plain) DestroyNow(*_plain);
  }

  void Show(const std::string& path) {
    const SceneObject& original = Assets::Load<SceneObject>(path);
    try {
      if (auto* screen = original.Get<ScreenBase>()) return void(ScreensManager::Instance().ShowScreen(screen));
      if (auto* popup = original.Get<PopupBase>()) return void(ScreensManager::Instance().ShowPopup(popup));
    } catch (const std::exception& error) {
      fmt::print("{}: cannot be shown by itself: {}\n", path.substr(8), error.what());
    }
    _plain = &Instantiate(original, &_canvas->Owner());
  }

  // ---- Touch areas

  struct Area {
    const SceneObject* button;
    Rect rect;  // in dp
  };

  static float PixelsPerDp() {
    const glm::vec2 size(Screen::Size());
    return std::min(size.x / 360, size.y / 640);
  }

  static std::vector<Area> TouchAreas() {
    std::vector<Area> areas;
    for (const Selectable* one : Scenes::FindAll<Selectable>()) {
      if (!one->IsInteractable() || !one->IsWithinReach()) continue;
      glm::vec2 min(INFINITY), max(-INFINITY);
      one->Owner().VisitTree([&](const SceneObject& object) {
        if (&object != &one->Owner() && object.Get<Selectable>()) return false;
        object.EachRunning<Graphic>([&](const Graphic& graphic) {
          if (!graphic.IsRaycastTarget()) return;
          const Canvas& canvas = *Canvas::Of(object);
          const Rect local = graphic.Rectangle().LocalRect();
          for (const glm::vec2& corner : {local.Min() + graphic.RaycastPadding().Low(),
                                          local.Max() - graphic.RaycastPadding().High()}) {
            const glm::vec2 point = canvas.WorldToScreen(object.GetTransform().PointToWorld({corner, 0}));
            min = glm::min(min, point / PixelsPerDp());
            max = glm::max(max, point / PixelsPerDp());
          }
        });
        return true;
      });
      if (min.x < max.x) areas.push_back({&one->Owner(), Rect::Between(min, max)});
    }
    return areas;
  }

  static void PrintFaults(const std::string& name) {
    constexpr float kLeast = 44, kOverlap = 2;
    const std::vector<Area> areas = TouchAreas();
    for (size_t i = 0; i < areas.size(); ++i) {
      const Area& one = areas[i];
      const glm::vec2 size = one.rect.Max() - one.rect.Min();
      if (std::min(size.x, size.y) < kLeast - 0.5f)
        fmt::print("{}: {} can be touched on {:.0f} x {:.0f} dp only\n", name, one.button->Name(), size.x, size.y);
      for (size_t k = i + 1; k < areas.size(); ++k) {
        const Area& other = areas[k];
        if (one.button->IsBelow(*other.button) || other.button->IsBelow(*one.button)) continue;
        const glm::vec2 common =
            glm::min(one.rect.Max(), other.rect.Max()) - glm::max(one.rect.Min(), other.rect.Min());
        if (std::min(common.x, common.y) > kOverlap)
          fmt::print("{}: {} and {} overlap by {:.0f} x {:.0f} dp\n", name, one.button->Name(), other.button->Name(),
                     common.x, common.y);
      }
    }
  }

  Ref<Canvas> _canvas;             // for templates that have no class yet
  std::vector<std::string> _left;  // that show nothing by themselves

  std::vector<std::string> _all;
  size_t _shown = 0;
  Ref<SceneObject> _plain;
};
REGISTER(SheetBoard)

}  // namespace
}  // namespace gallery
