#pragma once
#include "engine/tween/Tween.h"
#include "ui/animation/TweenInfoBase.h"

namespace engine {
class RectTransform;
}

namespace game {

class SectionBase;

/// Has sections, whatever it is otherwise.
struct ISectionsComponent {
  virtual ~ISectionsComponent() = default;
  virtual const std::vector<Ref<SectionBase>>& Sections() const = 0;
};

/// How a change from one section to the next is shown. The old page is there until it has finished.
class ShopSectionChangeImpl : public Object {
  FIELDS(ShopSectionChangeImpl, Object)
 public:
  using ChangeCallback = Callback<SectionBase*, SectionBase*>;

  virtual void Create(ISectionsComponent& owner) { _screen = &owner; }
  virtual void Initialize() {}
  virtual void Dispose();
  void ChangeSection(SectionBase* oldSection, SectionBase& newSection, const ChangeCallback& callback, bool isForce);

 protected:
  virtual void StartChange(SectionBase& section, bool isForce) = 0;
  virtual void InvokeFinish();
  ISectionsComponent* Screen() const { return _screen; }

 private:
  Ref<ISectionsComponent> _screen;
  ChangeCallback _changeCallback;
  Ref<SectionBase> _targetSection;
  Ref<SectionBase> _oldSection;
};

/// At once.
class DummyShopSectionChangeImpl : public ShopSectionChangeImpl {
  FIELDS(DummyShopSectionChangeImpl, ShopSectionChangeImpl)
 protected:
  void StartChange(SectionBase&, bool) override { InvokeFinish(); }
};

/// The pages stand side by side and slide.
class ScrollShopSectionChangeImpl : public ShopSectionChangeImpl {
  FIELDS(ScrollShopSectionChangeImpl, ShopSectionChangeImpl, _scrollRoot, _rootRect, _focusInfo)
 public:
  void Create(ISectionsComponent& owner) override;
  void Dispose() override;

 protected:
  void StartChange(SectionBase& section, bool isForce) override;

 private:
  void PlaceSections();
  void MoveTo(float x);

  Ref<RectTransform> _scrollRoot;  // holds all pages
  Ref<RectTransform> _rootRect;    // as wide as one page
  TweenInfo _focusInfo;
  Tween _scrollTween;
};

}  // namespace game
