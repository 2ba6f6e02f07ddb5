#pragma once
#include "core/collections/ListUtills.h"
#include "core/values/RefreshedList.h"

namespace game {

/// Values of several writers, each under a priority of its own. The highest one counts.
///
///   _looks.SetValue(10, wet);      _looks.MustPriorityValue();
template <class T>
class PriorityValuesList : public RefreshedList {
 public:
  struct PriorityInfo {
    int Order = 0;
    int ValueIndex = 0;
  };

  void SetValue(int order, const T& value) {
    if (const PriorityInfo* known = TryGetValue(order)) {
      _values[size_t(known->ValueIndex)] = value;
    } else {
      ++_uniqueCount;
      const auto isHigher = [order](const PriorityInfo& info) { return info.Order > order; };
      const auto place = std::partition_point(_priorityInfos.begin(), _priorityInfos.end(), isHigher);
      _priorityInfos.insert(place, {order, int(_values.size())});
      _values.push_back(value);
    }
    IsChanged.SetValue(true);
  }
  void RemoveValue(int order) {
    const PriorityInfo* known = TryGetValue(order);
    if (!known) return;
    const int index = known->ValueIndex;
    _values.erase(_values.begin() + index);
    _priorityInfos.erase(_priorityInfos.begin() + (known - _priorityInfos.data()));
    for (PriorityInfo& info : _priorityInfos)
      if (info.ValueIndex > index) --info.ValueIndex;
    IsChanged.SetValue(true);
  }

  /// `Default` for an absent one.
  T GetValue(int order) const {
    const PriorityInfo* known = TryGetValue(order);
    return known ? _values[size_t(known->ValueIndex)] : Default();
  }
  /// None for an absent one.
  const PriorityInfo* TryGetValue(int order) const {
    const auto found = std::find_if(_priorityInfos.begin(), _priorityInfos.end(),
                                    [order](const PriorityInfo& info) { return info.Order == order; });
    return found == _priorityInfos.end() ? nullptr : &*found;
  }
  T MustPriorityValue() const {
    return _priorityInfos.empty() ? Default() : _values[size_t(_priorityInfos.front().ValueIndex)];
  }
  /// Of the highest ones, so many at most.
  std::vector<T> ResultPriorityValue(int count) const {
    std::vector<T> values;
    for (const PriorityInfo& info : _priorityInfos)
      if (int(values.size()) < count) values.push_back(_values[size_t(info.ValueIndex)]);
    return values;
  }
  /// In the order in which they came.
  const std::vector<T>& Values() const { return _values; }
  /// Priorities that were ever used.
  int UniqueCount() const { return _uniqueCount; }
  std::string ToString() const { return ListUtills::ToJoinedString(_values, std::identity(), ","); }

 protected:
  virtual T Default() const { return T{}; }

 private:
  int _uniqueCount = 0;
  std::vector<T> _values;
  std::vector<PriorityInfo> _priorityInfos;  // the highest first
};

}  // namespace game
