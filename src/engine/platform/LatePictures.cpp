#include "engine/platform/LatePictures.h"

namespace engine {

bool LatePictures::Note(double seconds, int wantedRate) {
  constexpr double kLate = 2.2;      // times as long as wanted; a display may show every second picture only
  constexpr double kPatience = 1.5;  // in seconds
  constexpr double kPause = 0.15;    // longer ones prepare what they draw for the first time
  const double wanted = 1.0 / (wantedRate > 0 ? wantedRate : 60);
  _late = seconds > kLate * wanted ? _late + std::min(seconds, kPause) : std::max(_late - wanted, 0.0);
  if (_late < kPatience) return false;
  _late = 0;
  return true;
}

}  // namespace engine
