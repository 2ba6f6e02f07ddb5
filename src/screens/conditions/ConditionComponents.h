#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "screens/conditions/CommonConditionBase.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "ui/IScreenComponent.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

class CommonConditionComponentBase;
class TextUniversal;

/// Has conditions that others may ask, too.
struct IConditionsSource {
  virtual ~IConditionsSource() = default;
  virtual ConditionRefs SourceConditions() const = 0;
};

/// Shows the result of conditions in a way of its own.
class CommonConditionViewExt : public HostExt<CommonConditionComponentBase> {
  FIELDS(CommonConditionViewExt, Object)
 public:
  void ApplyValue(bool value) { ApplyValueImpl(value); }

 protected:
  virtual void ApplyValueImpl(bool /*value*/) {}
};

/// Switches something on while its conditions hold, and says why they do not. Without a switcher that is its own
/// object.
class CommonConditionComponentBase : public Component, public IConditionsSource {
  FIELDS(CommonConditionComponentBase, Component, _conditions, _switcher, _failText, _failTag, _exts1)
 public:
  const game::Conditions& Conditions() const { return _conditions; }
  void SetConditions(game::Conditions conditions);
  bool IsConditionsSuccess() const { return CommonConditionsUtils::IsConditionsSuccess(_conditions); }
  ConditionRefs SourceConditions() const override;

 protected:
  void Subscribe();
  void Unsubscribe();

 private:
  void Refresh();

  game::Conditions _conditions;
  Ref<SwitchableUiElementBase> _switcher;
  Ref<TextUniversal> _failText;
  std::string _failTag = ConditionFailTag::Default;
  std::vector<std::unique_ptr<CommonConditionViewExt>> _exts1;

  bool _isSubscribed = false;
  Listeners _heard;  // while subscribed
  bool _isCreated = false;
  ExtController<CommonConditionViewExt> _exts{this};
};

/// While its screen is shown.
class CommonConditionUiComponent : public CommonConditionComponentBase, public IScreenComponent {
  FIELDS(CommonConditionUiComponent, CommonConditionComponentBase)
 public:
  void Show() override { Subscribe(); }
  void Hide() override { Unsubscribe(); }
};

/// While somebody wants it.
class CommonConditionManualComponent : public CommonConditionComponentBase {
  FIELDS(CommonConditionManualComponent, CommonConditionComponentBase)
 public:
  void Initialize() { Subscribe(); }
  void Dispose() { Unsubscribe(); }
};

/// The conditions of whatever is there: a component's, or those that code gives it.
class UniversalConditionComponent : public Component {
  FIELDS(UniversalConditionComponent, Component, _source)
 public:
  ConditionRefs Conditions() const {
    return _customConditions ? *_customConditions : _source ? _source->SourceConditions() : ConditionRefs();
  }
  /// None goes back to the component's.
  void SetCustomConditions(std::optional<ConditionRefs> conditions) { _customConditions = std::move(conditions); }

 private:
  Ref<IConditionsSource> _source;
  std::optional<ConditionRefs> _customConditions;
};

}  // namespace game
