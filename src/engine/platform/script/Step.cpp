#include "engine/platform/script/Step.h"

#include <signal.h>
#include <unistd.h>

#include "engine/input/InputEvent.h"
#include "engine/loop/Frame.h"
#include "engine/loop/Time.h"
#include "engine/maths/Number.h"
#include "engine/objects/Class.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/platform/script/Eyes.h"
#include "engine/render/Picture.h"

namespace engine {
namespace {

using Words = std::span<const std::string>;

float NumberIn(const std::string& word) {
  const auto number = ToNumber<float>(word);
  if (!number || !std::isfinite(*number))
    throw std::invalid_argument(fmt::format("expected a number, found \"{}\"", word));
  return *number;
}

bool IsOn(const std::string& word) {
  if (word != "on" && word != "off") throw std::invalid_argument("expected on or off");
  return word == "on";
}

/// Fractions of the window from its top left.
glm::vec2 PointIn(Words words) { return {NumberIn(words[0]), NumberIn(words[1])}; }
glm::vec2 OnScreen(const glm::vec2& fraction) { return Screen::FromWindow(fraction * glm::vec2(Screen::WindowSize())); }

/// Calls the parts one after another, each in a frame of its own.
Step InTurn(std::vector<std::function<void()>> parts) {
  return [parts = std::move(parts), next = size_t(0)]() mutable {
    if (next == parts.size()) return true;
    parts[next++]();
    return false;
  };
}

/// The one that the script moves, as a mouse.
struct Finger {
  static void Press(const glm::vec2& point) {
    _place = point;
    Feed({.kind = InputEvent::Kind::MousePressed, .position = point});
  }
  static void Move(const glm::vec2& point) {
    _place = point;
    Feed({.kind = InputEvent::Kind::MouseMoved, .position = point});
  }
  static void Release() { Feed({.kind = InputEvent::Kind::MouseReleased, .position = _place}); }
  static const glm::vec2& Place() { return _place; }

