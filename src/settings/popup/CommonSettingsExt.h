#pragma once
#include "core/values/ChangeableValue.h"
#include "core/values/IStateController.h"

namespace game {

/// What a row of the settings means. It offers any of the three below, and the row's parts take what they can use.
/// New rows need nothing but a class like this.
class CommonSettingsExtBase : public Object {
  FIELDS(CommonSettingsExtBase, Object)
};

/// Something to do at a click.
struct IClickableCommonSettingsExt {
  virtual ~IClickableCommonSettingsExt() = default;
  virtual void Action() = 0;
};

/// Something that is on or off; none when there is nothing to switch.
struct IStateCommonSettingsExt {
  virtual ~IStateCommonSettingsExt() = default;
  virtual IStateController<bool>* StateController() const = 0;
};

/// A value from 0 to 1; none when there is nothing to set.
struct ISliderCommonSettingsExt {
  virtual ~ISliderCommonSettingsExt() = default;
  virtual ChangeableValue<float>* SliderValue() const = 0;
};

/// For rows that only show something.
class DummySettingsExt : public CommonSettingsExtBase {
  FIELDS(DummySettingsExt, CommonSettingsExtBase)
};

}  // namespace game
