#pragma once
#include <bit>

#include "engine/platform/Preferences.h"

namespace game {

/// Reads and writes one type of value in the device's preferences.
template <class T>
class PreferenceValue {
 public:
  virtual ~PreferenceValue() = default;
  virtual void WriteValue(const std::string& key, T value) const = 0;
  virtual T ReadValue(const std::string& key, T defaultValue) const = 0;

 protected:
  static engine::Preferences& Store() { return engine::Preferences::OfGame(); }
};

/// One entry of the store under the key itself.
template <class T>
class SimplePreferenceValue : public PreferenceValue<T> {
 public:
  T ReadValue(const std::string& key, T defaultValue) const override {
    return this->Store().Has(key) ? Read(key) : defaultValue;
  }
  virtual T Read(const std::string& key) const = 0;
};

class BoolPreferenceValue : public SimplePreferenceValue<bool> {
 public:
  void WriteValue(const std::string& key, bool value) const override { Store().SetInt(key, value); }
  bool Read(const std::string& key) const override { return Store().GetInt(key) > 0; }
};
class IntPreferenceValue : public SimplePreferenceValue<int32_t> {
 public:
  void WriteValue(const std::string& key, int32_t value) const override { Store().SetInt(key, value); }
  int32_t Read(const std::string& key) const override { return Store().GetInt(key); }
};
class FloatPreferenceValue : public SimplePreferenceValue<float> {
 public:
  void WriteValue(const std::string& key, float value) const override { Store().SetFloat(key, value); }
  float Read(const std::string& key) const override { return Store().GetFloat(key); }
};
class StringPreferenceValue : public SimplePreferenceValue<std::string> {
 public:
  void WriteValue(const std::string& key, std::string value) const override { Store().SetText(key, value); }
  std::string Read(const std::string& key) const override { return Store().GetText(key); }
};
/// The store has no such entries: two whole numbers hold the halves.
class DoublePreferenceValue : public SimplePreferenceValue<double> {
 public:
  void WriteValue(const std::string& key, double value) const override {
    const auto bits = std::bit_cast<uint64_t>(value);
    Store().SetInt(key + "-0", int32_t(uint32_t(bits)));
    Store().SetInt(key + "-1", int32_t(uint32_t(bits >> 32)));
  }
  double ReadValue(const std::string& key, double defaultValue) const override {
    return Store().Has(key + "-0") ? Read(key) : defaultValue;
  }
  double Read(const std::string& key) const override {
    return std::bit_cast<double>(Int2Long(Store().GetInt(key + "-0"), Store().GetInt(key + "-1")));
  }
  static int64_t Int2Long(int32_t low, int32_t high) {
    return int64_t(uint64_t(uint32_t(high)) << 32 | uint64_t(uint32_t(low)));
  }
};

/// Small flags that live outside the save files: `CustomPreferences::Bool.ReadValue("is_first_start", true)`.
struct CustomPreferences {
  static inline const BoolPreferenceValue Bool;
  static inline const DoublePreferenceValue Double;
  static inline const FloatPreferenceValue Float;
  static inline const IntPreferenceValue Int;
  static inline const StringPreferenceValue String;
};

}  // namespace game
