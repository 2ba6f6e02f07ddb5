#pragma once
#include "engine/maths/Curve.h"
#include "ui/progress/ProgressUiElementBase.h"

namespace engine {
class Graphic;
class Image;
class RectTransform;
}  // namespace engine

namespace game {

class TextUniversal;

/// By the part of a picture that is filled.
class ImageProgressUiElement : public ProgressUiElementBase {
  FIELDS(ImageProgressUiElement, ProgressUiElementBase, _progressImage)
 public:
  void ApplyProgress(float progress) override;

 private:
  Ref<Image> _progressImage;
};

class ColorProgressUiElement : public ProgressUiElementBase {
  FIELDS(ColorProgressUiElement, ProgressUiElementBase, _graphics, _gradient)
 public:
  void ApplyProgress(float progress) override;

 private:
  Ref<Graphic> _graphics;
  Gradient _gradient;
};

/// In percent.
class TextProgressUiElement : public ProgressUiElementBase {
  FIELDS(TextProgressUiElement, ProgressUiElementBase, _progressText, _textFormat)
 public:
  void ApplyProgress(float progress) override;

 private:
  Ref<TextUniversal> _progressText;
  std::string _textFormat = "{0}%";
};

/// By several at once.
class GroupProgressUiElement : public ProgressUiElementBase {
  FIELDS(GroupProgressUiElement, ProgressUiElementBase, _progress)
 public:
  void ApplyProgress(float progress) override;

 private:
  std::vector<Ref<ProgressUiElementBase>> _progress;
};

/// By a mark that moves along.
class AnchoredProgressUiElement : public ProgressUiElementBase {
  FIELDS(AnchoredProgressUiElement, ProgressUiElementBase, _point, _root)
 public:
  RectTransform& Point() const;
  RectTransform& Root() const { return *_root; }

 private:
  Ref<RectTransform> _point;
  Ref<RectTransform> _root;  // as long as the way
};

class XAnchoredProgressUiElement : public AnchoredProgressUiElement {
  FIELDS(XAnchoredProgressUiElement, AnchoredProgressUiElement)
 public:
  void ApplyProgress(float progress) override;
};

}  // namespace game
