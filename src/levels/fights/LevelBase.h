#pragma once
#include "levels/fights/CharactersLevelExt.h"
#include "levels/fights/FightFinale.h"
#include "levels/model/CommonLevel.h"

namespace game {

class LocalStatisticsData;
class PlayerConnector;

/// A level with characters. What their deaths mean is decided by the classes that derive from it.
class LevelBase : public CommonLevel {
  FIELDS(LevelBase, CommonLevel, _characterInfoConnector, _playerConnector)
 public:
  game::CharactersLevelExt* CharactersLevelExt() const { return _charactersLevelExt; }
  Character* Player() const;
  const std::vector<Ref<Character>>& Characters() const;
  const std::vector<Ref<Character>>& Enemies() const;
  int KilledEnemiesCount() const;

  /// From here on characters act, and things may break.
  void StartFight();
  /// Nobody acts or is hurt any more.
  void BlockAfterFinish();

  /// Whether the key of this level was found, now or in an earlier attempt.
  const game::LastLevelInfo& LastLevelInfo() const { return _lastLevelInfo; }
  void SetKeyCollected(bool isCollected);
  void RefreshLastLevelInfo(const game::LastLevelInfo& info);
  void RefreshLastLevelInfo() { RefreshLastLevelInfo(_lastLevelInfo); }

  Transform* PlayableGameCenterPoint() const override;

 protected:
  Component* WorldObjectConnector(const std::string& type) const override;
  void CreateImpl() override;
  void InitializeImpl() override;
  void PreFinishImpl(bool isWin) override;

  /// It ends. The beaten is whom the last blow hit, if he is still to be seen.
  void WinWith(Character& winner, Character* beaten = nullptr);
  void LoseWith(Character& player, const std::string& finishType = {});
  void Celebrate(Character& winner);
  /// All characters are initialized.
  virtual void InitCharacters() {}
  /// He is in none of the lists any more.
  virtual void CharacterOnKilled(Character&) {}

 private:
  void SwitchBreakables(bool canBreak);
  void OnPlayerRemoved(Character* player);
  void OnPlayerChanged(Character* player);

  Ref<CharacterWorldObjectConnector> _characterInfoConnector;
  Ref<PlayerConnector> _playerConnector;

  Ref<game::CharactersLevelExt> _charactersLevelExt;
  Ref<LocalStatisticsData> _localStatisticsData;
  game::LastLevelInfo _lastLevelInfo;
  FightFinale _finale{*this};
};

}  // namespace game
