#include "modes/arena/hud/ArenaNotifications.h"

#include "core/pools/PoolUtils.h"
#include "engine/text/Markup.h"
#include "engine/ui/CanvasGroup.h"
#include "levels/hud/GameScreen.h"
#include "modes/arena/fight/LevelArena.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ArenaNotificationUiElement)
REGISTER(ArenaNotificationUiManager)

void ArenaNotificationUiElement::Initialize(const ArenaNotificationInfo& info) {
  _text->SetText(info.Format, Markup::WithoutTags(info.Victim), Markup::WithoutTags(info.Killer));
  _canvas->SetAlpha(1);
  _fade = Tween::Between(this, 1, 0, _timeToDestroy, [this](float alpha) { _canvas->SetAlpha(alpha); })
              .Ease(_alphaCurve)
              .Unscaled();
  _end.Stop();
  _end = End();
}

Task<> ArenaNotificationUiElement::End() {
  co_await RealSeconds(double(_timeToDestroy));
  OnShowEnd(*this);
}

void ArenaNotificationUiElement::MoveTo(const Transform& point) {
  _move.Kill();
  _move = Tween::Between(this, GetTransform().Position().y, point.Position().y, _moveTime,
                         [this](float y) {
                           const glm::vec3 place = GetTransform().Position();
                           GetTransform().SetPosition({place.x, y, place.z});
                         })
              .Ease(_moveCurve)
              .Unscaled();
}

void ArenaNotificationUiElement::Dispose() {
  _fade.Kill();
  _move.Kill();
  _end.Stop();
}

void ArenaNotificationUiManager::Show() {
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(VisualRoot()->ShowData());
  const auto* level = info ? dynamic_cast<LevelArena*>(info->Level.Get()) : nullptr;
  if (level)
    _shown.Hear(level->NotificationManager()->OnNotificationAdd, this, &ArenaNotificationUiManager::OnNotificationAdd);
}

void ArenaNotificationUiManager::OnNotificationAdd(const ArenaNotificationInfo& info) {
  // The oldest makes room, or two lines would lie on one another.
  if (_spawnedElements.size() >= _elementsPosition.size()) OnShowEnd(*_spawnedElements.front());
  auto& line = PoolUtils::GetFromPool(*_notificationUiElementTemplate, &_spawnRoot->Owner());
  line.GetTransform().SetLocalScale(glm::vec3(1));
  line.GetTransform().SetPosition(_elementsPosition.at(0)->Position());
  line.Initialize(info);
  line.OnShowEnd.Add(this, &ArenaNotificationUiManager::OnShowEnd);
  if (!_spawnedElements.empty()) _spawnedElements.front()->MoveTo(*_elementsPosition.at(1));
  _spawnedElements.emplace_back(&line);
}

void ArenaNotificationUiManager::OnShowEnd(ArenaNotificationUiElement& element) {
  std::erase(_spawnedElements, &element);
  Return(element);
}

void ArenaNotificationUiManager::Return(ArenaNotificationUiElement& element) {
  element.OnShowEnd.Remove(this, &ArenaNotificationUiManager::OnShowEnd);
  element.Dispose();
  PoolUtils::ReturnObject(element);
}

void ArenaNotificationUiManager::Hide() {
  for (ArenaNotificationUiElement* line : std::exchange(_spawnedElements, {}))
    if (line) Return(*line);
}

}  // namespace game
