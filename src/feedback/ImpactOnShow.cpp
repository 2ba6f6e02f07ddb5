#include "feedback/ImpactOnShow.h"

namespace game {

REGISTER(ImpactOnShow)

}  // namespace game
