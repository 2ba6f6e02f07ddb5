/*
 * Declares a progression: one value, the level that follows from it, and events for both.
 * SetCurrentValue is the way to change it, and most questions about levels, ratios and limits are
 * passed on to the settings. The level cap is kept here, apart from the settings, so one setup can
 * serve progressions with different caps.
 */
#pragma once
#include "meta/progression/ProgressionConfig.h"

namespace game {

/// Experience that somebody gains, and the level that follows from it.
class CommonProgressionController : public Object {
 public:
  explicit CommonProgressionController(const CommonProgressionConfig& config)
      : CommonProgressionController(*config.Impl) {}
  explicit CommonProgressionController(const ProgressionConfigImpl& impl);
  explicit CommonProgressionController(CommonProgressionSetup& settings)
      : CommonProgressionController(CommonProgressionInitInfo{&settings}) {}
  // A MaxLevel above 0 in the info replaces the one from the settings.
  explicit CommonProgressionController(const CommonProgressionInitInfo& info);

  Event<float> OnProgressChanged;
  Event<> OnProgressChangedVoid;
  Event<int, int> OnLevelChanged;  // from one to another
  Event<int> OnCurrentLevelChanged;
  Event<> OnProgressEmptied;

  float CurrentValue() const { return _currentValue; }
  void SetCurrentValue(float value);
  int CurrentLevel() const { return _currentLevel; }
  int MaxLevel() const { return _maxLevel; }
  const CommonProgressionSetup& Settings() const { return *_settings; }
  // Follows the cap kept here, so a lower cap also lowers the limit that SetCurrentValue clamps
  // to.
  float MaxValue() const { return ValueForLevel(_maxLevel); }
  bool IsMax() const { return IsMaxValue(_currentValue); }
  bool IsMaxValue(float value) const { return value >= MaxValue(); }
  // When false, a smaller value is ignored without events once the top level is reached.
  bool CanDecreaseOnMaxLevel = true;

  float ExpForNextLevel() const { return ExpForLevelUp(_currentLevel + 1); }
  float ExpForLevelUp(int level) const { return _settings->ExpForLevel(level); }
  float ValueForLevel(int level) const { return _settings->ValueForLevel(level); }
  // Where the settings give level 12 and the cap is 10, the result is 10.
  int LevelForValue(float value) const { return std::min(_settings->LevelForValue(value), _maxLevel); }
  float RatioForValue(float value) const { return _settings->RatioForValue(value); }
  float ValueForRatio(float ratio, int level) const { return _settings->ValueForRatio(ratio, level); }
  float ValueForAllRatio(float ratio, int levelOffset) const { return _settings->ExpForRatio(ratio, levelOffset); }
  MinMaxFloat MinMaxForLevel(int level) const { return _settings->MinMaxForLevel(level); }
  MinMaxFloat MinMaxForCurrentLevel() const { return MinMaxForLevel(_currentLevel); }

 private:
  // Filled just when the setup is built here. It must stay declared before _settings and
  // _maxLevel: members are initialized in this order, and each of the two reads the one before.
  std::unique_ptr<CommonProgressionSetup> _ownSettings;
  Ref<CommonProgressionSetup> _settings;
  int _maxLevel = 0;
  // False during construction, so the first value does not count as emptied.
  bool _isInitialized = false;
  float _currentValue = 0;
  int _currentLevel = -1;  // before the first value
};

/// For a screen that shows the experience.
struct IProgressionScreenShowInfo {
  virtual ~IProgressionScreenShowInfo() = default;
  Ref<CommonProgressionController> ProgressionController;
};
/// It begins with another value than the present one.
struct IOverrideProgressionStartValue {
  virtual ~IOverrideProgressionStartValue() = default;
  float OverrideProgressionStartValue = 0;
};

}  // namespace game
