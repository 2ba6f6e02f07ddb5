#include "engine/render/Sorting.h"

#include "engine/objects/SceneObject.h"

namespace engine {

REGISTER(SortingGroup)

namespace {
constexpr std::array<std::string_view, 4> kLayers = {"Background", "Default", "Effects", "Gui"};
constexpr int32_t kDefault = 1;
int groupCount = 0;
}  // namespace

std::span<const std::string_view> SortingLayer::Names() { return kLayers; }

bool SortingLayer::Parse(std::string_view text, SortingLayer& layer) {
  const auto found = std::find(kLayers.begin(), kLayers.end(), text);
  if (found == kLayers.end())
    throw std::runtime_error(
        fmt::format("no sorting layer is called \"{}\"{}", text, DidYouMean(text, {kLayers.begin(), kLayers.end()})));
  layer.id = int32_t(found - kLayers.begin()) - kDefault;
  return true;
}

std::string SortingLayer::ToText() const {
  const int32_t index = id + kDefault;
  return index >= 0 && size_t(index) < kLayers.size() ? std::string(kLayers[size_t(index)]) : std::to_string(id);
}

void SortingGroup::OnEnabled() { ++groupCount; }
void SortingGroup::OnDisabled() { --groupCount; }

SortingPath SortingPath::Of(const SceneObject& object, const Sorting& own) {
  SortingPath path;
  if (groupCount == 0) {
    path.steps[0].sorting = own;
    return path;
  }
  // From the inside out, then turned round.
  size_t count = 0;
  path.steps[count++].sorting = own;
  for (const SceneObject* at = &object; at && count < path.steps.size(); at = at->Parent()) {
    const SortingGroup* group = at->Get<SortingGroup>();
    if (!group || !group->IsRunning()) continue;
    path.steps[count++] = {group->GetSorting(), RefBase::SlotOf(*group)};
    if (group->SortsAtRoot()) break;
  }
  std::reverse(path.steps.begin(), path.steps.begin() + std::ptrdiff_t(count));
  return path;
}

}  // namespace engine
