#include "ui/layout/CustomResizableRect.h"

#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(CustomResizableRect)

namespace {

constexpr int kPasses = 8;  // rebuilds that ask for further ones; what is still left then waits for the next frame

std::vector<Ref<CustomResizableRect>> pending;
bool isFlushScheduled = false;

bool AddOnce(std::vector<Ref<CustomResizableRect>>& list, CustomResizableRect& rect) {
  if (std::find(list.begin(), list.end(), &rect) != list.end()) return false;
  list.emplace_back(&rect);
  return true;
}

}  // namespace

RectTransform& CustomResizableRect::CurrentUiRect() const { return OwnRect(*this); }

CustomResizableRect* CustomResizableRect::GetParentResizable() const {
  return Owner().Parent() ? Owner().Parent()->GetInParents<CustomResizableRect>() : nullptr;
}

CustomResizableRect& CustomResizableRect::GetTopmostResizable() {
  CustomResizableRect* top = this;
  while (CustomResizableRect* parent = top->GetParentResizable()) top = parent;
  return *top;
}

void CustomResizableRect::SetDirty(bool shouldForceRebuild) {
  if (IsRunning() || shouldForceRebuild) MarkForRebuild();
  if (shouldForceRebuild) ForceRebuild();
}

void CustomResizableRect::ForceRefresh() {
  if (!IsRunning()) return void(_pendingForceRefresh = true);
  MarkForRebuild();
  ForceRebuild();
}

void CustomResizableRect::MarkForRebuild() {
  Layout::MarkForRebuild(CurrentUiRect());
  if (CustomResizableRect* parent = GetParentResizable()) parent->MarkForRebuild();
}

void CustomResizableRect::ForceRebuild() { RegisterForceRebuild(GetTopmostResizable()); }
void CustomResizableRect::ExecuteForceRebuild() { Layout::RebuildNow(CurrentUiRect()); }

void CustomResizableRect::OnEnabled() {
  if (std::exchange(_pendingForceRefresh, false)) ForceRefresh();
}
void CustomResizableRect::OnDisabled() { std::erase(pending, this); }
void CustomResizableRect::OnRectChanged() {
  if (IsRunning()) MarkForRebuild();
}

void CustomResizableRect::RegisterForceRebuild(CustomResizableRect& rect) {
  if (!AddOnce(pending, rect) || std::exchange(isFlushScheduled, true)) return;
  Layout::CanvasesWillRender().Add(Callback<>(&FlushForceRebuilds));
}

void CustomResizableRect::FlushForceRebuilds() {
  Layout::CanvasesWillRender().Remove(Callback<>(&FlushForceRebuilds));
  isFlushScheduled = false;
  static std::vector<Ref<CustomResizableRect>> topmost;
  for (int pass = 0; pass < kPasses && !pending.empty(); ++pass) {
    topmost.clear();
    for (const auto& rect : pending)
      if (rect) AddOnce(topmost, rect->GetTopmostResizable());
    pending.clear();
    for (const auto& rect : topmost)
      if (rect && rect->IsRunning()) rect->ExecuteForceRebuild();
  }
}

}  // namespace game
