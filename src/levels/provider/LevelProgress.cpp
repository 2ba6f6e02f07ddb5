#include "levels/provider/LevelProgress.h"

#include "core/utils/TextFormat.h"

namespace game {

int CommonLevelSaveInfo::CompareTo(const CommonLevelSaveInfo& other) const {
  if (IsCompleted != other.IsCompleted) return IsCompleted ? 1 : -1;
  if (std::abs(Progress - other.Progress) <= 0.001f) return 0;
  return Progress > other.Progress ? 1 : -1;
}

std::string CommonLevelSaveInfo::ToString() const {
  return FormatText("Progress:{0} IsCompleted:{1} Time:{2}", Progress, IsCompleted, Time);
}

}  // namespace game
