#pragma once
#include "core/Engine.h"

namespace game {

class WaitForComplete;

/// Names an asset that is loaded only when it is needed. However many wait for it, one load serves them all.
class AssetLinkBase : public Object {
 public:
  AssetLinkBase() = default;
  /// A copy takes what is loaded. What is loading comes to the original only.
  AssetLinkBase(const AssetLinkBase& other) : Object(other), _loadedAsset(other._loadedAsset) {}
  AssetLinkBase& operator=(const AssetLinkBase& other) {
    CancelLoadAsync();
    _loadedAsset = other._loadedAsset;
    return *this;
  }

  virtual bool IsLoaded() const { return _loadedAsset; }
  virtual bool IsEmpty() const { return false; }

  /// Loads when needed; none when that failed.
  Object* LoadedAsset();
  /// The loaded template's component, or the asset itself when it is of this kind.
  template <class T>
  T* GetLoadedAssetAs() {
    Object* loaded = LoadedAsset();
    if (auto* root = dynamic_cast<SceneObject*>(loaded))
      if (T* component = root->Get<T>()) return component;
    return dynamic_cast<T*>(loaded);
  }

  void Load();
  /// Inside this call when it is loaded already.
  void LoadAsync(const Callback<>& callback);
  /// A cancelled load leaves the task waiting.
  Task<> LoadAsyncTask();
  /// None when it is loaded already.
  std::shared_ptr<WaitForComplete> LoadAsyncRoutine();
  /// Only this caller no longer waits.
  void CancelLoadAsync(const Callback<>& callback);
  /// Nobody waits any more, and what still comes is ignored.
  void CancelLoadAsync();
  /// Only this link lets go: others may refer to the same asset.
  void Unload();

 protected:
  virtual Object* LoadAsset() = 0;
  virtual void LoadAssetAsync(int loadId) = 0;
  void CompleteLoadAsync(int loadId, Object* asset);

 private:
  Ref<Object> _loadedAsset;
  std::vector<Callback<>> _loadCallbacks;
  bool _isLoading = false;
  int _loadId = 0;
};

}  // namespace game
