#include "characters/weapons/MeshKnife.h"

namespace game {

REGISTER(MeshKnife)

}  // namespace game
