/*
 * Registers the kinds of extras that reward looks can carry, such as icon scale.
 */
#include "resources/looks/RewardUiInfoExts.h"

namespace game {

REGISTER(ActionRewardUiInfoExt)
REGISTER(IconScaleRewardUiInfoExt)
REGISTER(SpriteRichTextRewardUiInfoExt)
REGISTER(AnimationKeyUiInfo)
REGISTER(ColoredTextRewardUiInfoExt)
REGISTER(ConditionRewardUiInfo)

}  // namespace game
