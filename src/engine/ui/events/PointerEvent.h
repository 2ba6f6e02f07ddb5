#pragma once
#include "engine/objects/SceneObject.h"
#include "engine/render/Sorting.h"

namespace engine {

class Canvas;

/// Something that stopped the pointer.
struct PointerHit {
  Ref<SceneObject> object;
  Ref<Canvas> canvas;
  Sorting sorting;  // of the canvas that has the place in the order
  glm::vec2 screenPosition{0};
  glm::vec3 worldPosition{0};
};

enum class PointerButton : uint8_t { Left, Right, Middle };

/// One finger or one button of the mouse, from its press until its release and on to the next one.
struct PointerEvent {
  static constexpr int kMouseLeft = -1, kMouseRight = -2, kMouseMiddle = -3;  // else the id of a touch

  int id = kMouseLeft;
  PointerButton button = PointerButton::Left;
  int display = 0;
  glm::vec2 position{0};  // pixels of the screen, Y up
  glm::vec2 delta{0};     // since the last frame
  glm::vec2 scroll{0};

  PointerHit current;  // what is under the pointer
  PointerHit press;    // what was under it when it went down
  glm::vec2 pressPosition{0};

  Ref<SceneObject> entered;
  std::vector<Ref<SceneObject>> hovered;  // entered, and all above it
  Ref<SceneObject> pressed;               // took the press
  Ref<SceneObject> rawPressed;            // was under it, whoever took the press
  Ref<SceneObject> lastPressed;
  Ref<SceneObject> clicked;  // will get the click
  Ref<SceneObject> dragged;

  bool isClickEligible = false;
  bool isDragging = false;
  bool usesDragThreshold = true;
  int clickCount = 0;
  double clickTime = 0;  // unscaled

  bool isUsed = false;

  void SetPressed(SceneObject* object);
};

/// Something that happened to the selected object.
struct SelectionEvent {
  bool isUsed = false;
};

enum class MoveDirection : uint8_t { None, Left, Up, Right, Down };

/// The stick or the arrow keys were pushed.
struct MoveEvent : SelectionEvent {
  glm::vec2 vector{0};
  MoveDirection direction = MoveDirection::None;
};

}  // namespace engine
