#include "levels/exts/PlaceMusic.h"

namespace game {

REGISTER(PlaceMusic)

}  // namespace game
