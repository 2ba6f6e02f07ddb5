#include "levels/hud/DamageInfoUiElement.h"

#include "core/pools/PoolUtils.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/graphics/Text.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(DamageInfoUiElement)

void DamageInfoUiElement::Initialize(float damage, const Color&) {
  _flight.Kill();
  if (CommonLevel* level = LevelsManager::Instance().GetCurrentLevel())
    _heard.Hear(level->OnLevelDisposed, this, &DamageInfoUiElement::Dispose);
  canvasGroup->SetAlpha(1);
  text->SetText(FormatText(_textFormat, int(std::ceil(damage))));

  Transform& transform = GetTransform();
  const float turn = startZRotation.RandomValue(), size = scale.RandomValue();
  transform.SetLocalAngles({0, 0, turn});
  transform.SetLocalScale(glm::vec3(size));
  const glm::vec3 from = transform.LocalPosition() + glm::vec3(sideDispersion.RandomValue(), 0, 0);
  const double seconds = double(duration);
  _flight = Sequence(this)
                .Append(Tween::Between(this, from.y, from.y + heightOfFly.RandomValue(), seconds,
                                       [this, from](float y) { GetTransform().SetLocalPosition({from.x, y, from.z}); })
                            .Ease(positionCurve))
                .Join(Tween::Between(this, size, endScale.RandomValue(), seconds,
                                     [this](float value) { GetTransform().SetLocalScale(glm::vec3(value)); })
                          .Ease(scaleCurve))
                .Join(Tween::Between(this, turn, 0, seconds,
                                     [this](float degrees) { GetTransform().SetLocalAngles({0, 0, degrees}); })
                          .Ease(rotationCurve))
                .Append(Tween::Between(this, 1, 0, double(destroyDelay),
                                       [this](float alpha) { canvasGroup->SetAlpha(alpha); }));
  _flight.OnComplete({this, &DamageInfoUiElement::Dispose});
}

void DamageInfoUiElement::Dispose() {
  _heard.End();
  _flight.Kill();
  PoolUtils::ReturnObject(*this);
}

}  // namespace game
