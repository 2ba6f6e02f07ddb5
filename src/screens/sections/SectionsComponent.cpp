/*
 * Ties the shared section logic to two kinds of owner: a component that others initialize, and a
 * screen with sections of its own. Both create the sections once and then open and close them with
 * each show. An index wanted by the show data has to be handed over before OpenSections, which
 * picks the start section.
 */
#include "screens/sections/SectionsComponent.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "screens/sections/SectionBase.h"

namespace game {

REGISTER(SectionsComponent)
REGISTER(AutoSectionsComponent)
REGISTER(SectionsScreenBase)

namespace {

/// What the show data ask for, kept within the list.
std::optional<int> WantedSection(const ICanvasVisual* visual, const ISectionsComponent& owner) {
  const auto* info = visual ? dynamic_cast<const IShopScreenShowInfo*>(visual->ShowData().get()) : nullptr;
  if (!info || owner.Sections().empty()) return {};
  return ListUtills::ClampIndex(owner.Sections(), info->OpenSectionIndex);
}

}  // namespace

void SectionsComponent::Initialize(ICanvasVisual* visual) {
  _visualRoot = visual;
  // Creation subscribes to events that closing does not release, so a second run would hear each
  // of them twice.
  if (!std::exchange(_isCreated, true)) CreateSections();
  OpenSections(visual);
}

void AutoSectionsComponent::Show() {
  if (const std::optional<int> wanted = WantedSection(VisualRoot(), *_sectionsComponent))
    _sectionsComponent->OverrideOpenSectionIndex = *wanted;
  _sectionsComponent->Initialize(VisualRoot());
}
void AutoSectionsComponent::Hide() {
  if (_sectionsComponent) _sectionsComponent->Dispose();
}

void SectionsScreenBase::Create() {
  ScreenBase::Create();
  CreateSections();
}
void SectionsScreenBase::ShowImpl() {
  ScreenBase::ShowImpl();
  // This replaces the remembered index; an override index or function still wins over it.
  if (const std::optional<int> wanted = WantedSection(this, *this)) SetOpenSectionIndex(*wanted);
  OpenSections(this);
  if (_closeButton) _shown.Hear(_closeButton->onClick, this, &SectionsScreenBase::CloseShop);
}
void SectionsScreenBase::HideImpl() {
  ScreenBase::HideImpl();
  CloseSections();
}

}  // namespace game
