#include "skins/unlocks/SkinGetSocialExt.h"

namespace game {

REGISTER(SocialGetSkinConfigExt)

}  // namespace game
