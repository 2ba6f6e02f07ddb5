/*
 * Declares a component that puts the application's version into a text.
 */
#pragma once
#include "ui/IScreenComponent.h"

namespace game {

class TextUniversal;

class AppVersionUiComponent : public Component, public IScreenComponent {
  FIELDS(AppVersionUiComponent, Component, _text, _textFormat)
 protected:
  void Create() override;

 private:
  Ref<TextUniversal> _text;
  // The version is the only argument, so {0} marks its place.
  std::string _textFormat = "{0}";
};

}  // namespace game
