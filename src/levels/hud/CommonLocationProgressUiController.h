#pragma once
#include "ui/IScreenComponent.h"

namespace engine {
class RectTransform;
}

namespace game {

class CommonLocationProgressUiElementBase;
class CommonLocationUiSideElement;
class CustomContentSizeFitter;

/// The chain of the location's levels, with this place at one end and the next one at the other.
class CommonLocationProgressUiController : public Component, public IScreenComponent {
  FIELDS(CommonLocationProgressUiController, Component, _currentLocationImageTemplate, _nextLocationImageTemplate,
         _progressUiElementTemplate, _progressElementsRoot, _background, _backgroundContentSizeFitter,
         _maxNormalELementsCount, _downScalePerElement, _fitterAddPerElement, _additionalWidthBackground)
 public:
  static constexpr float ScreenWidth = 1125;  // for which the sizes are meant

  void Show() override;

 protected:
  void Create() override;

 private:
  void RefreshBackground();

  Ref<CommonLocationUiSideElement> _currentLocationImageTemplate, _nextLocationImageTemplate;
  Ref<CommonLocationProgressUiElementBase> _progressUiElementTemplate;
  Ref<RectTransform> _progressElementsRoot;
  Ref<RectTransform> _background;
  Ref<CustomContentSizeFitter> _backgroundContentSizeFitter;
  int32_t _maxNormalELementsCount = 10;  // more of them are drawn smaller
  float _downScalePerElement = 0;
  float _fitterAddPerElement = 0;
  float _additionalWidthBackground = 0;

  std::vector<Ref<CommonLocationProgressUiElementBase>> _createdElements;
  Ref<CommonLocationUiSideElement> _currentLocationImage, _nextLocationImage;
  float _defaultContentSize = 0;
};

}  // namespace game
