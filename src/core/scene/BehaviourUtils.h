#pragma once
#include "core/Engine.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Rect.h"

namespace engine {
class Camera;
class RectTransform;
}  // namespace engine

namespace game {

/// Finds objects by name, fits rectangles of the UI, and takes positions from the game's world to the UI and back.
///
/// Screen positions are in units of the main canvas. Where no camera is given, the game's main one counts.
struct BehaviourUtils {
  // Objects.

  /// The object itself or the nearest one below it, level by level, active or not.
  static SceneObject* FindDeepChild(SceneObject& parent, std::string_view name);
  /// The first active one, depth first, whose name holds the words.
  static SceneObject* FindChildRecursively(SceneObject& object, std::string_view subString);
  /// Without the mark of a copy.
  static std::string OriginalName(const Object& object);

  // Rectangles.

  static RectTransform* UiRect(const Component& component);
  static void Rebuild(RectTransform& rect);
  static void ApplyRect(RectTransform& uiRect, const Rect& rect);
  /// Anchors it to a part of the screen that is given in pixels; `isAnchored` counts that from the middle.
  static void ApplyAnchoredRect(RectTransform& uiRect, const Rect& rect, bool isAnchored = false);
  /// Corrects a safe area. A side at the edge of the screen stays there.
  static Rect ApplyOffsets(Rect rect, const glm::ivec2& screenSize, float topOffset, float bottomOffset);
  static bool IsSameWithScreen(const Rect& rect);
  static bool IsSameWithScreen(const Rect& rect, const glm::ivec2& screen);
  /// In pixels of the screen.
  static Bounds GetRectBounds(const RectTransform& uiRect, const Camera* uiCamera);
  /// Turns its upper side from one point towards the other.
  static void RotateDirection(RectTransform& uiRect, const glm::vec2& startPos, const glm::vec2& endPos);
  /// Moves a rectangle sideways until the one it carries lies inside the canvas.
  static void MoveFromBoundsX(RectTransform& movingRect, const RectTransform& root, float boundsOffset = 0);

  // From the world to the canvas and back.

  /// In pixels of the screen, for a point on the main canvas, and the way back.
  static glm::vec2 UiToScreenPoint(const glm::vec3& uiWorldPosition);
  static glm::vec3 ScreenPointToUi(const glm::vec2& screenPoint);

  static glm::vec2 GetScreenPosition(const glm::vec3& position, const Camera* camera = nullptr);
  static glm::vec3 GetWorldPosition(const glm::vec2& screenPosition, float worldZ = 0, const Camera* camera = nullptr);
  static glm::vec3 GetWorldPositionFromUi(const glm::vec3& uiWorldPosition, float worldZ = 0,
                                          const Camera* worldCamera = nullptr);
  static glm::vec3 GetWorldPositionFromUiAnchored(const glm::vec2& position, float pivotX = 0.5f, float pivotY = 0.5f,
                                                  float worldZ = 0);
  /// On the canvas, or at a depth before the UI's camera, or as deep as a point of the UI.
  static glm::vec3 GetUiPositionFromWorld(const glm::vec3& worldPosition);
  static glm::vec3 GetUiPositionFromWorld(const glm::vec3& worldPosition, float uiZ);
  static glm::vec3 GetUiPositionFromWorld(const glm::vec3& worldPosition, const glm::vec3& uiZReference);
  static glm::vec3 GetUiCenterPosition();
  static glm::vec3 GetUiCenterPosition(float uiZ);
  static glm::vec3 GetUiCenterPosition(const glm::vec3& worldPosition);
  /// From the point of the canvas that the pivot names.
  static glm::vec2 GetScreenAnchoredPosition(const RectTransform& rect, float pivotX = 0.5f, float pivotY = 0.5f);
  /// From the middle of the canvas, moved by the pivot's way from there.
  static glm::vec2 GetScreenAnchoredPosition(const glm::vec3& worldPosition, float pivotX = 0.5f, float pivotY = 0.5f);
};

}  // namespace game
