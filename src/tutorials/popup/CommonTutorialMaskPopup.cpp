/*
 * Shows the mask and the pointer of a lesson and changes them from step to step. Create keeps the
 * mask's first look as the defaults, and ShowImpl makes the pointer from the template in the
 * config and applies the first step. Later steps come in through RefreshStepInfo, which lets the
 * step's info apply itself and then tells the exts. HideImpl destroys the pointer and clears
 * CurrentInfo.
 */
#include "tutorials/popup/CommonTutorialMaskPopup.h"

#include "engine/text/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Spotlight.h"
#include "screens/ScreensManager.h"
#include "tutorials/CommonTutorialConfig.h"

namespace game {

REGISTER(CommonTutorialUiElement)
REGISTER(CommonTutorialPopupExt)
REGISTER(CommonTutorialMaskPopup)

RectTransform& CommonTutorialUiElement::Rect() const { return _rect ? *_rect : *Owner().Get<RectTransform>(); }
void CommonTutorialUiElement::OnCreated() {
  if (_sequence) _sequence->Create();
}
void CommonTutorialUiElement::Initialize() {
  if (_sequence) _sequence->AnimateShow();
}
void CommonTutorialUiElement::Dispose() {
  if (_sequence) _sequence->Close();
}

void CommonTutorialMaskPopup::Create() {
  PopupBase::Create();
  _defaultUiInfo.HasMask = _hasMaskDefaultUiInfo;
  _defaultUiInfo.MaskSize = _maskImage->SizeDelta();
  _defaultUiInfo.MaskSprite = _maskBGImage->Sprite();
  _defaultUiInfo.SiblingType = _siblingTypeDefaultUiInfo;
  // Ownership moves into the defaults and _defaultUiInfoExts is left empty, so this can be done
  // only once.
  _defaultUiInfo.Exts = std::move(_defaultUiInfoExts);
  _exts.AddExts(_exts1);
  _exts.Create();
}

void CommonTutorialMaskPopup::ShowImpl() {
  PopupBase::ShowImpl();
  const auto* info = dynamic_cast<const ICommonTutorialShowInfo*>(ShowData().get());
  CommonTutorialConfig* config = info ? info->TutorialConfig() : nullptr;
  if (!config) return;
  GetTransform().SetLocalScale(glm::vec3(1));  // the last lesson may have ended out of sight
  if (config->Template) {
    _template = config->Template;
    _tutorialUiElement = Instantiate(config->Template->Owner(), &_root->Owner()).Get<CommonTutorialUiElement>();
    _tutorialUiElement->Initialize();
  }
  _exts.Initialize();
  // The exts are initialized by now, as this call already reaches their RefreshInfo. UiInfos must
  // hold at least one entry, since front() needs one.
  RefreshStepInfo(*config->UiInfos.front());
}

void CommonTutorialMaskPopup::HideImpl() {
  PopupBase::HideImpl();
  _exts.Dispose();
  if (_tutorialUiElement) {
    _tutorialUiElement->Dispose();
    Destroy(_tutorialUiElement->Owner());
    // With the pointer unset, a late RefreshStepInfo applies nothing and the next lesson starts
    // without the old one.
    _tutorialUiElement = nullptr;
  }
  CurrentInfo.SetValue(nullptr);
}

bool CommonTutorialMaskPopup::IsPassedByBack() const { return !_maskBGImage->IsRaycastTarget(); }

void CommonTutorialMaskPopup::SwitchVisibility(bool isActive) {
  PopupBase::SwitchVisibility(isActive);
  if (_tutorialUiElement) _tutorialUiElement->SetActive(isActive);
}

void CommonTutorialMaskPopup::RefreshStepInfo(const CommonTutorialUiInfo& info) {
  // Read anew at each call and before CurrentInfo changes, so that whatever reacts to the new info
  // finds the present order.
  _defaultUiInfo.SortingOrder = ScreensManager()->GetPopupSortingIndex(*this);
  CurrentInfo.SetValue(&info);
  if (!_tutorialUiElement) return;
  info.Apply(*_tutorialUiElement, *_template, *this);
  for (CommonTutorialPopupExt* ext : _exts.Exts()) ext->RefreshInfo(info);
}

void CommonTutorialMaskPopup::ApplyCurrentInfo() {
  if (const CommonTutorialUiInfo* info = CurrentInfo.Value()) RefreshStepInfo(*info);
}

void CommonTutorialMaskPopup::SwitchMask(bool hasMask) {
  if (_maskSwitcher)
    _maskSwitcher->SwitchActivity(hasMask);
  else
    _maskBGImage->SetTarget(hasMask ? _maskImage.Get() : nullptr);
}

void CommonTutorialMaskPopup::SetMaskSize(const glm::vec2& size) {
  if (_maskImage->SizeDelta() != size) _maskImage->SetSizeDelta(size);
}

void CommonTutorialMaskPopup::RefreshMaskPosition() {
  // The bright spot follows the pointer, so the pointer has to be placed first.
  if (_tutorialUiElement) _maskImage->SetPosition(_tutorialUiElement->Rect().Position());
}

void CommonTutorialMaskPopup::SetSibling(CommonTutorialSiblingType type, int index) {
  const size_t last = size_t(-1);
  const size_t place = type == CommonTutorialSiblingType::Last    ? last
                       : type == CommonTutorialSiblingType::First ? 0
                                                                  : size_t(std::max(index, 0));
  const SceneObject* parent = Owner().Parent();
  // Last is the largest size_t, so it is capped for the comparison: among 4 children it means
  // index 3, and a popup already there is not moved. A negative index counts as 0.
  if (Owner().SiblingIndex() != std::min(place, parent ? parent->ChildCount() - 1 : place))
    Owner().SetSiblingIndex(place);
}

}  // namespace game
