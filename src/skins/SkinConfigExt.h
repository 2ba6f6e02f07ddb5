#pragma once
#include "core/Engine.h"

namespace game {

class SkinEntityExt;

/// A further rule of one skin, such as another way to get it.
class SkinConfigExt : public Object {
  FIELDS(SkinConfigExt, Object)
};

/// A rule that needs something of its own in every copy of the skin.
struct ICreateSkinEntityExt {
  virtual ~ICreateSkinEntityExt() = default;
  virtual std::unique_ptr<SkinEntityExt> CreateNewEntity() const = 0;
};

}  // namespace game
