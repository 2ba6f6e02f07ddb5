#include "engine/loop/Task.h"
#include "engine/maths/Number.h"
#include "engine/platform/script/Step.h"
#include "engine/render/Picture.h"

namespace gallery {
namespace {

using namespace engine;

Task<> Record(std::string name, double every, int count, std::function<void()> show) {
  co_await Frames(1);  // steps come before the tasks of their frame
  for (int picture = 0; picture < count; ++picture) {
    show();
    co_await Frames(1);
    Picture::Read().WritePng(fmt::format("{}{:03}.png", name, picture));
    co_await RealSeconds(every);
  }
}

Step Film(std::span<const std::string> words, const ScriptHooks& hooks) {
  const auto every = ToNumber<double>(words[1]);
  const auto count = ToNumber<int>(words[2]);
  if (!every || !count) throw std::invalid_argument("expected a name and two numbers");
  return [name = words[0], every = *every, count = *count, show = hooks.showPicture] {
    Record(name, every, count, show);
    return true;
  };
}

[[maybe_unused]] const bool kFilm =
    AddStepKind({"film", {"NAME", "EVERY", "COUNT"}, "pictures of what comes now, so many seconds apart", &Film});

}  // namespace
}  // namespace gallery
