#include "engine/platform/script/Eyes.h"

#include "engine/objects/Scene.h"
#include "engine/platform/Screen.h"
#include "engine/platform/script/ScriptTargets.h"
#include "engine/platform/script/SeenByCamera.h"

namespace engine {
namespace {

std::vector<std::unique_ptr<ScriptTargets>>& Targets() {
  static auto& targets = *new std::vector<std::unique_ptr<ScriptTargets>>;
  return targets;
}

bool IsCalled(const SceneObject& object, std::string_view name) {
  if (object.Name() == name) return true;
  if (!name.ends_with(object.Name())) return false;  // cheaper than the path
  const std::string path = object.PathName();
  return path == name || (path.ends_with(name) && path[path.size() - name.size() - 1] == '/');
}

std::vector<SceneObject*> FindAll(std::string_view name) {
  std::vector<SceneObject*> found;
  for (Scene* scene : Scenes::All())
    for (SceneObject* root : scene->Roots())
      root->VisitTree([&](SceneObject& object) {
        if (object.IsDoomed()) return false;
        if (IsCalled(object, name)) found.push_back(&object);
        return true;
      });
  return found;
}

std::string WhyInactive(const SceneObject& object) {
  if (object.IsActive()) return "";
  const SceneObject* asleep = &object;
  while (asleep->IsActiveSelf() && asleep->Parent()) asleep = asleep->Parent();
  return fmt::format("\"{}\" is not active", asleep->PathName());
}

/// None when there is nothing of it to see.
std::optional<ScriptTargets::Sight> Look(const SceneObject& object) {
  std::optional<ScriptTargets::Sight> sight;
  for (const auto& one : Targets())
    if ((sight = one->Look(object))) break;
  if (!sight) sight = LookThroughCameras(object);
  if (!sight || !sight->hiddenBy.empty()) return sight;
  const glm::vec2 min = glm::max(sight->area.Min(), glm::vec2(0));
  const glm::vec2 max = glm::min(sight->area.Max(), glm::vec2(Screen::Size()));
  if (min.x >= max.x || min.y >= max.y)
    sight->hiddenBy = "it lies outside of the screen";
  else
    sight->area = Rect::Between(min, max);
  return sight;
}

std::string WhyHiddenOne(const SceneObject& object) {
  if (std::string asleep = WhyInactive(object); !asleep.empty()) return asleep;
  const auto sight = Look(object);
  return sight ? sight->hiddenBy : "";
}

/// Gives the first object for which `complain` has nothing to say, or throws its first complaint.
template <class F>
SceneObject& Choose(std::string_view name, F&& complain) {
  std::string first;
  for (SceneObject* object : FindAll(name)) {
    const std::string why = complain(*object);
    if (why.empty()) return *object;
    if (first.empty()) first = why;
  }
  throw std::runtime_error(first.empty() ? fmt::format("there is no object \"{}\"", name) : first);
}

}  // namespace

void ScriptTargets::Add(std::unique_ptr<ScriptTargets> targets) { Targets().push_back(std::move(targets)); }

std::string Eyes::WhyHidden(std::string_view name) {
  try {
    Choose(name, &WhyHiddenOne);
    return "";
  } catch (const std::runtime_error& error) {
    return error.what();
  }
}

glm::vec2 Eyes::PointToTap(std::string_view name) {
  glm::vec2 point{0};
  Choose(name, [&](const SceneObject& object) -> std::string {
    if (std::string hidden = WhyHiddenOne(object); !hidden.empty()) return hidden;
    const auto sight = Look(object);
    if (!sight) return "it shows nothing that could be tapped";
    point = sight->area.Center();
    for (const auto& one : Targets())
      if (std::string obstacle = one->InTheWay(object, point); !obstacle.empty()) return obstacle;
    return "";
  });
  return point;
}

glm::vec2 Eyes::PlaceOf(std::string_view name) {
  const auto sight = Look(Choose(name, &WhyHiddenOne));
  if (!sight) throw std::runtime_error(fmt::format("\"{}\" shows nothing", name));
  return sight->area.Center();
}

std::string Eyes::TextOf(std::string_view name) {
  std::string all;
  Choose(name, &WhyHiddenOne).VisitTree([&](const SceneObject& object) {
    if (!object.IsActive()) return false;
    for (const auto& one : Targets())
      if (const auto text = one->TextOf(object)) all += (all.empty() ? "" : " ") + *text;
    return true;
  });
  return all;
}

bool HoldsWords(std::string_view text, std::string_view words) {
  const auto isLetter = [](char one) { return std::isalnum(static_cast<unsigned char>(one)) || (one & 0x80); };
  if (words.empty()) return text.empty();
  for (size_t at = text.find(words); at != text.npos; at = text.find(words, at + 1)) {
    const size_t end = at + words.size();
    const bool beginsWord = at == 0 || !isLetter(text[at - 1]) || !isLetter(words.front());
    const bool endsWord = end == text.size() || !isLetter(text[end]) || !isLetter(words.back());
    if (beginsWord && endsWord) return true;
  }
  return false;
}

}  // namespace engine
