#pragma once
#include "core/Engine.h"

namespace game {

class BotStateLinkBase;
class BotStateSettingsBase;
class Character;
class EnemyImplementationBase;

/// One thing that an opponent can be busy with. Each link of his graph has one, which is entered again and again.
class BotStateBase : public Object {
 public:
  Ref<game::Character> Character;
  Ref<game::EnemyImplementationBase> EnemyImplementation;  // none when somebody else decides for him
  Ref<BotStateSettingsBase> Settings;                      // none when his template has none for this state
  Ref<BotStateLinkBase> Link;

  /// Whether it may begin now.
  virtual bool CanEntry() const = 0;
  /// Whether an ordinary link may lead out of it.
  bool CanExit() const { return _canExit; }
  void SetCanExit(bool canExit) { _canExit = canExit; }

  virtual void Create() {}  // once
  virtual void Initialize() {}
  virtual void StateEntry() { _canExit = false; }
  virtual void UpdateState(float /*deltaTime*/) {}
  virtual void StateExit() {}
  virtual void Dispose() {}  // after each exit, and when he dies meanwhile

 protected:
  /// Fails when the template lacks settings that this state cannot do without.
  template <class T>
  T& RequiredSettings() const;

 private:
  bool _canExit = false;
};

}  // namespace game
