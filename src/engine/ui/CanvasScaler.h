#pragma once
#include "engine/objects/Component.h"

namespace engine {

enum class ScreenMatch : uint8_t {
  Width,   // the screen is as wide as the reference
  Height,  // as high
  Inside,  // the whole reference fits on the screen; what is left over widens one side
  Around,  // the screen fits into the reference
};
ENUM(ScreenMatch, Width, Height, Inside, Around)

/// Gives the outermost canvas units that mean the same on every screen.
class CanvasScaler : public Component {
  FIELDS(CanvasScaler, Component, _referenceResolution, _match)
 public:
  const glm::vec2& ReferenceResolution() const { return _referenceResolution; }
  void SetMatch(ScreenMatch match) { _match = match; }

  /// Pixels for each unit.
  float ScaleFor(const glm::vec2& pixels) const;

 private:
  glm::vec2 _referenceResolution{1080, 1920};
  ScreenMatch _match = ScreenMatch::Inside;
};

}  // namespace engine
