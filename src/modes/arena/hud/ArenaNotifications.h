#pragma once
#include "engine/loop/Task.h"
#include "engine/maths/Curve.h"
#include "engine/tween/Tween.h"
#include "modes/arena/fight/ArenaLevelNotificationManager.h"
#include "ui/IScreenComponent.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class TextUniversal;

/// One line of who beat whom. It fades by itself, in real time.
class ArenaNotificationUiElement : public Component {
  FIELDS(ArenaNotificationUiElement, Component, _timeToDestroy, _moveTime, _moveCurve, _alphaCurve, _text, _canvas)
 public:
  Event<ArenaNotificationUiElement&> OnShowEnd;

  void Initialize(const ArenaNotificationInfo& info);
  void MoveTo(const Transform& point);
  void Dispose();

 private:
  Task<> End();

  float _timeToDestroy = 2;
  float _moveTime = 0.5f;
  Curve _moveCurve;
  Curve _alphaCurve = Curve::Line(0.5f, 0, 1, 1);
  Ref<TextUniversal> _text;
  Ref<CanvasGroup> _canvas;

  Tween _fade, _move;
  Task<> _end;
};

/// The newest line stands first, the one before makes room.
class ArenaNotificationUiManager : public Component, public IScreenComponent {
  FIELDS(ArenaNotificationUiManager, Component, _notificationUiElementTemplate, _spawnRoot, _elementsPosition)
 public:
  void Show() override;
  void Hide() override;

 private:
  void OnNotificationAdd(const ArenaNotificationInfo& info);
  void OnShowEnd(ArenaNotificationUiElement& element);
  void Return(ArenaNotificationUiElement& element);

  Ref<ArenaNotificationUiElement> _notificationUiElementTemplate;
  Ref<Transform> _spawnRoot;
  std::vector<Ref<Transform>> _elementsPosition;  // of the newest, and of the one before
  std::vector<Ref<ArenaNotificationUiElement>> _spawnedElements;
};

}  // namespace game
