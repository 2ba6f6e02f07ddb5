#pragma once
#include "core/save/CorvanelSave.h"

namespace game {

/// What a manager remembers: `_saveData.Load()` takes the saved object, or makes one that lives as long as the manager
/// where nothing is loaded, as in a gallery.
template <class T>
class Saved {
 public:
  void Load() {
    _data = CorvanelSave::Instance().GetData<T>();
    if (_data) return;
    _own = std::make_unique<T>();
    _data = _own.get();
  }

  explicit operator bool() const { return _data; }
  T* operator->() const { return _data; }
  T& operator*() const { return *_data; }

 private:
  Ref<T> _data;
  std::unique_ptr<T> _own;
};

}  // namespace game