 private:
  inline static glm::vec2 _place{0};
};

Step Tap(std::function<glm::vec2()> find) {
  return InTurn({[find = std::move(find)] { Finger::Press(find()); }, &Finger::Release});
}

/// Two fingers, as touches.
Step TapBoth(std::string one, std::string other) {
  using Kind = InputEvent::Kind;
  const auto points = std::make_shared<std::array<glm::vec2, 2>>();
  const auto feed = [=](Kind kind) {
    for (size_t i = 0; i < 2; ++i) Feed({.kind = kind, .position = (*points)[i], .finger = int64_t(i)});
  };
  return InTurn({[=] {
                   *points = {Eyes::PointToTap(one), Eyes::PointToTap(other)};
                   feed(Kind::TouchBegan);
                 },
                 [=] { feed(Kind::TouchEnded); }});
}

/// From where the finger is. Ends in the frame after its last place, when the game has seen that.
Step MoveTo(const glm::vec2& fraction, float seconds) {
  return [=, begin = -1.0, from = glm::vec2(0), isThere = false]() mutable {
    if (isThere) return true;
    if (begin < 0) {
      begin = Time::Unscaled();
      from = Finger::Place();
    }
    const float passed = float(Time::Unscaled() - begin);
    const float part = seconds > 0 ? std::min(passed / seconds, 1.f) : 1.f;
    Finger::Move(glm::mix(from, OnScreen(fraction), part));
    isThere = part >= 1;
    return false;
  };
}

/// The camera and both objects may move or hide meanwhile: the way is looked at anew in each frame.
Step Aim(std::string from, std::string to, float seconds) {
  return [=, begin = -1.0, isOver = false, way = glm::vec2(0)]() mutable {
    if (isOver) return true;
    const glm::vec2 start = OnScreen({0.5f, 0.55f});
    if (begin < 0) {
      begin = Time::Unscaled();
      Finger::Press(start);
      return false;
    }
    const float part = seconds > 0 ? std::min(float(Time::Unscaled() - begin) / seconds, 1.f) : 1.f;
    try {
      way = Eyes::PlaceOf(to) - Eyes::PlaceOf(from);
    } catch (const std::runtime_error&) {
      if (part >= 1 && way == glm::vec2(0)) throw;
    }
    const float reach = 0.25f * float(Screen::Size().y);
    if (glm::length(way) > 1) Finger::Move(start + glm::normalize(way) * (reach * part));
    isOver = part >= 1;
    if (isOver) Finger::Release();
    return false;
  };
}

Step Until(std::string name, float seconds, bool isWanted) {
  return [=, end = -1.0]() mutable {
    if (end < 0) end = Time::Unscaled() + double(seconds);
    const std::string hidden = Eyes::WhyHidden(name);
    if (hidden.empty() == isWanted) return true;
    if (Time::Unscaled() >= end) throw std::runtime_error(isWanted ? hidden : "it is still to be seen");
    return false;
  };
}

/// Listens for so long; the level then has to lie between the two, in dB.
Step Hear(const std::vector<float>& heard, float seconds, float least, float most) {
  return [=, &heard, begin = -1.0, from = size_t(0)]() mutable {
    if (begin < 0) {
      begin = Time::Unscaled();
      from = heard.size();
    }
    if (Time::Unscaled() < begin + double(seconds)) return false;
    double power = 0;
    for (size_t i = from; i < heard.size(); ++i) power += double(heard[i]) * double(heard[i]);
    const double level = 10 * std::log10(power / double(heard.size() - from) + 1e-12);
    if (level < double(least) || level > double(most))
      throw std::runtime_error(fmt::format("its level is {:.1f} dB", level));
    return true;
  };
}

Key KeyIn(const std::string& word) {
  std::vector<std::string_view> names;
  for (const EnumEntry& entry : EnumEntries(Key())) {
    if (entry.name == word) return Key(entry.value);
    names.push_back(entry.name);
  }
  throw std::invalid_argument(fmt::format("there is no key \"{}\"{}", word, DidYouMean(word, names)));
}

std::vector<StepKind>& Kinds() {
  using Hooks = ScriptHooks;
  static std::vector<StepKind> kinds{
      {"wait",
       {"SECONDS"},
       "of the game's time",
       [](Words words, const Hooks&) -> Step {
         return [seconds = double(NumberIn(words[0])), end = -1.0]() mutable {
           if (end < 0) end = Time::Unscaled() + seconds;
           return Time::Unscaled() >= end - 1e-6;
         };
       }},
      {"until",
       {"NAME", "SECONDS"},
       "an object of that name or path end is to be seen by then",
       [](Words words, const Hooks&) { return Until(words[0], NumberIn(words[1]), true); }},
      {"gone",
       {"NAME", "SECONDS"},
       "it no longer is by then",
       [](Words words, const Hooks&) { return Until(words[0], NumberIn(words[1]), false); }},
      {"tap",
       {"NAME"},
       "the middle of what is seen of it; fails when something is in the way",
       [](Words words, const Hooks&) { return Tap([name = words[0]] { return Eyes::PointToTap(name); }); }},
      {"tap",
       {"X", "Y"},
       "fractions of the window from its top left",
       [](Words words, const Hooks&) { return Tap([point = PointIn(words)] { return OnScreen(point); }); }},
      {"tap-both",
       {"NAME", "NAME"},
       "two fingers touch and let go at the same time",
       [](Words words, const Hooks&) { return TapBoth(words[0], words[1]); }},
      {"press",
       {"X", "Y"},
       "the finger goes down",
       [](Words words, const Hooks&) {
         return InTurn({[point = PointIn(words)] { Finger::Press(OnScreen(point)); }});
       }},
      {"move",
       {"X", "Y", "SECONDS"},
       "the finger, from where it is",
       [](Words words, const Hooks&) { return MoveTo(PointIn(words), NumberIn(words[2])); }},
      {"release", {}, "the finger goes up", [](Words, const Hooks&) { return InTurn({&Finger::Release}); }},
      {"drag",
       {"X1", "Y1", "X2", "Y2", "SECONDS"},
       "press, move and release",
       [](Words words, const Hooks&) -> Step {
         const std::vector<Step> parts{InTurn({[point = PointIn(words)] { Finger::Press(OnScreen(point)); }}),
                                       MoveTo(PointIn(words.subspan(2)), NumberIn(words[4])),
                                       InTurn({&Finger::Release})};
         return [parts, next = size_t(0)]() mutable {
           while (next < parts.size() && parts[next]()) ++next;
           return next == parts.size();
         };
       }},
      {"aim",
       {"FROM", "TO", "SECONDS"},
       "press, move in the direction from one object to the other, and release",
       [](Words words, const Hooks&) { return Aim(words[0], words[1], NumberIn(words[2])); }},
      {"key",
       {"NAME"},
       "Escape, Enter, Left, A ...",
       [](Words words, const Hooks&) {
         const KeyPress key{.key = KeyIn(words[0])};
         return InTurn({[key] { Feed({.kind = InputEvent::Kind::KeyPressed, .key = key}); },
                        [key] { Feed({.kind = InputEvent::Kind::KeyReleased, .key = key}); }});
       }},
      {"text",
       {"WORDS"},
       "typed; in quotes when there are spaces",
       [](Words words, const Hooks&) {
         return InTurn({[text = words[0]] { Feed({.kind = InputEvent::Kind::Typed, .text = text}); }});
       }},
      {"expect", {"NAME"}, "it is to be seen now", [](Words words, const Hooks&) { return Until(words[0], 0, true); }},
      {"expect-not",
       {"NAME"},
       "it is not to be seen now",
       [](Words words, const Hooks&) { return Until(words[0], 0, false); }},
      {"expect-text",
       {"NAME", "WORDS"},
       "it shows these words",
       [](Words words, const Hooks&) -> Step {
         return [name = words[0], wanted = words[1]] {
           if (const std::string shown = Eyes::TextOf(name); !HoldsWords(shown, wanted))
             throw std::runtime_error(fmt::format("it shows \"{}\"", shown));
           return true;
         };
       }},
      {"expect-sound",
       {"SECONDS", "LEAST", "MOST"},
       "the level of what is heard, in dB; needs --sound",
       [](Words words, const Hooks& hooks) {
         if (!hooks.heard) throw std::invalid_argument("nobody listens; start with --sound FILE");
         return Hear(*hooks.heard, NumberIn(words[0]), NumberIn(words[1]), NumberIn(words[2]));
       }},
      {"shot",
       {"FILE"},
       "a .png of the game",
       [](Words words, const Hooks& hooks) -> Step {
         return [file = words[0], show = hooks.showPicture, isDrawn = false]() mutable {
           if (isDrawn)
             Picture::Read().WritePng(file);
           else
             show();
           return std::exchange(isDrawn, true);
         };
       }},
      {"network",
       {"on|off"},
       "from now on",
       [](Words words, const Hooks&) {
         const Reachability state = IsOn(words[0]) ? Reachability::LocalNetwork : Reachability::None;
         return InTurn({[state] { Device::SetReachability(state); }});
       }},
      {"focus",
       {"on|off"},
       "off when the player turns to another window",
       [](Words words, const Hooks&) {
         return InTurn({[isFocused = IsOn(words[0])] {
           Feed({.kind = InputEvent::Kind::Focused, .isFocused = isFocused});
           Frame::SetFocus(isFocused);
         }});
       }},
      {"clock",
       {"HOURS"},
       "the machine's clock is put forward by so much, or back; needs --fixed",
       [](Words words, const Hooks&) {
         if (!Time::IsFixed()) throw std::invalid_argument("only a fixed clock can be set; start with --fixed");
         return InTurn({[seconds = double(NumberIn(words[0])) * 3600] { Time::SetClockOn(seconds); }});
       }},
      {"close",
       {},
       "as a player does: the game saves",
       [](Words, const Hooks& hooks) { return InTurn({hooks.close}); }},
      {"crash",
       {},
       "the process kills itself at once",
       [](Words, const Hooks&) { return InTurn({[] { ::kill(::getpid(), SIGKILL); }}); }},
      {"restart",
       {},
       "inside the running game",
       [](Words, const Hooks& hooks) {
         if (!hooks.restart) throw std::invalid_argument("this program cannot restart inside");
         return InTurn({hooks.restart});
       }},
  };
  return kinds;
}

}  // namespace

std::string StepKind::Usage() const {
  return fmt::format("{}{}{}", name, arguments.empty() ? "" : " ", fmt::join(arguments, " "));
}

bool AddStepKind(StepKind kind) {
  Kinds().push_back(std::move(kind));
  return true;
}

Step MakeStep(std::span<const std::string> words, const ScriptHooks& hooks) {
  std::vector<std::string_view> names;
  std::string usage;
  for (const StepKind& kind : Kinds()) {
    names.push_back(kind.name);
    if (kind.name != words[0]) continue;
    if (kind.arguments.size() == words.size() - 1) return kind.make(words.subspan(1), hooks);
    usage += fmt::format("{}{}", usage.empty() ? "write: " : " or ", kind.Usage());
  }
  if (!usage.empty()) throw std::invalid_argument(usage);
  throw std::invalid_argument(fmt::format("there is no step \"{}\"{}", words[0], DidYouMean(words[0], names)));
}

std::string StepsHelp() {
  std::string text;
  for (const StepKind& kind : Kinds()) text += fmt::format("  {:<34}{}\n", kind.Usage(), kind.meaning);
  return text;
}

bool EndsProgram(std::string_view command) { return command == "close" || command == "crash"; }

}  // namespace engine
