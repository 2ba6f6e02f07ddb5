/*
 * Deals skins and weapons to opponents from pools that shrink as they are used. Fill sets the
 * pools and has to come before Draw. Draw sets the player's own pieces aside, checks the stock,
 * deals, and puts the pieces set aside back. What it dealt stays out for one more fight, in _used.
 */
#include "modes/arena/lobby/ArenaOpponents.h"

#include "core/collections/ListUtills.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"

namespace game {

namespace {

// Needs a pool that is not empty, which Draw checks beforehand. Removing the piece keeps it from
// being dealt twice in a fight.
template <class T>
Ref<T> TakeRandom(std::vector<Ref<T>>& pool) {
  const auto at = pool.begin() + Random::Range(0, int(pool.size()));
  const Ref<T> taken = *at;
  pool.erase(at);
  return taken;
}

/// The player's own one, while he may not meet it.
template <class T>
std::vector<Ref<T>> HoldOut(std::vector<Ref<T>>& pool, const T* own) {
  std::vector<Ref<T>> held;
  // Compared by Id, not by object, and every match is removed. Without an own piece nothing is
  // held.
  std::erase_if(pool, [&](const Ref<T>& one) {
    if (!own || one->Id() != own->Id()) return false;
    held.push_back(one);
    return true;
  });
  return held;
}

template <class T>
void Append(std::vector<T>& list, const std::vector<T>& more) {
  list.insert(list.end(), more.begin(), more.end());
}

void Require(bool isEnough, const char* what, int count) {
  if (!isEnough) throw std::runtime_error(fmt::format("the arena has too few {} for {} opponents", what, count));
}

}  // namespace

void ArenaOpponents::Fill(const std::vector<Ref<CharacterSkinReward>>& skins,
                          const std::vector<Ref<WeaponSkinReward>>& weapons) {
  _free = {skins, weapons};
  _used.clear();
}

std::vector<EnemyArenaLevelSettings> ArenaOpponents::Draw(int count, const Source& source) {
  // Reorders the caller's list itself. The opponents take its first entries, so their colours are
  // random and no entry is used twice.
  ListUtills::Shuffle(source.Colors);
  const auto heldSkins = HoldOut(_free.Skins, source.PlayerSkin.Get());
  const auto heldWeapons = HoldOut(_free.Weapons, source.PlayerWeapon.Get());
  const size_t wanted = size_t(count);
  // Counted without the player's piece and those of the last fight. Two opponents in each fight
  // thus need five skins: two now, two from before and one worn by the player.
  Require(_free.Skins.size() >= wanted, "skins", count);
  Require(_free.Weapons.size() >= wanted, "weapons", count);
  Require(source.Colors.size() >= wanted, "colours", count);
  const std::vector<CharacterCountryInfo> people = source.Countries.RandomInfos(count);
  Require(people.size() >= wanted, "names", count);

  std::vector<EnemyArenaLevelSettings> opponents(wanted);
  Set used;
  for (size_t i = 0; i < wanted; ++i) {
    EnemyArenaLevelSettings& one = opponents[i];
    one.Weapon = used.Weapons.emplace_back(TakeRandom(_free.Weapons));
    one.Skin = used.Skins.emplace_back(TakeRandom(_free.Skins));
    one.ColorInfo = source.Colors[i];
    one.CountryInfo = people[i];
  }
  _used.push_back(std::move(used));
  Append(_free.Skins, heldSkins);
  Append(_free.Weapons, heldWeapons);
  // After the second fight the first one's pieces return, while the second one's stay out during
  // the third draw.
  if (_used.size() > 1) {
    Append(_free.Skins, _used.front().Skins);
    Append(_free.Weapons, _used.front().Weapons);
    _used.pop_front();
  }
  return opponents;
}

}  // namespace game
