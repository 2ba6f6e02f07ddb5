#pragma once
#include "characters/behaviour/PlayerCharacterImplementation.h"
#include "modes/arena/fighters/IArenaCharacterImplementation.h"

namespace game {

/// The player in an arena: what he throws comes back to him, and nobody hurts him where he cannot be seen.
class PlayerArenaCharacterImplementation : public PlayerCharacterImplementation, public IArenaCharacterImplementation {
  FIELDS(PlayerArenaCharacterImplementation, PlayerCharacterImplementation, _destroyWeaponTime)
 public:
  bool IsImmortally() const override { return _isImmortally; }
  void Initialize() override;
  void Dispose() override;
  void StartLevel() override;
  void Refresh() override;
  void Damaged() override;
  void FinishDamaged() override;

 protected:
  void PointerDown(const glm::vec2& position) override;
  void PointerUp() override;
  void AnybodyDamaged(DamageInfo& info) override;
  game::Character& ArenaCharacter() const override { return Character(); }

 private:
  Task<> ReturnWeapon();

  float _destroyWeaponTime = 1.2f;

  Task<> _weaponReset;
  bool _isImmortally = false;
  bool _isActiveInput = false;
};

}  // namespace game
