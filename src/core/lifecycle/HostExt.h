#pragma once
#include "core/Engine.h"

namespace game {

/// Base of extensions that their host takes through its own life, mostly with an `ExtController`.
template <class THost>
class HostExt : public Object {
 public:
  void Create(THost& host) {
    _host = &host;
    CreateImpl();
  }
  void Initialize() { InitializeImpl(); }
  void Dispose() { DisposeImpl(); }

 protected:
  virtual void CreateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  THost* Host() const { return _host; }

 private:
  Ref<THost> _host;
};

}  // namespace game
