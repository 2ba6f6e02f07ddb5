#pragma once
#include "core/values/IConditionController.h"
#include "engine/assets/Asset.h"

namespace game {

/// Which value a condition puts into the text that says why it fails.
enum class ConditionFailValueType : int32_t { Default = 0, Name = 1 };
ENUM(ConditionFailValueType, Default, Name)

/// Why a condition fails, in words for the player. The tag says for which place on the screen.
struct ConditionFailInfo {
  VALUE(ConditionFailInfo, Tag, TextFormat, ValueType)
  std::string Tag;
  std::string TextFormat;  // with a place {0} for the value, or one for each
  ConditionFailValueType ValueType = ConditionFailValueType::Default;
  std::string TextValue;
  std::vector<std::string> TextValues;  // instead of the one, where there are several
};

struct ConditionFailTag {
  static constexpr const char* Default = "Default";
  static constexpr const char* Bubble = "Bubble";
};

/// Words that several conditions share.
class ConditionFailInfoConfig : public Asset {
  FIELDS(ConditionFailInfoConfig, Asset, FailInfos)
 public:
  std::vector<ConditionFailInfo> FailInfos;
};

/// Something that holds now or not. Configurations keep lists of them; whoever has such a list asks it again when one
/// of the controllers says that an answer may have changed:
///
///   CommonConditionsUtils::AddListener(_conditions, {this, &Offer::Refresh});
///   if (CommonConditionsUtils::IsConditionsSuccess(_conditions)) ...
class CommonConditionBase : public Object {
  FIELDS(CommonConditionBase, Object, _isRevert, _failInfos, _failInfoConfig)
 public:
  /// None when the answer never changes by itself.
  virtual IConditionController* ConditionController() const = 0;
  /// Before this condition is inverted. `last` is the single condition that decided.
  virtual bool IsSuccessWithLast(const CommonConditionBase*& last) const = 0;

  bool IsSuccess(const CommonConditionBase*& last) const { return IsSuccessWithLast(last) != _isRevert; }
  /// The words with this tag, or else the first ones.
  ConditionFailInfo FailInfo(std::string_view tag) const;

 protected:
  virtual std::string FailTextValue(const ConditionFailInfo&) const { return ""; }
  virtual std::vector<std::string> FailTextValues(const ConditionFailInfo&) const { return {}; }

 private:
  bool _isRevert = false;
  std::vector<ConditionFailInfo> _failInfos;
  Ref<ConditionFailInfoConfig> _failInfoConfig;
};

using Conditions = std::vector<std::unique_ptr<CommonConditionBase>>;

/// Base of the conditions that test one thing.
class OneCommonConditionBase : public CommonConditionBase {
  FIELDS(OneCommonConditionBase, CommonConditionBase)
 public:
  bool IsSuccessWithLast(const CommonConditionBase*& last) const override {
    last = this;
    return IsSuccessImpl();
  }

 protected:
  virtual bool IsSuccessImpl() const = 0;
};

/// Conditions that belong to others.
using ConditionRefs = std::vector<Ref<CommonConditionBase>>;

}  // namespace game
