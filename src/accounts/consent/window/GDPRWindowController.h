#pragma once
#include "core/Engine.h"

namespace engine {
class AudioSource;
class Button;
class CanvasGroup;
class Image;
class Sprite;
class Text;
}  // namespace engine

namespace game {

class UserConsentLocalization;
class UserConsentSettings;

/// The head of the popup: with the company's logo alone, or with a small one above a picture of the game.
class HeaderBlockController : public Component {
  FIELDS(HeaderBlockController, Component, _smallLogoImage, _bigLogoImage, _topImage, _headerContainer, _bigCompanyLogo,
         _smallCompanyLogo)
 public:
  void Setup(Sprite* logo, Sprite* topImage);

 private:
  Ref<Image> _smallLogoImage;
  Ref<Image> _bigLogoImage;
  Ref<Image> _topImage;
  Ref<SceneObject> _headerContainer;
  Ref<SceneObject> _bigCompanyLogo;
  Ref<SceneObject> _smallCompanyLogo;
};

/// The popup with the terms. It is shown before the game has any screens, so it brings all it needs.
class GDPRWindowController : public Component {
  FIELDS(GDPRWindowController, Component, _headerText, _gdprText, _termsText, _privacyText, _acceptText, _acceptButton,
         _termsButton, _privacyButton, _closeButton, _eventSystem, _headerBlockController, _canvasGroup, _acceptSound)
 public:
  /// Calls back once: with true when the player has accepted, with false when the popup has gone otherwise.
  void Initialize(const Callback<bool>& onClose, const UserConsentLocalization& texts,
                  const UserConsentSettings& settings);
  void Accept();
  void Close();
  /// Besides the popup's own.
  void AddOnClickListener(const Callback<>& action);

  void OnDestroyed() override { Close(); }

 private:
  Task<> Appear();

  Ref<Text> _headerText;
  Ref<Text> _gdprText;
  Ref<Text> _termsText;
  Ref<Text> _privacyText;
  Ref<Text> _acceptText;
  Ref<Button> _acceptButton;
  Ref<Button> _termsButton;
  Ref<Button> _privacyButton;
  Ref<Button> _closeButton;
  Ref<SceneObject> _eventSystem;  // for a scene that has none
  Ref<HeaderBlockController> _headerBlockController;
  Ref<CanvasGroup> _canvasGroup;
  Ref<AudioSource> _acceptSound;  // the game's sounds come with its saves, which wait for this popup

  Callback<bool> _onClose;
  bool _isAccepted = false;
};

}  // namespace game
