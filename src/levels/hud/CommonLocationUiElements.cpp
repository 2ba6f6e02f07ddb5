#include "levels/hud/CommonLocationUiElements.h"

#include "engine/animation/Animator.h"
#include "engine/text/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "levels/hud/LevelNumberUiElements.h"
#include "levels/locations/CommonLocationInfo.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(CommonLocationProgressUiElementBase)
REGISTER(CommonLocationProgressUiElement)
REGISTER(CommonLocationUiSideElement)
REGISTER(CommonLocationImageUiElement)
REGISTER(CommonLocationUiSideLevelNumber)

namespace {

/// The first one with this value; an empty one when there is none.
template <class T, class V>
T Find(const std::vector<T>& list, V T::* field, const V& value) {
  const auto found = std::ranges::find(list, value, field);
  return found == list.end() ? T() : *found;
}

}  // namespace

void CommonLocationProgressUiElement::Initialize(const CommonLevelInfo& levelInfo, int index) {
  const int current = LevelsManager::Instance().Provider().Save().CurrentLocationLevelIndex;
  const LevelProgressType progressType = index == current  ? LevelProgressType::Current
                                         : index < current ? LevelProgressType::Completed
                                                           : LevelProgressType::Disabled;
  const auto level = Find(_elementLevelInfos, &ElementLevelInfo::LevelType, levelInfo.Type);
  const auto progress = Find(_elementProgressInfos, &ElementProgressInfo::ProgressType, progressType);
  for (const ElementProgressInfo& info : _elementProgressInfos)
    for (const auto& object : info.EnabledObjects) object->SetActive(false);
  for (const auto& object : progress.EnabledObjects) object->SetActive(true);

  _levelImageRoot->SetActive(level.LevelImageSprite);
  _levelImage->SetSprite(level.LevelImageSprite);
  if (_mainImageAnimator) _mainImageAnimator->SetEnabled(progress.ProgressType == LevelProgressType::Current);
  if (!_mainImage) return;
  _mainImage->SetColor(progress.ImageColor);
  if (progress.Image) _mainImage->SetSprite(progress.Image);
  RectTransform& rect = _mainImage->Rectangle();
  rect.SetAnchoredPosition({rect.AnchoredPosition().x, progress.AncoredHeightOffset});
  rect.SetSize(1, level.AdditionalHeight + progress.AdditionalHeight);
}

RectTransform& CommonLocationUiSideElement::Rect() const { return _rect ? *_rect : OwnRect(*this); }

void CommonLocationImageUiElement::Initialize(const CommonLocationInfo& location) {
  _locationImage->SetSprite(location.LocationSprite);
}

void CommonLocationUiSideLevelNumber::Initialize(const CommonLocationInfo&) { _uiLevelNumber->Show(); }

}  // namespace game
