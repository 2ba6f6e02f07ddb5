#pragma once
#include "core/utils/MathUtils.h"
#include "engine/maths/Color.h"
#include "resources/rewards/CommonRewardEntity.h"

namespace engine {
class Image;
}

namespace game {

class ImageUniversal;
class SwitchableUiElementBase;
class TextUniversal;

/// Shows the amount of a reward, its icon and a pad behind it. What its look leaves open stays as the template has it.
class RewardElementBase : public Component {
  FIELDS(RewardElementBase, Component, _rewardText, _rewardImage, _padImage, _padImageSwitcher)
 public:
  /// Writes the amount. Its rounded value becomes the reward's own: what is shown is what one gets.
  static void ShowAmount(TextUniversal* text, CommonRewardEntity& entity, const RewardUiInfo& info,
                         ValueRoundType roundType);

 protected:
  void ShowReward(CommonRewardEntity& entity, const RewardUiInfo& info, ValueRoundType roundType);
  TextUniversal* RewardText() const { return _rewardText; }
  Image* RewardImage() const { return _rewardImage; }

 private:
  /// What the template shows where a look says nothing.
  struct OwnLook {
    Ref<Sprite> icon, pad;
    Color padColor;
  };
  void ShowIcon(const RewardUiInfo& info);
  void ShowPad(const RewardUiInfo& info);

  Ref<TextUniversal> _rewardText;
  Ref<Image> _rewardImage;
  Ref<ImageUniversal> _padImage;
  Ref<SwitchableUiElementBase> _padImageSwitcher;
  std::optional<OwnLook> _ownLook;
};

}  // namespace game
