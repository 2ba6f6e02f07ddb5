#include "skins/views/OverrideSkinUiRewardInfoExt.h"

#include "skins/views/SkinView.h"

namespace game {

REGISTER(OverrideSkinUiRewardInfoExt)

}  // namespace game
