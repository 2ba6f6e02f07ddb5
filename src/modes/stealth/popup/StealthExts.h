#pragma once
#include "core/lifecycle/HostExt.h"
#include "core/time/TimeVisualize.h"
#include "screens/PopupBase.h"

namespace game {

class ItemEntity;
class ItemView;
class SwitchableUiElementBase;
class TextUniversal;

/// A part of the event's popups. The one of the event runs all steps; that of the pause only the first and the last.
class StealthExtBase : public HostExt<PopupBase> {
  FIELDS(StealthExtBase, Object)
 public:
  void PreInitialize() { PreInitializeImpl(); }
  void StartDispose() { StartDisposeImpl(); }

 protected:
  virtual void PreInitializeImpl() {}  // the popup is not seen yet
  virtual void StartDisposeImpl() {}   // it begins to go
};

class HasEventTimeStealthExt : public StealthExtBase {
  FIELDS(HasEventTimeStealthExt, StealthExtBase, _hasTimeSwitcher)
 protected:
  void PreInitializeImpl() override;

 private:
  void Refresh(bool hasTime);
  Ref<SwitchableUiElementBase> _hasTimeSwitcher;
};

class LeftTimeStealthExt : public StealthExtBase {
  FIELDS(LeftTimeStealthExt, StealthExtBase, _text, _timeInfo)
 protected:
  void PreInitializeImpl() override;

 private:
  void Refresh(TimeSpan left);
  Ref<TextUniversal> _text;
  TimeVisualizeInfo _timeInfo;
};

/// Gives each card its level.
class ItemsControllerStealthExt : public StealthExtBase {
  FIELDS(ItemsControllerStealthExt, StealthExtBase, _items)
 public:
  const std::vector<Ref<ItemView>>& Items() const { return _items; }
  /// The first card, when none has it.
  ItemView* GetItem(const ItemEntity& entity) const;
  void PlayBounceAnimationCurrentEntity() const;

 protected:
  void CreateImpl() override;
  void PreInitializeImpl() override;

 private:
  std::vector<Ref<ItemView>> _items;
};

class ShowInfoPopupStealthExt : public StealthExtBase {
  FIELDS(ShowInfoPopupStealthExt, StealthExtBase, _button)
 protected:
  void PreInitializeImpl() override;

 private:
  void Click();
  Ref<Button> _button;
};

}  // namespace game
