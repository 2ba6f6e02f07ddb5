#include "engine/render/Light.h"

namespace engine {

REGISTER(Light)

namespace {

std::vector<Light*>& Running() {
  static auto& list = *new std::vector<Light*>;
  return list;
}

}  // namespace

void Light::OnEnabled() { Running().push_back(this); }
void Light::OnDisabled() { std::erase(Running(), this); }

const Light* Light::Main() {
  const Light* main = nullptr;
  for (const Light* one : Running())
    if (!main || one->_strength > main->_strength) main = one;
  return main;
}

}  // namespace engine
