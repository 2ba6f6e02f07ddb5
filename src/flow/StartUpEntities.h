#pragma once
#include "core/loading/GameInitializeEntityBase.h"

namespace game {

// The tasks that bring the game up. Which scene runs which, and what waits for what, is configuration.

/// Outside services, sign-in and everything that was saved.
class ServicesGameInitializeEntity : public GameInitializeEntityBase {
  FIELDS(ServicesGameInitializeEntity, GameInitializeEntityBase)
 protected:
  Task<> Load() override;
};

/// The player's consents, and the name under which services may know them.
class VelorConsentFlowInitializeEntity : public GameInitializeEntityBase {
  FIELDS(VelorConsentFlowInitializeEntity, GameInitializeEntityBase)
 protected:
  Task<> Load() override;
};

/// The managers that everything else relies on. They read what was saved: to be run after the services.
class CommonStartGameInitializeEntity : public GameInitializeEntityBase {
  FIELDS(CommonStartGameInitializeEntity, GameInitializeEntityBase)
 protected:
  Task<> Load() override;
};

/// The menu.
class LocalGameInitializeEntity : public GameInitializeEntityBase {
  FIELDS(LocalGameInitializeEntity, GameInitializeEntityBase)
 protected:
  Task<> Load() override;
};

}  // namespace game
