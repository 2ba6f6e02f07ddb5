#pragma once
#include "core/collections/ListUtills.h"
#include "core/collections/StateContainers.h"
#include "core/events/Listeners.h"
#include "skins/SkinRewardEntity.h"
#include "skins/views/SkinUiInfo.h"
#include "ui/ScreenComponentCaller.h"

namespace engine {
class RectTransform;
}

namespace game {

class SkinView;

/// What a skin's button shows or does. Which of these it has, its template says.
class SkinViewExt : public Object {
  FIELDS(SkinViewExt, Object)
 public:
  SkinView& SkinElement() const { return *_skinElement; }
  /// The player can do something here now.
  virtual bool CanNotify() const { return false; }

  void Create(SkinView& view) {
    _skinElement = &view;
    CreateImpl();
  }
  virtual void Initialize() {}
  virtual void Dispose() {}
  // What the view calls: an override need not think of it.
  void DisposeAndEndListening() {
    Dispose();
    _heard.End();
  }
  void ForgetEntity(SkinRewardEntity& entity) {
    _entityHeard.End();
    ClearOldEntity(entity);
  }
  virtual void Refresh() {}
  virtual void SetNewUiInfo(const SkinUiInfo&) {}
  virtual void SetNewEntity(SkinRewardEntity&) {}
  virtual void ClearOldEntity(SkinRewardEntity&) {}
  virtual void UpdateButtonLocked() {}

 protected:
  virtual void CreateImpl() {}

  Listeners _heard;        // from `Initialize` to the next `Dispose`
  Listeners _entityHeard;  // from `SetNewEntity` until another takes its place

 private:
  Ref<SkinView> _skinElement;
};

/// The button of one skin. It comes from a pool and is bound to a skin while its page is there.
class SkinView : public Component {
  FIELDS(SkinView, Component, _root, _stateSwitcher, _exts, _override1Exts, _override2Exts, _override3Exts, _caller)
 public:
  /// The skin, or how it is had, has changed.
  Event<> OnRefreshEvent;

  SkinRewardEntity* Entity() const { return _entity; }
  ICanvasVisual* VisualRoot() const { return _visualRoot; }
  const SkinUiInfo* UiInfo() const { return _uiInfo; }
  SkinState CurrentState() const { return _entity->CurrentSkinState.Value(); }
  RectTransform& Root() const;
  Transform& RootTransform() const { return GetTransform(); }
  virtual bool CanNotify() const;
  /// The first of this kind, or none.
  template <class T>
  T* TryGetExt() const {
    return ListUtills::GetTElement<T>(_currentExts);
  }

  void Initialize(SkinRewardEntity& entity, const SkinUiInfo& uiInfo, ICanvasVisual* visualRoot);
  void SetEntity(SkinRewardEntity* entity);
  void ApplyUiInfo(const SkinUiInfo* uiInfo);
  virtual void Dispose();
  virtual void RefreshButtonSilent();
  virtual void RefreshButton();
  /// Puts the skin on.
  void UnlockUse();

  void OnCreated() override { TryCreate(); }

 protected:
  virtual void UpdateButtonLocked();
  virtual void InitializeImpl() {}
  virtual void UpdateButtonUnlocked() {}
  virtual void UpdateButtonUsed() {}

 private:
  using Exts = std::vector<std::unique_ptr<SkinViewExt>>;
  void TryCreate();

  Ref<RectTransform> _root;  // its own when unset
  SwitcherValueContainer<SkinState> _stateSwitcher;
  Exts _exts, _override1Exts, _override2Exts, _override3Exts;
  ScreenComponentCaller _caller;

  bool _shouldCreate = true;
  std::vector<Ref<SkinViewExt>> _currentExts;
  Ref<SkinRewardEntity> _entity;
  Ref<ICanvasVisual> _visualRoot;
  Ref<const SkinUiInfo> _uiInfo;
  Listeners _heard;
};

class HorizontalSkinUiElement : public SkinView {
  FIELDS(HorizontalSkinUiElement, SkinView)
};
class CharacterSkinShopButton : public SkinView {
  FIELDS(CharacterSkinShopButton, SkinView)
};
class WeaponSkinShopButton : public SkinView {
  FIELDS(WeaponSkinShopButton, SkinView)
};

}  // namespace game
