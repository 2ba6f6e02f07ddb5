#include "levels/model/CommonLevelExt.h"

#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(CommonLevelExt)

void CommonLevelExt::Create(CommonLevel& level) {
  _level = &level;
  if (!_isDisabled) CreateImpl();
}

}  // namespace game
