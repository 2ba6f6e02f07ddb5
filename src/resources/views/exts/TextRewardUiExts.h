#pragma once
#include "core/utils/MathUtils.h"
#include "engine/maths/Color.h"
#include "resources/views/RewardUiExt.h"

namespace game {

class TextUniversal;

/// What the reward is called.
class RewardNameUiExt : public RewardUiExt {
  FIELDS(RewardNameUiExt, RewardUiExt, _nameText, _nameFormat)
 protected:
  void InitializeImpl() override;

 private:
  Ref<TextUniversal> _nameText;
  std::string _nameFormat = "{0}";
};

/// How much there is of it, as a number.
class ValueRewardUiExt : public RewardUiExt {
  FIELDS(ValueRewardUiExt, RewardUiExt, _text, _textFormat)
 public:
  void Refresh() override;

 private:
  Ref<TextUniversal> _text;
  std::string _textFormat = "{0}";
};

class RewardNameAndTextValueUiExt : public RewardUiExt {
  FIELDS(RewardNameAndTextValueUiExt, RewardUiExt, _nameValueText, _nameFormat)
 public:
  void Refresh() override;

 private:
  Ref<TextUniversal> _nameValueText;
  std::string _nameFormat = "Name:{0} Value:{1}";
};

/// The amount once more, as the view itself writes it.
class TextRewardUiExt : public RewardUiExt {
  FIELDS(TextRewardUiExt, RewardUiExt, _rewardText, _valueRoundType)
 public:
  TextUniversal* RewardText() const { return _rewardText; }
  void Refresh() override;

 private:
  Ref<TextUniversal> _rewardText;
  ValueRoundType _valueRoundType = ValueRoundType::None;
};

/// Takes the colour from the reward's look; see `ColoredTextRewardUiInfoExt`.
class ColoredTextRewardViewExt : public RewardUiExt {
  FIELDS(ColoredTextRewardViewExt, RewardUiExt, _text)
 public:
  void Refresh() override;

 protected:
  void CreateImpl() override;

 private:
  Ref<TextUniversal> _text;
  Color _ownColor;
};

}  // namespace game
