#pragma once
#include "analytics/ResourceChangeInfo.h"
#include "core/lifecycle/Singleton.h"

namespace game {

class CommonRewardEntity;

/// Holds one kind of goods for the player.
struct IHandler {
  virtual ~IHandler() = default;
};

/// Tells views of changes. While that is switched off, changes count at once but are told later, all in one: so a
/// counter waits for the coins that fly to it.
struct IRefreshableHandler : IHandler {
  virtual void SwitchHandlerRefresh(bool canRefresh, bool withRefresh) = 0;
  virtual void RefreshHandler() = 0;
  /// Views are told with the next change only.
  void CollectWithoutUpdateBalance(CommonRewardEntity& reward, const ResourceChangeInfo& changeInfo);
  void EnableHandlerRefresh() { SwitchHandlerRefresh(true, true); }
  void DisableHandlerRefresh() { SwitchHandlerRefresh(false, true); }
};

/// `A` says what is added: an amount, or a skin.
template <class A>
struct IResourceHandler : IRefreshableHandler {
  virtual void AddResource(const A& addData, const ResourceChangeInfo& changeInfo) = 0;
  virtual void RemoveResource(const A& removeData, const ResourceChangeInfo& changeInfo) = 0;
  virtual void SetResource(const A& setData, const ResourceChangeInfo& changeInfo) = 0;
  using IRefreshableHandler::CollectWithoutUpdateBalance;
  virtual void CollectWithoutUpdateBalance(const A& data, const ResourceChangeInfo& changeInfo) = 0;
};

/// What all handlers do alike. `Interface` is what the kind offers beyond the common.
template <class A, class Interface>
class ResourceHandlerBase : public Interface {
 public:
  void AddResource(const A& addData, const ResourceChangeInfo& changeInfo) final {
    AddResourceImpl(addData, changeInfo);
    RefreshHandler();
  }
  void RemoveResource(const A& removeData, const ResourceChangeInfo& changeInfo) final {
    RemoveResourceImpl(removeData, changeInfo);
    RefreshHandler();
  }
  void SetResource(const A& setData, const ResourceChangeInfo& changeInfo) final {
    SetResourceImpl(setData, changeInfo);
    RefreshHandler();
  }
  void CollectWithoutUpdateBalance(const A& data, const ResourceChangeInfo& changeInfo) final {
    SwitchHandlerRefresh(false, true);
    AddResource(data, changeInfo);
    SwitchHandlerRefresh(true, false);
  }
  void SwitchHandlerRefresh(bool canRefresh, bool withRefresh) override {
    _canHandlerRefresh = canRefresh;
    if (canRefresh && withRefresh) RefreshHandler();
  }
  void RefreshHandler() override {
    if (_canHandlerRefresh) RefreshHandlerImpl();
  }

 protected:
  virtual void AddResourceImpl(const A& addData, const ResourceChangeInfo& changeInfo) = 0;
  virtual void RemoveResourceImpl(const A& removeData, const ResourceChangeInfo& changeInfo) = 0;
  virtual void SetResourceImpl(const A& setData, const ResourceChangeInfo& changeInfo) = 0;
  virtual void RefreshHandlerImpl() {}

 private:
  bool _canHandlerRefresh = true;
};

/// Base of the handlers of which there is one for each kind of goods.
template <class U, class A, class Interface = IResourceHandler<A>>
class ResourceHandler : public Singleton<U>, public ResourceHandlerBase<A, Interface> {
 public:
  /// A kind loads its data first and calls this last.
  void Initialize() override { this->EnableHandlerRefresh(); }
};

/// Base of those that belong to whoever makes them.
template <class A, class Interface = IResourceHandler<A>>
class RuntimeResourceHandler : public Object, public ResourceHandlerBase<A, Interface> {};

/// Keeps handlers that are components for as long as the program runs.
struct ResourceHandlerCreator {
  template <class H>
  static H& GetHandler() {
    SceneObject& root = HandlersRoot();
    H* handler = root.Get<H>();
    return handler ? *handler : root.Add<H>();
  }

 private:
  static SceneObject& HandlersRoot();
};

}  // namespace game
