#pragma once
#include "core/values/ChangeableValueObject.h"
#include "screens/PopupBase.h"
#include "tutorials/popup/CommonTutorialUiInfo.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace engine {
class Spotlight;
}

namespace game {

class CommonTutorialConfig;

/// Shown data that names a lesson.
struct ICommonTutorialShowInfo {
  virtual ~ICommonTutorialShowInfo() = default;
  virtual CommonTutorialConfig* TutorialConfig() const = 0;
};

/// The finger that points at something. Its root stands there; what is inside can be turned and moved aside.
class CommonTutorialUiElement : public Component {
  FIELDS(CommonTutorialUiElement, Component, _rect, _content, _sequence)
 public:
  RectTransform& Rect() const;
  RectTransform& Content() const { return *_content; }

  void OnCreated() override;
  void Initialize();
  void Dispose();
  void SetActive(bool isActive) { Owner().SetActive(isActive); }

 private:
  Ref<RectTransform> _rect;  // its own object's, when unset
  Ref<RectTransform> _content;
  Ref<DynamicUiElementsSequence> _sequence;
};

/// Gives the popup a behaviour of its own in every lesson.
class CommonTutorialPopupExt : public HostExt<CommonTutorialMaskPopup> {
  FIELDS(CommonTutorialPopupExt, Object)
 public:
  virtual void RefreshInfo(const CommonTutorialUiInfo&) {}
};

/// Darkens all but one spot of the screen, and points at it.
class CommonTutorialMaskPopup : public PopupBase {
  FIELDS(CommonTutorialMaskPopup, PopupBase, _root, _maskImage, _maskBGImage, _maskSwitcher, _exts1,
         _hasMaskDefaultUiInfo, _siblingTypeDefaultUiInfo, _defaultUiInfoExts)
 public:
  ChangeableValueObject<const CommonTutorialUiInfo> CurrentInfo;

  /// The spot that stays bright and takes touches.
  RectTransform* MaskImage() const { return _maskImage; }
  Spotlight* MaskBGImage() const { return _maskBGImage; }
  const CommonTutorialUiInfo& DefaultUiInfo() const { return _defaultUiInfo; }
  CommonTutorialUiElement* TutorialUiElement() const { return _tutorialUiElement; }

  void Create() override;
  void SwitchVisibility(bool isActive) override;
  /// A lesson that lets touches through lets the back key through as well.
  bool IsPassedByBack() const override;

  void RefreshStepInfo(const CommonTutorialUiInfo& info);
  void ApplyCurrentInfo();
  void SwitchMask(bool hasMask);
  void SetMaskSize(const glm::vec2& size);
  void RefreshMaskPosition();
  void SetSibling(CommonTutorialSiblingType type, int index);

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  Ref<RectTransform> _root;
  Ref<RectTransform> _maskImage;
  Ref<Spotlight> _maskBGImage;
  Ref<SwitchableUiElementBase> _maskSwitcher;
  std::vector<std::unique_ptr<CommonTutorialPopupExt>> _exts1;
  bool _hasMaskDefaultUiInfo = true;
  CommonTutorialSiblingType _siblingTypeDefaultUiInfo = CommonTutorialSiblingType::Last;
  std::vector<std::unique_ptr<CommonTutorialUiInfoExt>> _defaultUiInfoExts;

  ExtController<CommonTutorialPopupExt> _exts{this};
  CommonTutorialUiInfo _defaultUiInfo;
  Ref<const CommonTutorialUiElement> _template;
  Ref<CommonTutorialUiElement> _tutorialUiElement;
};

}  // namespace game
