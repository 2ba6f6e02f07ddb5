/*
 * Turns the text of a controller into a form that can be played without looking up names. Parse
 * and ToText convert parameters and conditions; OnLoaded then links everything, so that
 * transitions hold pointers to states and conditions hold indexes of parameters. The parameter
 * list is filled first because Link and FindParameter search it. The pointers lead into the maps
 * of _layers, which must therefore stay as they are after loading.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/maths/Number.h"

namespace engine {

REGISTER(AnimatorController)

namespace {

bool ParseNumber(std::string_view text, double& number) {
  const auto read = ToNumber<double>(text);
  if (read) number = *read;
  return read.has_value();
}

// Both lists follow the order of their enums, Kind and Test, since a position here is cast to the
// enum.
constexpr std::string_view kKinds[] = {"bool", "int", "float", "trigger"};
constexpr std::string_view kTests[] = {">", "<", "==", "!=", ">=", "<="};

template <class Names>
auto NameList(const Names& names) {
  std::vector<std::string_view> list;
  for (const auto& [name, value] : names) list.push_back(name);
  return list;
}

}  // namespace

// "float 0.5" splits at 5 into kind 2 and start 0.5; a kind alone starts at 0. For a bool just
// "true" and "false" are taken, as 1 and 0.
bool AnimatorParameter::Parse(std::string_view text, AnimatorParameter& parameter) {
  const size_t space = text.find(' ');
  const auto kind = std::find(std::begin(kKinds), std::end(kKinds), text.substr(0, space));
  if (kind == std::end(kKinds)) return false;
  parameter.kind = Kind(kind - kKinds);
  parameter.start = 0;
  if (space == text.npos) return true;
  const std::string_view start = text.substr(space + 1);
  if (parameter.kind == Kind::Bool) parameter.start = start == "true";
  return parameter.kind == Kind::Bool ? start == "true" || start == "false" : ParseNumber(start, parameter.start);
}

std::string AnimatorParameter::ToText() const {
  return start == 0 ? std::string(kKinds[size_t(kind)]) : fmt::format("{} {}", kKinds[size_t(kind)], start);
}

// "Speed > 0.5" has its spaces at 5 and 7, giving Above and 0.5. A name alone keeps the default
// test, not equal to 0, and "!Attack" turns it into equal to 0.
bool AnimatorCondition::Parse(std::string_view text, AnimatorCondition& condition) {
  condition = {};
  if (text.starts_with('!')) {
    condition.test = Test::Equal;
    condition.parameter = text.substr(1);
    return !condition.parameter.empty();
  }
  const size_t space = text.find(' ');
  condition.parameter = text.substr(0, space);
  if (space == text.npos) return !text.empty();
  // Without a second space this is the end of the text, so "Speed >" is refused for its lack of a
  // number.
  const size_t next = std::min(text.find(' ', space + 1), text.size());
  const auto test = std::find(std::begin(kTests), std::end(kTests), text.substr(space + 1, next - space - 1));
  if (test == std::end(kTests) || next == text.size()) return false;
  condition.test = Test(test - kTests);
  return ParseNumber(text.substr(next + 1), condition.number);
}

std::string AnimatorCondition::ToText() const {
  return fmt::format("{} {} {}", parameter, kTests[size_t(test)], number);
}

bool AnimatorCondition::Holds(double value) const {
  switch (test) {
    case Test::Above:
      return value > number;
    case Test::Below:
      return value < number;
    case Test::Equal:
      return value == number;
    case Test::Other:
      return value != number;
    case Test::AtLeast:
      return value >= number;
    case Test::AtMost:
      return value <= number;
  }
  return false;
}

size_t AnimatorController::FindParameter(std::string_view name) const {
  for (size_t i = 0; i < _list.size(); ++i)
    if (_list[i].name == name) return i;
  throw std::runtime_error(fmt::format("no parameter \"{}\"{}", name, DidYouMean(name, NameList(_parameters))));
}

void AnimatorController::Link(AnimatorTransition& transition, const AnimatorLayer& layer) const {
  const auto target = layer.states.find(transition.to);
  if (target == layer.states.end())
    throw std::runtime_error(
        fmt::format("no state \"{}\"{}", transition.to, DidYouMean(transition.to, NameList(layer.states))));
  // Elements of a std::map keep their address, so this stays good while the layer's map is left
  // alone.
  transition.target = &target->second;
  for (AnimatorCondition& condition : transition.when) {
    condition.index = FindParameter(condition.parameter);
    transition.hasTrigger |= _list[condition.index].kind == AnimatorParameter::Kind::Trigger;
  }
}

void AnimatorController::OnLoaded() {
  // The map is sorted, so indexes go by name: "Hit" comes before "Speed" whatever their order in
  // the asset.
  for (const auto& [name, parameter] : _parameters) {
    _list.push_back(parameter);
    _list.back().name = name;
    _list.back().id = name;
    // Ids are 32-bit hashes, so two names can share one; setting either would then reach only the
    // first.
    for (size_t i = 0; i + 1 < _list.size(); ++i)
      if (_list[i].id == _list.back().id)
        throw std::runtime_error(
            fmt::format("parameters \"{}\" and \"{}\" get one id; rename one", _list[i].name, name));
  }
  for (size_t at = 0; at < _layers.size(); ++at) {
    AnimatorLayer& layer = _layers[at];
    std::string place = fmt::format("layers/{}", at);
    try {
      const auto first = layer.states.find(layer.start);
      if (first == layer.states.end())
        throw std::runtime_error(
            fmt::format("start: no state \"{}\"{}", layer.start, DidYouMean(layer.start, NameList(layer.states))));
      layer.first = &first->second;
      for (auto& [name, state] : layer.states) {
        place = fmt::format("layers/{}/states/{}", at, name);
        state.name = name;
        if (state.clip && !state.clips.empty()) throw std::runtime_error("has \"clip\" and \"clips\"");
        if (state.clip) state.clips.push_back({0, state.clip});
        std::sort(state.clips.begin(), state.clips.end(), [](const auto& a, const auto& b) { return a.at < b.at; });
        for (AnimatorState::Clip& one : state.clips) {
          if (!one.clip) throw std::runtime_error("has an empty clip");
          one.number = _clips.size();
          _clips.push_back(one.clip);
        }
        // Several clips need a parameter to choose by, so a missing name fails here; a lone clip
        // may do without.
        if (state.clips.size() > 1 || !state.blend.empty()) state.blendIndex = FindParameter(state.blend);
        for (AnimatorTransition& transition : state.next) {
          // With neither condition nor time given, it opens at the state's end, 1 being the whole
          // length.
          if (transition.when.empty() && transition.after < 0) transition.after = 1;
          Link(transition, layer);
        }
      }
      place = fmt::format("layers/{}/any", at);
      for (AnimatorTransition& transition : layer.any) {
        // Such a transition gets no default time as above, so a condition has to hold it back.
        if (transition.when.empty()) throw std::runtime_error("needs a condition");
        Link(transition, layer);
      }
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", place, error.what()));
    }
  }
}

}  // namespace engine
