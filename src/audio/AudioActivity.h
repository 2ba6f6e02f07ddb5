#pragma once
#include "core/Engine.h"

namespace game {

enum class GroupSwitchType : int32_t {
  None = 0,       // the request counts for nothing
  Full = 1,       // what plays stops, and starts anew later
  Temporary = 2,  // what plays pauses, and goes on later
};
ENUM(GroupSwitchType, None, Full, Temporary)

/// A number of its own for everyone who switches sounds off; copies get theirs. 0 stays free for the whole session.
class AudioKey {
 public:
  AudioKey() : _value(++_last) {}
  AudioKey(const AudioKey&) : AudioKey() {}
  AudioKey& operator=(const AudioKey&) { return *this; }
  operator int32_t() const { return _value; }

 private:
  static inline int32_t _last = 0;
  int32_t _value;
};

/// One request to switch sounds off or back on.
struct AudioActivity {
  int32_t Source = 0;  // who asks
  bool IsActive = true;
  GroupSwitchType SwitchType = GroupSwitchType::Full;

  static AudioActivity Default() { return {}; }
  static AudioActivity SwitchSession(bool isActive) { return {0, isActive, GroupSwitchType::Temporary}; }
};

/// Who keeps something silent: it is heard again when the last of them has let go.
class AudioBlocks {
 public:
  void Apply(const AudioActivity& activity) {
    std::erase(_keys, activity.Source);
    if (!activity.IsActive) _keys.push_back(activity.Source);
  }
  void Clear() { _keys.clear(); }
  bool IsEmpty() const { return _keys.empty(); }

 private:
  std::vector<int32_t> _keys;
};

}  // namespace game
