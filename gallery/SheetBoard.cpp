#include "ScreenExamples.h"
#include "core/loading/BuildScenes.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/platform/Screen.h"
#include "engine/text/Localization.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/Text.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

/// Starts the game and shows one screen or popup after another, at each press of the right key. Of the last one it
/// prints the buttons that a thumb can hardly hit and the texts that are small, cut off or not translated.
/// `tools/screens.sh` makes sheets with it.
class SheetBoard : public Component {
  FIELDS(SheetBoard, Component, _canvas, _left)
 public:
  void OnFirstFrame() override {
    for (const std::string& path : Assets::List("screens"))
      if (std::find(_left.begin(), _left.end(), path.substr(8)) == _left.end()) _all.push_back(path);
    Scenes::Keep(Owner());
    Scenes::Load(BuildScenes::Path(BuildScenes::Loading));
  }

  void OnFrame() override {
    if (!Input::IsKeyDown(Key::Right)) return;
    if (_shown > 0) {
      PrintTouchFaults(_all[_shown - 1].substr(8));
      PrintTextFaults(_all[_shown - 1].substr(8));
    }
    Clear();
    if (_shown < _all.size()) Show(_all[_shown++]);
  }

 private:
  void Clear() {
    ScreensManager& screens = ScreensManager::Instance();
    screens.CloseAllPopupsForce(ScreenBaseHideInfo::Force());
    screens.HideCurrentScreen({}, ScreenBaseHideInfo::Force());
    if (_plain) DestroyNow(*_plain);
  }

  void Show(const std::string& path) {
    const SceneObject& original = Assets::Load<SceneObject>(path);
    try {
      if (auto* screen = original.Get<ScreenBase>())
        return void(ScreensManager::Instance().ShowScreen(screen, ExampleFor(*screen)));
      if (auto* popup = original.Get<PopupBase>())
        return void(ScreensManager::Instance().ShowPopup(popup, ExampleFor(*popup)));
    } catch (const std::exception& error) {
      fmt::print("{}: cannot be shown by itself: {}\n", path.substr(8), error.what());
    }
    _plain = &Instantiate(original, &_canvas->Owner());
  }

  // ---- Texts

  static bool IsForeign(std::string_view text) {
    for (const std::string_view name : {"KNOCK", "ABOUT", "English", "Deutsch"})
      if (text == name) return false;
    int letters = 0;
    for (const char letter : text)
      if ((letters = std::isalpha(static_cast<unsigned char>(letter)) ? letters + 1 : 0) == 3) return true;
    return false;
  }

  static void PrintTextFaults(const std::string& name) {
    constexpr float kLeast = 8;  // dp
    for (Text* text : Scenes::FindAll<Text>()) {
      const auto* visual = text->Owner().GetInParents<CanvasVisualBase>();
      const std::string shown = text->ShownText().value_or("");
      if (shown.empty() || !text->IsRunning() || (visual && !visual->IsActive())) continue;
      const float scale = Canvas::Of(text->Owner())->Root().ScaleFactor() / PixelsPerDp();
      const float size = text->ShownSize(), room = text->Rectangle().LocalRect().Size().x;
      const float width = text->PreferredWidth() * size / text->Size();
      if (size * scale < kLeast) fmt::print("{}: \"{}\" is only {:.1f} dp high\n", name, shown, size * scale);
      if (!text->Wraps() && width > room + 4)
        fmt::print("{}: \"{}\" needs {:.0f} of {:.0f}\n", name, shown, width, room);
      if (Localization::IsRightToLeft() && IsForeign(shown)) fmt::print("{}: \"{}\" is not translated\n", name, shown);
    }
  }

  // ---- Touch areas

  struct Area {
    const SceneObject* button;
    glm::vec2 size;      // in dp, also where a list hides a part of it
    glm::vec2 min, max;  // where it can be hit now
  };

  static float PixelsPerDp() {
    const glm::vec2 size(Screen::Size());
    return std::min(size.x / 360, size.y / 640);
  }

  static Rect Placed(const SceneObject& object, const Insets& padding) {
    const Rect local = RectOf(object)->LocalRect();
    const Canvas& canvas = *Canvas::Of(object);
    const auto place = [&](glm::vec2 corner) {
      return canvas.WorldToScreen(object.GetTransform().PointToWorld({corner, 0})) / PixelsPerDp();
    };
    const glm::vec2 a = place(local.Min() + padding.Low()), b = place(local.Max() - padding.High());
    return Rect::Between(glm::min(a, b), glm::max(a, b));
  }

  /// The part of the screen where masks let it be hit.
  static Rect Room(const SceneObject& object) {
    constexpr float kFar = 1e6f;
    glm::vec2 min(-kFar), max(kFar);
    for (const SceneObject* above = object.Parent(); above; above = above->Parent())
      if (const Mask* mask = above->Get<Mask>(); mask && mask->IsRunning()) {
        const Rect rect = Placed(*above, mask->Padding());
        min = glm::max(min, rect.Min());
        max = glm::min(max, rect.Max());
      }
    return Rect::Between(min, max);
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
          const Rect rect = Placed(object, graphic.RaycastPadding());
          min = glm::min(min, rect.Min());
          max = glm::max(max, rect.Max());
        });
        return true;
      });
      const Rect room = Room(one->Owner());
      if (min.x < max.x)
        areas.push_back({&one->Owner(), max - min, glm::max(min, room.Min()), glm::min(max, room.Max())});
    }
    return areas;
  }

  static void PrintTouchFaults(const std::string& name) {
    constexpr float kLeast = 44, kOverlap = 2;
    const std::vector<Area> areas = TouchAreas();
    for (size_t i = 0; i < areas.size(); ++i) {
      const Area& one = areas[i];
      if (std::min(one.size.x, one.size.y) < kLeast - 0.5f)
        fmt::print("{}: {} can be touched on {:.0f} x {:.0f} dp only\n", name, one.button->Name(), one.size.x,
                   one.size.y);
      for (size_t k = i + 1; k < areas.size(); ++k) {
        const Area& other = areas[k];
        if (one.button->IsBelow(*other.button) || other.button->IsBelow(*one.button)) continue;
        const glm::vec2 common = glm::min(one.max, other.max) - glm::max(one.min, other.min);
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
