#pragma once
#include "core/Engine.h"
#include "engine/maths/Random.h"

namespace game {

struct RandomUtils {
  static bool RandomBool() { return engine::Random::Range(0, 2) == 0; }
  static float RandomSign() { return RandomBool() ? 1.f : -1.f; }
};

/// Base of entries that are drawn by weight.
struct RandomDataInfo {
  VALUE(RandomDataInfo, Chance, ChancePercent)
  float Chance = 0;
  float ChancePercent = 0;
};

/// An entry of this kind leaves the pool after so many draws; 0 or less means that it stays.
template <class T>
concept LimitedRandomData = requires(T& entry) { --entry.AvailableRandomCount; };

/// A pool from which entries are drawn by their weight. In assets it is the list of them.
template <class T>
class RandomData {
 public:
  using WrittenAs = std::vector<T>;
  void OnRead() {}

  void AddInfo(T info) { _infos.push_back(std::move(info)); }
  void RemoveInfo(size_t index) { _infos.erase(_infos.begin() + std::ptrdiff_t(index)); }
  const std::vector<T>& Infos() const { return _infos; }

  /// None from an empty pool.
  std::optional<T> RandomInfo() {
    float sum = 0;
    for (const T& info : _infos) sum += info.Chance;
    float rest = engine::Random::Range(0.f, sum);
    for (size_t i = 0; i < _infos.size(); ++i) {
      rest -= _infos[i].Chance;
      if (rest <= 0 || i + 1 == _infos.size()) return Draw(i);
    }
    return {};
  }

 private:
  T Draw(size_t index) {
    T drawn = _infos[index];
    if constexpr (LimitedRandomData<T>)
      if (_infos[index].AvailableRandomCount > 0 && --_infos[index].AvailableRandomCount == 0) RemoveInfo(index);
    return drawn;
  }

  std::vector<T> _infos;
};

}  // namespace game
