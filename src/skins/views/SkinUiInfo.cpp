#include "skins/views/SkinUiInfo.h"

#include "core/utils/EnumUtils.h"
#include "skins/views/SkinView.h"

namespace game {

using Member = SkinUiInfoSelection;

REGISTER(SkinComplexUiInfoSetups)
REGISTER(SkinSpecificUiInfoSetups)
REGISTER(SkinAdditionalUiInfoSetups)
REGISTER(SkinComplexUiInfo)

void SkinUiInfo::OnRead() {
  const auto select = [this](bool isGiven, Member member) {
    if (isGiven) _selection = Member(int32_t(_selection) | int32_t(member));
  };
  select(_uiElement, Member::UiElement);
  select(_size != glm::vec2(0), Member::Size);
  select(_customBool1, Member::CustomBool1);
  select(_customBool2, Member::CustomBool2);
}

void SkinUiInfo::SetupFromInfo(const IUiInfo& source) {
  const auto* from = dynamic_cast<const SkinUiInfo*>(&source);
  if (!from) return;
  const auto take = [&](Member member, auto SkinUiInfo::* value) {
    if (TryAddInSelection(member, from->_selection)) this->*value = from->*value;
  };
  take(Member::UiElement, &SkinUiInfo::_uiElement);
  take(Member::Size, &SkinUiInfo::_size);
  take(Member::CustomBool1, &SkinUiInfo::_customBool1);
  take(Member::CustomBool2, &SkinUiInfo::_customBool2);
}

bool SkinUiInfo::TryAddInSelection(Member flag, Member sourceSelection) {
  if (EnumUtils::ContainsFlag(_selection, flag) || !EnumUtils::ContainsFlag(sourceSelection, flag)) return false;
  _selection = Member(int32_t(_selection) | int32_t(flag));
  return true;
}

void SkinUiInfo::Validate(std::string_view id) const {
  if (!_uiElement) log::Error("No skin ui element {}", id);
}

std::string SkinUiInfo::ToString() const {
  return fmt::format("Tag:{} Ui:{} Size:{}x{}", _tag, _uiElement ? _uiElement->Owner().Name() : "", _size.x, _size.y);
}

}  // namespace game
