#include "skins/views/OverrideSkinUiRewardInfoExt.h"

namespace game {

REGISTER(OverrideSkinUiRewardInfoExt)

}  // namespace game
