#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

namespace game {

/// A tag: what carries the same asset is of the same kind, as all enemies are.
class LevelEntityId : public Asset {
  FIELDS(LevelEntityId, Asset)
};

}  // namespace game
