#pragma once
#include "core/Engine.h"
#include "engine/maths/Rect.h"

namespace engine {
struct PointerEvent;
}

namespace game {

/// The screen's measures, worked out once whenever its size changes.
struct ScreenUtils {
  /// In pixels; zero until the screens manager exists.
  static const glm::ivec2& ScreenSize();
  static glm::vec2 ScreenSizeFloat() { return ConvertResolution(ScreenSize()); }
  /// The long side by the short one.
  static float AspectRatio();
  /// The largest size that this device offers, and that by the size for which the UI is drawn.
  static const glm::vec2& MaxResolution();
  static const glm::vec2& GuiScale();
  /// What is free of notches, with the screens manager's corrections.
  static const Rect& SafeArea();
  /// In units of the UI.
  static glm::vec2 CanvasSize();
  static glm::vec2 ConvertResolution(const glm::ivec2& resolution) { return glm::vec2(resolution); }

  static bool IsPointerOverUIObject(const glm::vec2& position);
  static bool IsPointerOverUIObject(const glm::vec2& position, SceneObject*& topObject);
  static bool IsPointerOverRoot(const PointerEvent& event, const SceneObject& root);

  /// By the screens manager only.
  static void Recalculate();
};

}  // namespace game
