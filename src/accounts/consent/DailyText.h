#pragma once
#include "core/time/DateTime.h"
#include "engine/platform/Preferences.h"

namespace game {

/// What a server has said, kept on the device. On the day on which it came nobody needs to ask again; later it stands
/// in for a server that does not answer.
class DailyText {
 public:
  constexpr DailyText(const char* key, const char* dateKey) : _key(key), _dateKey(dateKey) {}

  bool IsKnown() const { return Store().Has(_key); }
  bool IsOfToday() const { return IsKnown() && Store().GetText(_dateKey) == Today(); }
  std::string Get() const { return Store().GetText(_key); }
  void Set(const std::string& text) const {
    Store().SetText(_key, text);
    Store().SetText(_dateKey, Today());
    Store().Save();
  }
  void Clear() const { Store().Delete(_key); }

 private:
  static Preferences& Store() { return Preferences::OfGame(); }
  static std::string Today() { return DateTime::Now().Format("yyyy-MM-dd"); }

  const char* _key;
  const char* _dateKey;
};

}  // namespace game
