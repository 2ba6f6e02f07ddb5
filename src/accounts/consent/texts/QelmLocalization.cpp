#include "accounts/consent/texts/QelmLocalization.h"

namespace game {

REGISTER(QelmLocalizationSettings)

}  // namespace game
