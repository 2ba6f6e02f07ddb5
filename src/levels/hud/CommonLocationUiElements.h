#pragma once
#include "engine/maths/Color.h"

namespace engine {
class Animator;
class Image;
class RectTransform;
class Sprite;
}  // namespace engine

namespace game {

class CommonLevelInfo;
class CommonLocationInfo;
class LevelNumberUiElementBase;

/// Where a level stands on the player's way.
enum class LevelProgressType : int32_t { Current = 0, Completed = 1, Disabled = 2 };
ENUM(LevelProgressType, Current, Completed, Disabled)

/// One level in the chain of a location.
class CommonLocationProgressUiElementBase : public Component {
  FIELDS(CommonLocationProgressUiElementBase, Component)
 public:
  virtual void Initialize(const CommonLevelInfo& /*levelInfo*/, int /*index*/) {}
};

class CommonLocationProgressUiElement : public CommonLocationProgressUiElementBase {
  FIELDS(CommonLocationProgressUiElement, CommonLocationProgressUiElementBase, _elementLevelInfos,
         _elementProgressInfos, _levelImageRoot, _levelImage, _mainImage, _mainImageAnimator)
 public:
  /// By the level's type.
  struct ElementLevelInfo {
    VALUE(ElementLevelInfo, LevelType, LevelImageSprite, AdditionalHeight)
    std::string LevelType;
    Ref<Sprite> LevelImageSprite;
    float AdditionalHeight = 0;
  };
  struct ElementProgressInfo {
    VALUE(ElementProgressInfo, ProgressType, ImageColor, Image, EnabledObjects, AdditionalHeight, AncoredHeightOffset)
    LevelProgressType ProgressType = LevelProgressType::Current;
    Color ImageColor;
    Ref<Sprite> Image;
    std::vector<Ref<SceneObject>> EnabledObjects;
    float AdditionalHeight = 0;
    float AncoredHeightOffset = 0;
  };

  void Initialize(const CommonLevelInfo& levelInfo, int index) override;

 private:
  std::vector<ElementLevelInfo> _elementLevelInfos;
  std::vector<ElementProgressInfo> _elementProgressInfos;
  Ref<SceneObject> _levelImageRoot;
  Ref<Image> _levelImage;
  Ref<Image> _mainImage;  // may be missing where objects tell the states apart
  Ref<Animator> _mainImageAnimator;
};

/// One end of the chain.
class CommonLocationUiSideElement : public Component {
  FIELDS(CommonLocationUiSideElement, Component, _rect)
 public:
  RectTransform& Rect() const;
  virtual void Initialize(const CommonLocationInfo& /*location*/) {}

 private:
  Ref<RectTransform> _rect;  // its own one when none is named
};

class CommonLocationImageUiElement : public CommonLocationUiSideElement {
  FIELDS(CommonLocationImageUiElement, CommonLocationUiSideElement, _locationImage)
 public:
  void Initialize(const CommonLocationInfo& location) override;

 private:
  Ref<Image> _locationImage;
};

class CommonLocationUiSideLevelNumber : public CommonLocationUiSideElement {
  FIELDS(CommonLocationUiSideLevelNumber, CommonLocationUiSideElement, _uiLevelNumber)
 public:
  void Initialize(const CommonLocationInfo& location) override;

 private:
  Ref<LevelNumberUiElementBase> _uiLevelNumber;
};

}  // namespace game
