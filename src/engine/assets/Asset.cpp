#include "engine/assets/Asset.h"

namespace engine {

REGISTER(Asset)

}  // namespace engine
