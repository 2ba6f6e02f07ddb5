#include "levels/hud/CommonLocationProgressUiController.h"

#include "core/scene/BehaviourUtils.h"
#include "core/time/DelayManager.h"
#include "engine/ui/RectTransform.h"
#include "levels/hud/CommonLocationUiElements.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"
#include "ui/ScreenUtils.h"
#include "ui/layout/CustomContentSizeFitter.h"

namespace game {

REGISTER(CommonLocationProgressUiController)

void CommonLocationProgressUiController::Create() {
  if (_backgroundContentSizeFitter) _defaultContentSize = _backgroundContentSizeFitter->HorizontalPadding();
  SceneObject* root = &_progressElementsRoot->Owner();
  if (_currentLocationImageTemplate) _currentLocationImage = &Instantiate(*_currentLocationImageTemplate, root);
  if (_nextLocationImageTemplate) _nextLocationImage = &Instantiate(*_nextLocationImageTemplate, root);
}

void CommonLocationProgressUiController::Show() {
  CommonLocationsSettings& config = LevelsManager::Instance().Provider().Config();
  const CommonLocationInfo& current = *config.CurrentLocation();
  const size_t count = current.LevelInfos.size();
  SceneObject& root = _progressElementsRoot->Owner();
  while (_createdElements.size() < count)
    _createdElements.emplace_back(&Instantiate(*_progressUiElementTemplate, &root));
  for (size_t i = 0; i < _createdElements.size(); ++i) {
    _createdElements[i]->Owner().SetActive(i < count);
    if (i < count) _createdElements[i]->Initialize(*current.LevelInfos[i], int(i));
  }
  const int extra = std::max(0, int(count) - _maxNormalELementsCount);
  if (_backgroundContentSizeFitter)
    _backgroundContentSizeFitter->SetHorizontalPadding(_defaultContentSize + _fitterAddPerElement * float(extra));
  root.EachChild([&](SceneObject& child) {
    child.GetTransform().SetLocalScale(glm::vec3(1 - _downScalePerElement * float(extra)));
  });
  if (_currentLocationImage) _currentLocationImage->Initialize(current);
  if (_nextLocationImage) {
    _nextLocationImage->Initialize(*config.NextLocation());
    _nextLocationImage->Owner().SetSiblingIndex(root.ChildCount());
  }
  BehaviourUtils::Rebuild(*_progressElementsRoot);
  if (_background)
    DelayManager::Instance().ExecuteInOneFrame({this, &CommonLocationProgressUiController::RefreshBackground});
}

void CommonLocationProgressUiController::RefreshBackground() {
  const float width = ScreenUtils::ScreenSizeFloat().x;
  const auto place = [](const Ref<CommonLocationUiSideElement>& end) {
    return end ? end->Rect().AnchoredPosition().x : 0;
  };
  float next = place(_nextLocationImage), current = place(_currentLocationImage);
  // The end that there is stands as far from its side as the other one would.
  if (!_nextLocationImage && _currentLocationImage) next = width - current;
  if (!_currentLocationImage && _nextLocationImage) current = width - next;
  _background->SetSize(0, width / ScreenWidth * (next - current) + _additionalWidthBackground);
}

}  // namespace game
