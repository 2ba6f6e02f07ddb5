#pragma once
#include "core/Engine.h"

namespace engine {
class CanvasGroup;
class Text;
}  // namespace engine

namespace game {

/// A short message of the system over the game. Desktops have no such thing, so the game draws it itself.
class SystemToast : public Component {
  FIELDS(SystemToast, Component, _text, _group)
 public:
  /// In place of the one that is still there.
  static SystemToast& Show(const std::string& text);
  /// What it says holds no longer: it fades now.
  void Hide();

  void OnFrame() override;

 private:
  Ref<engine::Text> _text;
  Ref<CanvasGroup> _group;
  float _age = 0;
};

}  // namespace game
