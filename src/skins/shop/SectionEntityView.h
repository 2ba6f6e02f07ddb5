#pragma once
#include "core/collections/StateContainers.h"
#include "screens/sections/SectionBase.h"
#include "skins/shop/SectionController.h"
#include "ui/ScreenComponentCaller.h"

namespace game {

class SectionEntityView;

/// What the view of an element shows or does.
class SectionEntityViewExt : public HostExt<SectionEntityView> {
  FIELDS(SectionEntityViewExt, Object)
 public:
  SectionEntityView& View() const { return *Host(); }
};

/// Shows one element of a section on its page, while that is open.
class SectionEntityView : public Component {
  FIELDS(SectionEntityView, Component, _exts1, _exts2, _exts3)
 public:
  SectionEntity& Entity() const { return *_entity; }
  SectionBase& Section() const { return *_section; }
  ICanvasVisual* CanvasVisual() const { return _canvasVisual; }
  ExtController<SectionEntityViewExt>& Exts() { return _exts; }

  void TryCreate();
  void Initialize(SectionBase& section, SectionEntity& entity, ICanvasVisual* canvasVisual);
  void Dispose();

 private:
  std::vector<std::unique_ptr<SectionEntityViewExt>> _exts1, _exts2, _exts3;

  ExtController<SectionEntityViewExt> _exts{this};
  bool _isCreated = false;
  Ref<SectionEntity> _entity;
  Ref<SectionBase> _section;
  Ref<ICanvasVisual> _canvasVisual;
};

/// Drives the screen components of the view. It stands before those that use them.
class CallerEntityViewExt : public SectionEntityViewExt {
  FIELDS(CallerEntityViewExt, SectionEntityViewExt, _caller)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override { _caller.Hide(); }

 private:
  ScreenComponentCaller _caller;
};

/// A page behind which a section of the shop stands.
struct ISectionViewController {
  virtual ~ISectionViewController() = default;
  virtual game::SectionController& SectionController() const = 0;
};

/// Makes the views of the section's elements.
class CreateSectionElementsExt : public SectionExt {
  FIELDS(CreateSectionElementsExt, SectionExt, _roots)
 public:
  struct CreatedView {
    Ref<SectionEntity> Entity;
    Ref<SectionEntityView> View;
  };
  const std::vector<CreatedView>& Views() const { return _views; }

 protected:
  void CreateImpl() override;
  void InitializeSectionImpl() override;
  void DisposeSectionImpl() override;

 private:
  ValueContainer<Ref<RectTransform>, SectionEntityViewPlacement> _roots;
  std::vector<CreatedView> _views;
};

}  // namespace game
