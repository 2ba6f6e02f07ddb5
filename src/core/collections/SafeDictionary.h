#pragma once
#include <map>

namespace game {

/// A dictionary whose reads never fail: a missing key is stored with its default, and saved from then on.
template <class K, class V>
class SafeDictionary : public std::map<K, V> {
 public:
  using std::map<K, V>::map;

  V& GetValueSave(const K& key, V defaultValue) {
    return this->try_emplace(key, std::move(defaultValue)).first->second;
  }
};

/// Assets and saves hold a dictionary as it is.
template <class K, class V>
using SerializedDictionary = std::map<K, V>;

}  // namespace game
