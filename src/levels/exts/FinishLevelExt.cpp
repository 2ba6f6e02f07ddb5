#include "levels/exts/FinishLevelExt.h"

namespace game {

REGISTER(FinishImplementation)
REGISTER(FinishLevelExt)

void FinishLevelExt::CreateImpl() { _implementation->Create(*Level()); }

void FinishLevelExt::InitializeImpl() {
  _implementation->PreInitialize();
  _implementation->Initialize();
}

void FinishLevelExt::StartLevel() { _implementation->StartLevel(); }
void FinishLevelExt::PreFinishLevel() { _implementation->FinishLevel(); }
void FinishLevelExt::DisposeImpl() { _implementation->Dispose(); }

}  // namespace game
