#pragma once
#include "core/Engine.h"
#include "engine/maths/Color.h"

namespace engine {
class Box;
class Button;
class Image;
class Sprite;
class Text;
}  // namespace engine

namespace game {

/// What the test adverts praise.
struct AdvertPicture {
  VALUE(AdvertPicture, icon, title, top, bottom)
  Ref<Sprite> icon;
  std::string title;
  Color top, bottom;
};

/// An advert that fills the screen. The game below it believes to be in the background, as on a phone.
class AdvertSurface : public Component {
  FIELDS(AdvertSurface, Component, _pictures, _ground, _icon, _title, _seconds, _countdown, _skip, _close, _open)
 public:
  struct Result {
    bool isRewarded = false;
    bool isClicked = false;
  };
  /// Ends when the player has closed it. One with a reward can be skipped without it.
  static Task<Result> Show(bool hasReward);

  void OnFrame() override;

 private:
  void Begin(bool hasReward);

  std::vector<AdvertPicture> _pictures;
  Ref<Box> _ground;
  Ref<Image> _icon;
  Ref<Text> _title;
  Ref<Text> _seconds;
  Ref<SceneObject> _countdown;
  Ref<Button> _skip;
  Ref<Button> _close;
  Ref<Button> _open;

  bool _hasReward = false;
  float _left = 0;
  bool _isClosed = false;
  Result _result;
};

/// A strip with an advert at the screen's edge.
class AdvertBanner : public Component {
  FIELDS(AdvertBanner, Component, _pictures, _strip, _icon, _title, _button)
 public:
  static AdvertBanner& Make(bool isAtTop, const Color& color, float height);
  Event<> OnClicked;
  void ShowNext();

  void OnFirstFrame() override;

 private:
  std::vector<AdvertPicture> _pictures;
  Ref<Box> _strip;
  Ref<Image> _icon;
  Ref<Text> _title;
  Ref<Button> _button;
  size_t _next = 0;
};

}  // namespace game
