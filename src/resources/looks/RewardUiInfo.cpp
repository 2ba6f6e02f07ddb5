/*
 * Merges reward looks from several sources, where the first source to set a member wins. The bits
 * in _selection record which members are set. OnRead derives them from the values, and
 * SetupFromInfo then copies what the source has and the target lacks, so special sources must be
 * applied before general ones.
 */
#include "resources/looks/RewardUiInfo.h"

#include "engine/text/Sprite.h"
#include "resources/looks/RewardUiInfoSetups.h"
#include "resources/views/EditorRewardUiElement.h"
#include "resources/views/RewardView.h"

namespace game {

REGISTER(RewardUiInfoExt)
REGISTER(RewardComplexUiInfoSetups)
REGISTER(RewardSpecificUiInfoSetups)
REGISTER(RewardAdditionalUiInfoSetups)
REGISTER(RewardComplexUiInfo)

RewardUiInfoExt::~RewardUiInfoExt() = default;

RewardUiInfo::RewardUiInfo(engine::Sprite* sprite, std::string name) : _sprite(sprite), _name(std::move(name)) {
  // Marks the given sprite and name as set; without their bits SetupFromInfo would not pass them
  // on.
  OnRead();
}

void RewardUiInfo::OnRead() {
  using Member = RewardUiInfoSelection;
  // A default look supplies the values that count as unset. Bits are only added here, so one
  // already in _selection survives: a size of 0 can still count as set if its bit was given.
  const RewardUiInfo usual;
  if (_uIElement) Select(Member::UiElement);
  if (_sprite) Select(Member::MainSprite);
  if (_hasPad) Select(Member::HasPad);
  if (_padSprite) Select(Member::PadSprite);
  if (_padColor != usual._padColor) Select(Member::PadColor);
  if (!_name.empty()) Select(Member::Name);
  if (_textFormat != usual._textFormat) Select(Member::TextFormat);
  if (_size != usual._size) Select(Member::Size);
  if (_editorUiElement) Select(Member::EditorUiElement);
  if (!_exts.empty()) Select(Member::Exts);
}

void RewardUiInfo::SetupFromInfo(const IUiInfo& source) {
  const auto* from = dynamic_cast<const RewardUiInfo*>(&source);
  if (!from) return;
  // The tag has no bit, so being empty is what marks it as unset.
  if (_tag.empty()) _tag = from->_tag;
  using Member = RewardUiInfoSelection;
  // If the target has Name and the source has Name and Size, only Size is copied. Selecting it
  // then shields it from later sources.
  const auto take = [&](Member member, auto RewardUiInfo::* value) {
    if (!from->Has(member) || Has(member)) return;
    this->*value = from->*value;
    Select(member);
  };
  take(Member::UiElement, &RewardUiInfo::_uIElement);
  take(Member::MainSprite, &RewardUiInfo::_sprite);
  take(Member::HasPad, &RewardUiInfo::_hasPad);
  take(Member::PadSprite, &RewardUiInfo::_padSprite);
  take(Member::PadColor, &RewardUiInfo::_padColor);
  take(Member::Name, &RewardUiInfo::_name);
  take(Member::TextFormat, &RewardUiInfo::_textFormat);
  take(Member::Size, &RewardUiInfo::_size);
  take(Member::EditorUiElement, &RewardUiInfo::_editorUiElement);

  // Extras merge by class, so they bypass the lambda, which would skip them all once the target
  // had the bit.
  if (!from->Has(Member::Exts)) return;
  Select(Member::Exts);
  for (const auto& ext : from->_exts) {
    // Extras added earlier in this loop are compared too, so a second one of the same class in the
    // source is dropped.
    const auto isSame = [&](const auto& own) { return &own->Class() == &ext->Class(); };
    if (std::any_of(_exts.begin(), _exts.end(), isSame)) continue;
    // A copy: the source may belong to a screen, which ends before the game does.
    _exts.emplace_back(static_cast<RewardUiInfoExt*>(CopyObject(*ext).release()));
  }
}

std::string RewardUiInfo::ToString() const {
  const auto name = [](const Asset* asset) { return asset ? asset->Name() : ""; };
  return fmt::format(
      "Tag:{} Selection:{}\nUi:{} Sprite:{} HasPad:{} PadSprite:{} PadColor:{} Name:{} TextFormat:{} Size:{}x{}", _tag,
      int32_t(_selection), _uIElement ? _uIElement->Owner().Name() : "", name(_sprite), _hasPad, name(_padSprite),
      _padColor.ToText(), _name, _textFormat, _size.x, _size.y);
}

}  // namespace game
