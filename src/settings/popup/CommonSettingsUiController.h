#pragma once
#include "core/collections/StateContainers.h"
#include "settings/popup/CommonSettingsUiElement.h"
#include "ui/IScreenComponent.h"
#include "ui/layout/CustomContentSizeFitter.h"

namespace game {

class CommonSettingsUiButton;

/// Makes the rows of the settings, in a popup or on a screen, and shows and hides them with it.
class CommonSettingsUiController : public Component, public IScreenComponent {
  FIELDS(CommonSettingsUiController, Component, _container, _delayBetweenElementsShow, _sizeFitters, _settingsButton,
         _infos)
 public:
  struct UiInfo {
    VALUE(UiInfo, Root)
    Ref<RectTransform> Root;
  };

  void Show() override;
  void Hide() override;
  void AnimateShow();
  void AnimateHide();
  /// Puts the rows into their hidden look.
  void ForceHide();
  const std::vector<Ref<CommonSettingsUiElement>>& UIElements() const { return _uiElements; }

 protected:
  void Create() override;

 private:
  void AddRows();

  Ref<CommonSettingsContainer> _container;
  float _delayBetweenElementsShow = 0;  // seconds
  std::vector<Ref<CustomContentSizeFitter>> _sizeFitters;
  Ref<CommonSettingsUiButton> _settingsButton;  // folds the rows; none in a popup
  ValueContainerByEnum<UiInfo, CommonSettingsUiTag> _infos;

  std::vector<Ref<CommonSettingsUiElement>> _uiElements;
};

}  // namespace game
