#pragma once
#include "engine/pch.h"

namespace engine {

/// Notices a device that is too slow for the picture: most pictures of a second or two come late.
class LatePictures {
 public:
  /// How long drawing took. True once, when it is time to draw less.
  bool Note(double seconds, int wantedRate);

 private:
  double _late = 0;  // more than were in time, in seconds
};

}  // namespace engine
