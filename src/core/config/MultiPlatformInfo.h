/*
 * Holds a pair of values, one for each platform, and hands them out by reference. The choice is
 * fixed in the code: `Value` and `AndroidValue` give the same member.
 */
#pragma once
#include "core/Engine.h"
#include "engine/assets/Assets.h"

namespace game {

/// A setting with a value for each platform. This program uses the first one.
template <class T>
class MultiPlatformInfo {
 public:
  VALUE(MultiPlatformInfo, _android, _ios)
  MultiPlatformInfo() = default;
  MultiPlatformInfo(T android, T ios) : _android(std::move(android)), _ios(std::move(ios)) {}

  const T& Value() const { return _android; }
  const T& AndroidValue() const { return _android; }
  const T& IosValue() const { return _ios; }

 private:
  // The braces make numbers start at zero and flags at false.
  T _android{};
  T _ios{};
};

// The inherited constructor lets both functions below return a plain pair in braces.
struct MultiPlatformBoolInfo : MultiPlatformInfo<bool> {
  using MultiPlatformInfo::MultiPlatformInfo;
  static MultiPlatformBoolInfo AllInclude() { return {true, true}; }
  static MultiPlatformBoolInfo AllExclude() { return {false, false}; }
};
using MultiPlatformFloatInfo = MultiPlatformInfo<float>;
using MultiPlatformIntInfo = MultiPlatformInfo<int32_t>;
using MultiPlatformStringInfo = MultiPlatformInfo<std::string>;

}  // namespace game
