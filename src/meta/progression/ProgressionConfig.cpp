/*
 * Brings several ways of writing down level costs to one list of level starts, and that list to
 * two curves: experience to level and level to experience. CommonProgressionSetup takes both from
 * a config once and answers from them afterwards.
 */
#include "meta/progression/ProgressionConfig.h"

#include "core/utils/CurveUtils.h"

namespace game {

REGISTER(ProgressionConfigImpl)
REGISTER(NextLevelConfigImpl)
REGISTER(NextLevelListConfigImpl)
REGISTER(ResultValueListConfigImpl)
REGISTER(SumExpConfigImpl)
REGISTER(CommonProgressionConfig)

namespace {

int LastLevel(const Curve& curve) { return MathUtils::RoundToInt(CurveUtils::LastTime(curve), ValueRoundType::Round); }

/// Straight from key to key: a value between two levels belongs to the lower one, whatever the curve is bent like.
Curve Straight(const std::vector<std::pair<float, float>>& points) {
  std::vector<Curve::Key> keys;
  // A time that does not rise is dropped, so the slope below has no zero divisor. Starts of 0,
  // 100, 100, 250 keep the keys 0, 100 and 250 with the levels 0, 1 and 3.
  for (const auto& [time, value] : points)
    if (keys.empty() || time > keys.back().time) keys.push_back({time, value, 0, 0});
  // Both tangents of a piece are its slope. Between 100 at level 1 and 250 at level 2, 175 gives
  // 1.5, which LevelForValue floors to 1.
  for (size_t i = 1; i < keys.size(); ++i)
    keys[i].in = keys[i - 1].out = (keys[i].value - keys[i - 1].value) / (keys[i].time - keys[i - 1].time);
  return Curve(keys);
}

std::vector<float> Sums(const std::vector<float>& steps) {
  std::vector<float> sums;
  // Summed in double so that rounding does not pile up over many levels. The first step is already
  // in the first sum: 0, 100, 150 become 0, 100, 250.
  double sum = 0;
  for (const float step : steps) sums.push_back(float(sum += double(step)));
  return sums;
}

std::vector<float> AtLevels(const Curve& curve) {
  std::vector<float> values;
  for (int level = 0; level <= LastLevel(curve); ++level) values.push_back(curve(float(level)));
  return values;
}

}  // namespace

Curve ProgressionConfigImpl::CalculateLvlForExp() const {
  std::vector<std::pair<float, float>> points;
  for (const float start : LevelStarts()) points.emplace_back(start, float(points.size()));
  return Straight(points);
}
Curve ProgressionConfigImpl::CalculateExpForLvl() const {
  std::vector<std::pair<float, float>> points;
  for (const float start : LevelStarts()) points.emplace_back(float(points.size()), start);
  return Straight(points);
}

std::vector<float> NextLevelConfigImpl::LevelStarts() const { return Sums(AtLevels(_expForNextLvl)); }
std::vector<float> NextLevelListConfigImpl::LevelStarts() const { return Sums(_values); }
std::vector<float> SumExpConfigImpl::LevelStarts() const { return AtLevels(_expForLvl); }

// The top level is read from the finished curve, so _maxLevel must stay declared after
// _experienceForLevel.
CommonProgressionSetup::CommonProgressionSetup(const ProgressionConfigImpl& impl)
    : _levelForExperience(impl.CalculateLvlForExp()),
      _experienceForLevel(impl.CalculateExpForLvl()),
      _maxLevel(LastLevel(_experienceForLevel)) {}

int CommonProgressionSetup::LevelForValue(float value) const { return int(std::floor(_levelForExperience(value))); }

float CommonProgressionSetup::RatioForValue(float value) const {
  return MinMaxForLevel(LevelForValue(value)).RatioByValue(value, 1);
}

float CommonProgressionSetup::ExpForLevel(int level) const {
  // Level 0 has none before it and gives its own start. With starts of 0, 100 and 250, level 2
  // gives 150.
  return level == 0 ? ValueForLevel(0) : ValueForLevel(level) - ValueForLevel(level - 1);
}

void CommonProgressionConfig::OnLoaded() {
  // MinValue and MaxValueCurve need at least one key, so an empty curve is stopped at loading.
  if (!Impl || Impl->CalculateExpForLvl().Keys().empty()) throw std::runtime_error("a progression without levels");
}

CommonProgressionSetup& CommonProgressionConfig::DummyProgression() {
  // Built on the first call and kept, so a later change of Impl does not reach it.
  if (!_dummyProgression) _dummyProgression = std::make_unique<CommonProgressionSetup>(*Impl);
  return *_dummyProgression;
}

}  // namespace game
