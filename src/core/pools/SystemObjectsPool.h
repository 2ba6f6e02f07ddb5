#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/pools/PoolContainer.h"

namespace game {

/// Plain objects of one class for reuse, the last returned first. Whoever takes one owns it until it is returned.
template <class T>
  requires std::is_base_of_v<IPoolEntity, T>
class SystemObjectsPool : public Singleton<SystemObjectsPool<T>> {
 public:
  std::unique_ptr<T> GetObject() {
    std::unique_ptr<T> taken;
    if (_objectPool.empty()) {
      taken = std::make_unique<T>();
      ++_created;
    } else {
      taken = std::move(_objectPool.back());
      _objectPool.pop_back();
    }
    taken->SwitchPoolObjectActivity(true);
    return taken;
  }
  void ReturnObject(std::unique_ptr<T> object) {
    object->SwitchPoolObjectActivity(false);
    _objectPool.push_back(std::move(object));
  }
  int Created() const { return _created; }

 private:
  std::vector<std::unique_ptr<T>> _objectPool;
  int _created = 0;
};

}  // namespace game
