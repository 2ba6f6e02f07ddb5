#pragma once
#include "characters/characteristics/PlayerCharacteristicsManager.h"
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
}

namespace game {

class TextUniversal;

/// For a screen that shows how the player is.
struct IPlayerCharacteristicsScreenShowInfo {
  virtual ~IPlayerCharacteristicsScreenShowInfo() = default;
  Ref<IPlayerCharacteristicsManager> PlayerCharacteristicsManager;
};

/// One characteristic as a bar, with what would be gained or lost in other colours.
class PlayerCharacteristicsUiElement : public Component {
  FIELDS(PlayerCharacteristicsUiElement, Component, _icon, _name, _currentProgress, _addProgress, _lessProgress)
 public:
  void Create(const PlayerCharacteristicsConfigEntity& config);
  void Setup(const CurrentPlayerCharacteristicsInfo& info);

 private:
  Ref<Image> _icon;
  Ref<TextUniversal> _name;
  Ref<Image> _currentProgress;
  Ref<Image> _addProgress;
  Ref<Image> _lessProgress;
};

class PlayerCharacteristicsUiController : public Component, public IScreenComponent {
  FIELDS(PlayerCharacteristicsUiController, Component, _statsRoot, _statUiTemplate)
 public:
  void Show() override;

 private:
  void StatChanged(CurrentPlayerCharacteristicsInfo& info);

  Ref<SceneObject> _statsRoot;
  Ref<PlayerCharacteristicsUiElement> _statUiTemplate;
  std::map<PlayerCharacteristicsType, Ref<PlayerCharacteristicsUiElement>> _created;
};

}  // namespace game
