#pragma once
#include "engine/render/DrawItem.h"

namespace engine {

/// Things too small to be seen, for each way in which something can be drawn. Drivers prepare themselves when they
/// first do it, which would stop the first fight; with each picture comes one more, so that the loading screen stays
/// alive, too.
class FirstLooks {
 public:
  bool HaveBegun() const { return _next > 0; }
  void AddNext(DrawList& list);

 private:
  size_t _next = 0;
};

}  // namespace engine
