#include "standins/ServicesState.h"

namespace game {

tasks::WaitFor ServicesState::Answer(double seconds) {
  if (Now == Kind::Silent) return Until([] { return Now != Kind::Silent; });
  return RealSeconds(Now == Kind::Slow ? seconds + Delay : seconds);
}

engine::StartOption ServicesState::Option() {
  return {
      "--outside", "STATE", "the outside services are good, slow, failing or silent", [](const std::string& value) {
        const std::vector<std::string> names{"good", "slow", "failing", "silent"};
        const auto found = std::find(names.begin(), names.end(), value);
        if (found == names.end())
          throw std::invalid_argument(fmt::format("--outside wants good, slow, failing or silent, not \"{}\"", value));
        Now = Kind(found - names.begin());
      }};
}

}  // namespace game
