#pragma once
#include "screens/ScreenComponent.h"

namespace engine {
class Image;
class RectTransform;
}  // namespace engine

namespace game {

/// Shows a value from 0 to 1 in its own way.
class ProgressUiElementBase : public Component, public IScreenComponent {
  FIELDS(ProgressUiElementBase, Component)
 public:
  virtual void ApplyProgress(float progress) = 0;
};

/// By the part of a picture that is filled.
class ImageProgressUiElement : public ProgressUiElementBase {
  FIELDS(ImageProgressUiElement, ProgressUiElementBase, _progressImage)
 public:
  void ApplyProgress(float progress) override;

 private:
  Ref<Image> _progressImage;  // its own object's, when unset
};

/// By several at once.
class GroupProgressUiElement : public ProgressUiElementBase {
  FIELDS(GroupProgressUiElement, ProgressUiElementBase, _progress)
 public:
  void ApplyProgress(float progress) override;

 private:
  std::vector<Ref<ProgressUiElementBase>> _progress;
};

}  // namespace game
