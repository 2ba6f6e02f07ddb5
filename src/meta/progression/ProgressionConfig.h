#pragma once
#include "core/utils/MinMax.h"
#include "engine/assets/Asset.h"
#include "engine/maths/Curve.h"

namespace game {

/// Says how much experience the levels need.
class ProgressionConfigImpl : public Object {
  FIELDS(ProgressionConfigImpl, Object)
 public:
  /// A level for the experience in all, and the other way round.
  virtual Curve CalculateLvlForExp() const;
  virtual Curve CalculateExpForLvl() const;

 protected:
  /// With how much experience in all each level begins, from level 0 on.
  virtual std::vector<float> LevelStarts() const = 0;
};

/// What each level needs by itself: a curve over the levels.
class NextLevelConfigImpl : public ProgressionConfigImpl {
  FIELDS(NextLevelConfigImpl, ProgressionConfigImpl, _expForNextLvl)
 private:
  std::vector<float> LevelStarts() const override;
  Curve _expForNextLvl;
};
/// The same as a list.
class NextLevelListConfigImpl : public ProgressionConfigImpl {
  FIELDS(NextLevelListConfigImpl, ProgressionConfigImpl, _values)
 private:
  std::vector<float> LevelStarts() const override;
  std::vector<float> _values;
};
/// What is needed in all: a list.
class ResultValueListConfigImpl : public ProgressionConfigImpl {
  FIELDS(ResultValueListConfigImpl, ProgressionConfigImpl, _values)
 private:
  std::vector<float> LevelStarts() const override { return _values; }
  std::vector<float> _values;
};
/// The same as a curve.
class SumExpConfigImpl : public ProgressionConfigImpl {
  FIELDS(SumExpConfigImpl, ProgressionConfigImpl, _expForLvl)
 public:
  Curve CalculateExpForLvl() const override { return _expForLvl; }

 private:
  std::vector<float> LevelStarts() const override;
  Curve _expForLvl;
};

/// Levels and experience, worked out once.
class CommonProgressionSetup : public Object {
 public:
  explicit CommonProgressionSetup(const ProgressionConfigImpl& impl);

  const Curve& LevelForExperience() const { return _levelForExperience; }
  const Curve& ExperienceForLevel() const { return _experienceForLevel; }
  float MinValue() const { return _experienceForLevel.Keys().front().value; }
  int MaxLevel() const { return _maxLevel; }
  MinMaxInt LevelRange() const { return {0, _maxLevel}; }
  float MaxValueCurve() const { return _experienceForLevel.Keys().back().value; }

  float ValueForLevel(int level) const { return _experienceForLevel(float(level)); }
  float MaxValue() const { return ValueForLevel(_maxLevel); }
  MinMaxFloat MinMaxForLevel(int level) const { return {ValueForLevel(level), ValueForLevel(level + 1)}; }
  int LevelForValue(float value) const;
  /// From 0 to 1 through the level; 1 where it has no length.
  float RatioForValue(float value) const;
  float ValueForRatio(float ratio, int level) const { return MinMaxForLevel(level).ValueByRatio(ratio); }
  /// Through all levels.
  float ExpForRatio(float ratio, int levelOffset) const {
    return _experienceForLevel(float(levelOffset + _maxLevel) * ratio);
  }
  /// Of this level alone.
  float ExpForLevel(int level) const;

 private:
  Curve _levelForExperience;
  Curve _experienceForLevel;
  int _maxLevel = 0;
};

class CommonProgressionConfig : public Asset {
  FIELDS(CommonProgressionConfig, Asset, Impl)
 public:
  std::unique_ptr<ProgressionConfigImpl> Impl;
  CommonProgressionSetup& DummyProgression();
  /// Throws when it has no level.
  void OnLoaded() override;

 private:
  std::unique_ptr<CommonProgressionSetup> _dummyProgression;
};

struct CommonProgressionInitInfo {
  Ref<CommonProgressionSetup> Settings;
  int MaxLevel = 0;  // above 0 it counts instead of the settings' own
};

}  // namespace game
