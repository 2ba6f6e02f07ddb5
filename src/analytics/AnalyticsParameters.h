#pragma once
#include "core/Engine.h"

namespace game {

/// What an event tells, in the order in which it was said.
class AnalyticsParameters {
 public:
  using Value = std::variant<std::string, bool, int32_t, int64_t, float, double>;
  using Entry = std::pair<std::string, Value>;

  AnalyticsParameters() = default;
  AnalyticsParameters(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) Set(entry.first, entry.second);
  }

  /// A key that is there already gets the new value in its old place.
  void Set(const std::string& key, Value value) {
    for (Entry& entry : _entries)
      if (entry.first == key) return void(entry.second = std::move(value));
    _entries.emplace_back(key, std::move(value));
  }
  const Value* Find(std::string_view key) const {
    for (const Entry& entry : _entries)
      if (entry.first == key) return &entry.second;
    return nullptr;
  }
  void Clear() { _entries.clear(); }
  bool IsEmpty() const { return _entries.empty(); }
  size_t Count() const { return _entries.size(); }
  auto begin() const { return _entries.begin(); }
  auto end() const { return _entries.end(); }
  bool operator==(const AnalyticsParameters&) const = default;

 private:
  std::vector<Entry> _entries;
};

/// As logs and services that know texts only get it.
std::string ValueText(const AnalyticsParameters::Value& value);

}  // namespace game
