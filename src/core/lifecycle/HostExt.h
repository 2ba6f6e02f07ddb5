#pragma once
#include "core/events/Listeners.h"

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
  void Dispose() {
    DisposeImpl();
    _heard.End();
  }

 protected:
  virtual void CreateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  THost* Host() const { return _host; }

  Listeners _heard;  // from `Initialize` to the next `Dispose`

 private:
  Ref<THost> _host;
};

/// One that can be asked how far it has come: in the midst of either step only one of the two is true.
template <class THost>
class StagedHostExt : public HostExt<THost> {
 public:
  bool IsInitialize() const { return _isInitialize; }
  bool IsFullInitialized() const { return _isFullInitialized; }

  void Initialize() {
    _isInitialize = true;
    this->InitializeImpl();
    _isFullInitialized = true;
  }
  void Dispose() {
    _isInitialize = false;
    HostExt<THost>::Dispose();
    _isFullInitialized = false;
  }

 private:
  bool _isInitialize = false;
  bool _isFullInitialized = false;
};

}  // namespace game
