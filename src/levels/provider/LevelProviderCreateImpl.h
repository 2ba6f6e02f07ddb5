#pragma once
#include "core/Engine.h"

namespace game {

class LevelProvider;

/// Chosen by a list of locations: which class of provider serves it.
class LevelProviderCreateImpl : public Object {
  FIELDS(LevelProviderCreateImpl, Object)
 public:
  virtual std::unique_ptr<LevelProvider> CreateProvider() const = 0;
};

class DefaultLevelProviderCreateImpl : public LevelProviderCreateImpl {
  FIELDS(DefaultLevelProviderCreateImpl, LevelProviderCreateImpl)
 public:
  std::unique_ptr<LevelProvider> CreateProvider() const override;
};

}  // namespace game
