#pragma once
#include "core/collections/ListUtills.h"
#include "core/lifecycle/RestartEvent.h"
#include "core/values/ChangeableValue.h"
#include "core/values/IConditionController.h"
#include "engine/assets/Assets.h"

namespace game {

class TextUniversal;
class CommonConditionBase;

/// Which value a condition puts into the text that says why it fails.
enum class ConditionFailValueType : int32_t { Default = 0, Name = 1 };
ENUM(ConditionFailValueType, Default, Name)

/// Why a condition fails, in words for the player. The tag says for which place on the screen.
struct ConditionFailInfo {
  VALUE(ConditionFailInfo, Tag, TextFormat, ValueType)
  std::string Tag;
  std::string TextFormat;  // with a place {0} for the value
  ConditionFailValueType ValueType = ConditionFailValueType::Default;
  std::string TextValue;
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

/// Speaks up whenever one of the controllers behind some conditions does.
class GroupConditionController : public Object, public IConditionController {
 public:
  explicit GroupConditionController(const Conditions& conditions);
  void AddConditionRefresh(const Callback<>& handler) override { OnConditionRefresh.Add(handler); }
  void RemoveConditionRefresh(const Callback<>& handler) override { OnConditionRefresh.Remove(handler); }

 private:
  void Refresh() { OnConditionRefresh(); }
  Event<> OnConditionRefresh;
};

class GroupCondition : public CommonConditionBase {
  FIELDS(GroupCondition, CommonConditionBase, _conditions)
 public:
  IConditionController* ConditionController() const override;

 protected:
  Conditions _conditions;

 private:
  void OnRestart(GameRestartState stage);
  mutable std::unique_ptr<GroupConditionController> _resultCondition;  // for one run of the game
};

class AndCondition : public GroupCondition {
  FIELDS(AndCondition, GroupCondition)
 public:
  bool IsSuccessWithLast(const CommonConditionBase*& last) const override;
};

/// An empty one holds.
class OrCondition : public GroupCondition {
  FIELDS(OrCondition, GroupCondition)
 public:
  bool IsSuccessWithLast(const CommonConditionBase*& last) const override;
};

/// Conditions that belong to others.
using ConditionRefs = std::vector<Ref<CommonConditionBase>>;

/// For lists of both kinds.
struct CommonConditionsUtils {
  /// True when all hold; asks none after the first that does not. `fail` is the single condition that decided.
  template <class List>
  static bool IsConditionsSuccess(const List& conditions, const CommonConditionBase*& fail) {
    for (const auto& condition : conditions)
      if (!condition->IsSuccess(fail)) return false;
    fail = nullptr;
    return true;
  }
  template <class List>
  static bool IsConditionsSuccess(const List& conditions) {
    const CommonConditionBase* fail = nullptr;
    return IsConditionsSuccess(conditions, fail);
  }
  /// Once for each controller, however many conditions name it.
  template <class List>
  static void AddListener(const List& conditions, const Callback<>& action) {
    EachController(conditions, [&](IConditionController& controller) { controller.AddConditionRefresh(action); });
  }
  template <class List>
  static void RemoveListener(const List& conditions, const Callback<>& action) {
    EachController(conditions, [&](IConditionController& controller) { controller.RemoveConditionRefresh(action); });
  }
  /// Says why the condition fails; without words for that the text is empty, and hidden if wanted.
  static void SetCondition(TextUniversal& text, const CommonConditionBase& condition, std::string_view failTag,
                           bool isSwitchTextActivity);
  template <class T>
  static T* TryGetCondition(const Conditions& conditions) {
    return ListUtills::GetTElement<T>(conditions);
  }

 private:
  template <class List, class F>
  static void EachController(const List& conditions, F&& visit) {
    for (size_t i = 0; i < conditions.size(); ++i) {
      IConditionController* controller = conditions[i]->ConditionController();
      const auto isSame = [&](const auto& before) { return before->ConditionController() == controller; };
      if (controller && std::none_of(conditions.begin(), conditions.begin() + ptrdiff_t(i), isSame)) visit(*controller);
    }
  }
};

/// A list of conditions that keeps its own result up to date. The conditions belong to somebody else.
class ConditionsContainer : public Object {
 public:
  ConditionsContainer() { Refresh(); }
  explicit ConditionsContainer(const Conditions& conditions) : ConditionsContainer() { AddConditions(conditions); }

  ChangeableValue<bool> IsSuccess;
  /// None while all hold.
  const CommonConditionBase* FailCondition() const { return _failCondition; }

  void AddConditions(const Conditions& conditions);
  void AddCondition(CommonConditionBase& condition);
  void Refresh();

 private:
  void AddConditionImpl(CommonConditionBase& condition);

  std::vector<Ref<IConditionController>> _listeners;
  std::vector<Ref<CommonConditionBase>> _conditions;
  Ref<const CommonConditionBase> _failCondition;
};

}  // namespace game
