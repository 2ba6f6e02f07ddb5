#include "engine/loop/Time.h"
#include "engine/objects/Transform.h"

namespace gallery {
namespace {

using namespace engine;

/// Sways about its Z axis: a bone of something soft.
class Wave : public Component {
  FIELDS(Wave, Component, _degrees, _phase)
 public:
  void OnFrame() override {
    GetTransform().SetLocalAngles({0, 0, _degrees * std::sin(float(Time::Scaled()) * 2.4f - _phase)});
  }

 private:
  float _degrees = 15;
  float _phase = 0;
};
REGISTER(Wave)

}  // namespace
}  // namespace gallery
