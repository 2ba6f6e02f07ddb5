#pragma once
#include "core/values/RefreshedList.h"

namespace game {

/// One result that several writers influence, each under its own key. Derived lists say what the result is.
///
///   _factors.SetValue("pause", 0);      _factors.RemoveValue("pause");
template <class T>
class ValuesList : public RefreshedList {
 public:
  void SetValue(const std::string& key, const T& value) { AddValue(key, value, true); }
  /// A known key's value is merged with the new one, unless it is to be replaced.
  void AddValue(const std::string& key, const T& value, bool shouldResetExisted = false) {
    const auto [known, isNew] = _valuesIndexes.try_emplace(key, int(_values.size()));
    if (isNew) {
      ++_uniqueCount;
      _values.push_back(value);
    } else {
      auto&& stored = _values[size_t(known->second)];
      stored = shouldResetExisted ? value : MergeValues(stored, value);
    }
    IsChanged.SetValue(true);
  }
  void RemoveValue(const std::string& key) {
    const auto found = _valuesIndexes.find(key);
    if (found == _valuesIndexes.end()) return;
    const int index = found->second;
    _values.erase(_values.begin() + index);
    _valuesIndexes.erase(found);
    for (auto& [other, place] : _valuesIndexes)
      if (place > index) --place;
    IsChanged.SetValue(true);
  }
  void Clear() {
    _values.clear();
    _valuesIndexes.clear();
    _uniqueCount = 0;
    IsChanged.SetValue(true);
  }

  /// `Default` for an absent key.
  T GetValue(const std::string& key) const {
    const auto found = _valuesIndexes.find(key);
    return found == _valuesIndexes.end() ? Default() : _values[size_t(found->second)];
  }
  bool TryGetValue(const std::string& key, T& result) const {
    result = GetValue(key);
    return _valuesIndexes.contains(key);
  }
  /// In the order in which their keys came.
  const std::vector<T>& Values() const { return _values; }
  /// In no order.
  std::vector<std::string> Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, place] : _valuesIndexes) keys.push_back(key);
    return keys;
  }
  /// Keys that were added since the last `Clear`, whether they are still there or not.
  int UniqueCount() const { return _uniqueCount; }

  /// A line "key:value" for each.
  std::string ToString() const {
    std::string text;
    for (size_t i = 0; i < _values.size(); ++i)
      text += fmt::format("{}:{}\n", GetKeyByIndex(int(i)), ToText(_values[i]));
    return text;
  }

 protected:
  virtual T Default() const = 0;
  virtual T MergeValues(const T& value1, const T& value2) const = 0;
  std::string GetKeyByIndex(int index) const {
    for (const auto& [key, place] : _valuesIndexes)
      if (place == index) return key;
    return "";
  }

 private:
  int _uniqueCount = 0;
  std::vector<T> _values;
  std::unordered_map<std::string, int> _valuesIndexes;
};

}  // namespace game
