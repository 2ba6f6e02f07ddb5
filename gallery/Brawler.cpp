#include "characters/Character.h"
#include "characters/behaviour/CharacterImplementation.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/maths/Random.h"
#include "levels/fights/LevelBase.h"

namespace gallery {
namespace {

using namespace game;

/// Goes to its weapon and throws it at somebody, again and again, as a hasty player does.
class Brawler : public CharacterImplementation {
  FIELDS(Brawler, CharacterImplementation)
 public:
  void StartLevel() override { _fight = Fight(); }
  void Dispose() override { _fight.Stop(); }

 private:
  Task<> Fight() {
    while (true) {
      co_await Seconds(double(Random::Range(0.3f, 1.4f)));
      Character().FinishDamage();
      Character().CharacterWeaponController()->StartAttack();
      co_await Seconds(double(Random::Range(0.05f, 0.8f)));
      Character().CharacterWeaponController()->Attack({Aim(), Random::Range(0.5f, 1.f), true});
      Character().CharacterWeaponController()->FinishAttack();
    }
  }

  glm::vec2 Aim() {
    const auto& all = Character().Level()->Characters();
    const game::Character& target = *all[size_t(Random::Range(0, int(all.size())))];
    const glm::vec2 way(target.CenterPoint()->Position() - Character().CenterPoint()->Position());
    const glm::vec2 direction =
        (glm::length(way) > 0.1f ? glm::normalize(way) : glm::vec2(0, 1)) + Random::InDisc() / 4.f;
    return glm::normalize(direction);
  }

  Task<> _fight;
};
REGISTER(Brawler)

}  // namespace
}  // namespace gallery
