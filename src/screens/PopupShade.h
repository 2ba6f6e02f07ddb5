#pragma once
#include "engine/maths/Color.h"
#include "ui/IScreenComponent.h"

namespace game {

/// Darkens what lies under its popup. Of stacked popups only the top one does, so that the picture never turns black.
class PopupShade : public Component, public IScreenComponent {
  FIELDS(PopupShade, Component)
 public:
  /// Throws when its object shows nothing.
  void OnFieldsSet() override;
  void Show() override;
  void Hide() override;
  void OnFrame() override;

 protected:
  void Create() override;

 private:
  static void ChooseTop();

  Color _color;
  bool _isTop = false;
  float _strength = 0;
};

}  // namespace game
