#pragma once
#include "characters/CharacterState.h"
#include "characters/exts/CharacterExtensionBase.h"
#include "core/lifecycle/ExtController.h"
#include "core/values/BoolValuesList.h"
#include "levels/markers/WocTypes.h"

namespace engine {
class Collider;
class Material;
}  // namespace engine

namespace game {

class CharacterAnimatorController;
class CharacterComboSkinController;
class CharacterHealthComponent;
class CharacterImplementation;
class CharacterRagdollController;
class CharacterVisibilityController;
class CharacterWeaponControllerGame;
class CharacterWorldObjectConnectorUiElement;
class CollisionEntity;
class EffectSpawner;
class LevelBase;
class LevelEntityId;
class WeaponBase;
struct CharacterColorArenaInfo;

/// Why nobody can hurt a character just now.
struct ImmortalReasons {
  static constexpr const char* Stun = "stun";
  static constexpr const char* Rage = "rage";
  static constexpr const char* Teleport = "teleport";
  static constexpr const char* OutOfSight = "out_of_sight";
  static constexpr const char* Entry = "entry";  // on his way into a second try
  static constexpr const char* Won = "won";
};

/// A figure that fights: the player's, or an opponent's. It knows its state and what becomes of a hit; the parts do
/// the rest. Its level takes it through its life.
class Character : public Component, public IWocTarget {
  FIELDS(Character, Component, _id, _damagedDuration, _characterImplementation, _characterWeaponController,
         _characterRagdollController, _comboSkinController, _healthComponent, _characterAnimator, _root,
         _characterInfoTarget, _characterInfoHeight, _killEffect, _damageEffect, _killMaterial, _hands, _attachPoint,
         _hasCharacterInfo, _canShowCharacterDamage, _existedWeapons, _characterWocTemplate, _blockWeaponCollider,
         _teleportPoints, _hideCharacterEffect, _teleportCharacterEffect, _teleportLine, _teleportDuration,
         _arrivalPose, _exts1, _exts2, _exts3)
 public:
  Event<game::CharacterState> OnStateChanged;
  Event<Character&> OnKilled;

  game::CharacterState CharacterState() const { return _characterState; }
  /// Refused while a stun lasts.
  void SetCharacterState(game::CharacterState state);
  bool CanEntryToState(game::CharacterState state) const;
  bool IsDamaged() const {
    return _characterState == game::CharacterState::Damaged || _characterState == game::CharacterState::Killed;
  }
  bool CanDamage() const { return _characterState != game::CharacterState::Damaged; }
  /// Ends a stun early.
  void FinishDamage();

  bool IsImmortally() const;
  /// As long as any reason holds.
  void SetImmortally(const std::string& reason, bool isImmortally);
  void ClearImmortally() { _immortally.Clear(); }
  bool IsImmortallyByLevel() const { return _isImmortallyByLevel; }
  void SetImmortallyByLevel(bool isImmortally) { _isImmortallyByLevel = isImmortally; }

  // By its level.
  void Initialize(LevelBase& level);
  void Dispose();
  void StartLevel();
  void FinishLevel();
  void Refresh(float deltaTime);
  void BlockAll();

  /// Whether the standing figure may be moved, or holds its place.
  void SwitchConstraints(bool isMoving);
  void SwitchBlockWeaponCollider(bool isActive);
  void SwitchVisualActivity(bool isActive);
  /// His effects and the trails of his weapons in the colour that he has in an arena.
  void SetArenaColorInfo(const CharacterColorArenaInfo& info);
  /// Hidden for a moment, then with its attach point at this place.
  void TeleportCharacter(const glm::vec3& point, const Callback<>& callback);

  LevelBase* Level() const { return _level; }
  LevelEntityId* Id() const { return _id; }
  ExtController<CharacterExtensionBase>& Exts() { return _exts; }
  float DamagedDuration() const { return _damagedDuration; }
  Transform* Root() const { return _root; }
  game::CharacterRagdollController* CharacterRagdollController() const { return _characterRagdollController; }
  CharacterWeaponControllerGame* CharacterWeaponController() const { return _characterWeaponController; }
  CharacterHealthComponent* HealthComponent() const { return _healthComponent; }
  game::CharacterImplementation* CharacterImplementation() const { return _characterImplementation; }
  CharacterComboSkinController* ComboSkinController() const { return _comboSkinController; }
  game::CharacterVisibilityController* CharacterVisibilityController() const;
  CharacterAnimatorController* CharacterAnimator() const { return _characterAnimator; }
  const std::vector<Ref<CollisionEntity>>& Hands() const { return _hands; }
  CollisionEntity& AttachPoint() const { return *_attachPoint; }
  bool HasCharacterInfo() const { return _hasCharacterInfo; }
  bool CanShowCharacterDamage() const { return _canShowCharacterDamage; }
  const std::vector<Ref<Transform>>& TeleportPoints() const { return _teleportPoints; }
  CharacterWorldObjectConnectorUiElement* CharacterWocTemplate() const { return _characterWocTemplate; }
  /// Where marks on the screen belong.
  glm::vec3 WorldObjectPosition() const override;
  Transform* CenterPoint() const;
  EffectSpawner* TeleportCharacterEffect() const { return _teleportCharacterEffect; }

  void OnCreated() override;

 private:
  void ApplyState(game::CharacterState from, game::CharacterState to);
  void MeasureHat();
  void HealthDamaged();
  void HealthKilled();
  void SpawnAlongBlow(EffectSpawner* effect) const;
  Task<> StayDamaged();
  Task<> Teleport(glm::vec3 point, Callback<> callback);

  Ref<LevelEntityId> _id;
  float _damagedDuration = 0.6f;
  Ref<game::CharacterImplementation> _characterImplementation;
  Ref<CharacterWeaponControllerGame> _characterWeaponController;
  Ref<game::CharacterRagdollController> _characterRagdollController;
  Ref<CharacterComboSkinController> _comboSkinController;
  Ref<CharacterHealthComponent> _healthComponent;
  Ref<CharacterAnimatorController> _characterAnimator;
  Ref<Transform> _root;
  Ref<Transform> _characterInfoTarget;
  float _characterInfoHeight = 0;  // above it at least, for who carries something over his hat
  Ref<EffectSpawner> _killEffect, _damageEffect;
  Ref<Material> _killMaterial;
  std::vector<Ref<CollisionEntity>> _hands;
  Ref<CollisionEntity> _attachPoint;  // arrives where the figure is sent
  bool _hasCharacterInfo = false;
  bool _canShowCharacterDamage = false;
  std::vector<Ref<WeaponBase>> _existedWeapons;  // in its template
  Ref<CharacterWorldObjectConnectorUiElement> _characterWocTemplate;
  Ref<Collider> _blockWeaponCollider;
  std::vector<Ref<Transform>> _teleportPoints;
  Ref<EffectSpawner> _hideCharacterEffect, _teleportCharacterEffect, _teleportLine;
  float _teleportDuration = 0.12f;  // real seconds
  std::string _arrivalPose = "Dangle";
  std::vector<std::unique_ptr<CharacterExtensionBase>> _exts1, _exts2, _exts3;

  Ref<LevelBase> _level;
  ExtController<CharacterExtensionBase> _exts{this};
  game::CharacterState _characterState = game::CharacterState::None;
  float _hatHeight = 0;  // above the middle of his head
  bool _isDamageFinished = true;
  OrBoolValuesList _immortally;
  bool _isImmortallyByLevel = false;
  bool _isInitialized = false;
  Task<> _damageTimer;
  Task<> _teleportTimer;
  Listeners _heard;
};

}  // namespace game
