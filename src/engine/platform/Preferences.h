#pragma once
#include "engine/pch.h"

namespace engine {

/// Small values under names that outlive the program. An entry has one type; asked as another it reads as absent.
class Preferences {
 public:
  /// Those of the game.
  static Preferences& OfGame();
  /// A store of its own, in a file of this name among the settings.
  explicit Preferences(std::string name) : _name(std::move(name)) {}

  bool Has(const std::string& key);
  int32_t GetInt(const std::string& key, int32_t otherwise = 0) { return Get(key, otherwise); }
  float GetFloat(const std::string& key, float otherwise = 0) { return Get(key, otherwise); }
  std::string GetText(const std::string& key, const std::string& otherwise = "") { return Get(key, otherwise); }
  void SetInt(const std::string& key, int32_t value) { Set(key, value); }
  void SetFloat(const std::string& key, float value) { Set(key, value); }
  void SetText(const std::string& key, const std::string& value) { Set(key, value); }
  void Delete(const std::string& key);
  void DeleteAll();

  using Value = std::variant<int32_t, float, std::string>;
  using Content = std::map<std::string, Value>;
  /// All entries, to be given back when deleting them turns out to be wrong.
  const Content& GetAll() { return Entries(); }
  void SetAll(Content content);

  /// Writes what has changed. The game's are also written when the program pauses and when it ends.
  void Save();

 private:
  template <class T>
  T Get(const std::string& key, const T& otherwise) {
    const auto found = Entries().find(key);
    const T* value = found == Entries().end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
  }
  void Set(const std::string& key, Value value);
  Content& Entries();
  std::filesystem::path File() const;

  const std::string _name;
  Content _entries;
  bool _isRead = false;
  bool _hasChanged = false;
};

}  // namespace engine
