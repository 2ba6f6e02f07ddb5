#include "standins/AppSetIdProvider.h"

#include "engine/platform/Device.h"
#include "standins/ServicesState.h"

namespace game {

Task<> AppSetIdProvider::GetAppId(Callback<const std::string&> onSuccess, Callback<const std::string&> onError) {
  co_await Frames(2);
  if (ServicesState::Now != ServicesState::Kind::Good) co_await ServicesState::Answer(0);
  switch (ServicesState::AreFailing() ? Outcome::Error : NextOutcome) {
    case Outcome::Success: {
      const uint64_t name = std::hash<std::string>()("app set " + Device::Id());
      onSuccess(fmt::format("{:08x}-{:04x}-4{:03x}-a{:03x}-{:012x}", name >> 32, name >> 16 & 0xffff, name & 0xfff,
                            name >> 12 & 0xfff, name >> 8 & 0xffffffffffff));
      break;
    }
    case Outcome::Zeros:
      onSuccess("00000000-0000-0000-0000-000000000000");
      break;
    case Outcome::Error:
      onError("");
      break;
    case Outcome::Silence:
      break;
  }
}

}  // namespace game
