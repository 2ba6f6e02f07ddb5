/*
 * Carries out the visible part of a section change. ChangeSection stores both sections and the
 * callback, then StartChange does the showing and InvokeFinish reports back to the owner. The
 * scrolling kind lays the pages out in a row by index and moves their common root, so that the
 * wanted page comes into view.
 */
#include "screens/sections/ShopSectionChangeImpl.h"

#include "engine/ui/RectTransform.h"
#include "screens/sections/SectionBase.h"

namespace game {

REGISTER(ShopSectionChangeImpl)
REGISTER(DummyShopSectionChangeImpl)
REGISTER(ScrollShopSectionChangeImpl)

void ShopSectionChangeImpl::ChangeSection(SectionBase* oldSection, SectionBase& newSection,
                                          const ChangeCallback& callback, bool isForce) {
  _oldSection = oldSection;
  _targetSection = &newSection;
  _changeCallback = callback;
  StartChange(newSection, isForce);
}

void ShopSectionChangeImpl::InvokeFinish() {
  // The callback may begin the next change.
  const Ref<SectionBase> from = std::exchange(_oldSection, nullptr), to = std::exchange(_targetSection, nullptr);
  // The callback is taken out before it is called, so one stored by a nested change is not wiped
  // afterwards.
  std::exchange(_changeCallback, {})(from, to);
}

void ShopSectionChangeImpl::Dispose() {
  _changeCallback = {};
  _targetSection = nullptr;
}

void ScrollShopSectionChangeImpl::Create(ISectionsComponent& owner) {
  ShopSectionChangeImpl::Create(owner);
  PlaceSections();
}

void ScrollShopSectionChangeImpl::PlaceSections() {
  const float width = _rootRect->Size().x;
  for (const auto& section : Screen()->Sections()) {
    RectTransform& rect = section->RootSectionRect();
    // With a width of 1000, the section at index 2 stands at x 2000; its height is left alone.
    rect.SetAnchoredPosition({width * float(section->Index()), rect.AnchoredPosition().y});
  }
}

void ScrollShopSectionChangeImpl::MoveTo(float x) {
  _scrollRoot->SetAnchoredPosition({x, _scrollRoot->AnchoredPosition().y});
}

void ScrollShopSectionChangeImpl::StartChange(SectionBase& section, bool isForce) {
  _scrollTween.Kill();
  PlaceSections();  // the window may have another size now
  // The root moves against the page: for a page at 2000 it goes to -2000. Starting from the
  // present position lets an interrupted slide go on without a jump.
  const float from = _scrollRoot->AnchoredPosition().x, to = -section.RootSectionRect().AnchoredPosition().x;
  if (isForce) return MoveTo(to);
  _scrollTween = Tween::Between(this, from, to, double(_focusInfo.Duration), &ScrollShopSectionChangeImpl::MoveTo)
                     .Ease(_focusInfo.Curve)
                     .OnComplete({this, &ScrollShopSectionChangeImpl::InvokeFinish});
}

void ScrollShopSectionChangeImpl::Dispose() {
  ShopSectionChangeImpl::Dispose();
  // A slide left running would end in InvokeFinish after its callback has been cleared.
  _scrollTween.Kill();
}

}  // namespace game
