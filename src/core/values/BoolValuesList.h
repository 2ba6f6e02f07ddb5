#pragma once
#include "core/values/ValuesList.h"

namespace game {

/// Flags of several writers with one result, worked out once after every change.
class BoolValuesList : public ValuesList<bool> {
 public:
  bool Result() const { return _lastResult; }
  /// The key whose value made the result false when it was last worked out; empty when none did. An emptied list keeps
  /// the last one.
  const std::string& FailKey() const { return _failKey; }

 protected:
  explicit BoolValuesList(bool defaultResult) : _default(defaultResult), _lastResult(defaultResult) {}
  bool Default() const override { return _default; }
  void ApplyChanged() override;

 private:
  bool _default;
  bool _lastResult;
  std::string _failKey;
};

/// True when all are; so is an empty one.
class AndBoolValuesList : public BoolValuesList {
 public:
  AndBoolValuesList() : BoolValuesList(true) {}

 protected:
  bool MergeValues(const bool& value1, const bool& value2) const override { return value1 && value2; }
};

/// True when any is.
class OrBoolValuesList : public BoolValuesList {
 public:
  OrBoolValuesList() : BoolValuesList(false) {}

 protected:
  bool MergeValues(const bool& value1, const bool& value2) const override { return value1 || value2; }
};

}  // namespace game
