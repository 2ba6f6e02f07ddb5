#pragma once
#include "analytics/ResourceChangeInfo.h"
#include "core/time/DelayManager.h"

namespace game {

/// Gathers reports for a frame and sends those that belong together as one. Derived classes say which do, and how.
template <class T>
class BatchedAnalyticsSender : public Object {
 public:
  void Enqueue(const T& item) {
    const std::string key = GetKey(item);
    const auto same = std::find_if(_pending.begin(), _pending.end(), [&](const auto& one) { return one.first == key; });
    if (same == _pending.end())
      _pending.emplace_back(key, item);
    else
      same->second = Merge(same->second, item);
    if (!std::exchange(_flushScheduled, true))
      DelayManager::Instance().ExecuteBeforeLateUpdate({this, &BatchedAnalyticsSender::Flush});
  }

  /// For changes of a currency: those with one reason belong together.
  static std::string BuildChangeInfoKey(const std::string& id, const ResourceChangeInfo& changeInfo) {
    return fmt::format("{}|{}|{}|{}", id, changeInfo.Placement, changeInfo.Purpose, changeInfo.PurchaseType);
  }

 protected:
  virtual std::string GetKey(const T& item) const = 0;
  virtual T Merge(const T& existing, const T& incoming) const = 0;
  virtual void Send(const T& item) = 0;

 private:
  void Flush() {
    _flushScheduled = false;
    for (const auto& [key, item] : std::exchange(_pending, {})) Send(item);
  }

  std::vector<std::pair<std::string, T>> _pending;  // in the order in which they came
  bool _flushScheduled = false;
};

}  // namespace game
