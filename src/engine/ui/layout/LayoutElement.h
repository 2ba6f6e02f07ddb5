#pragma once
#include "engine/objects/Component.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

/// Sizes given by hand; a value below 0 leaves it to the other components of the object.
class LayoutElement : public Component, public ILayoutElement, public ILayoutIgnorer {
  FIELDS(LayoutElement, Component, _ignoreLayout, _min, _preferred, _flexible, _priority)
 public:
  bool IgnoresLayout() const override { return _ignoreLayout; }

  float MinWidth() const override { return _min.x; }
  float MinHeight() const override { return _min.y; }
  float PreferredWidth() const override { return _preferred.x; }
  float PreferredHeight() const override { return _preferred.y; }
  float FlexibleWidth() const override { return _flexible.x; }
  float FlexibleHeight() const override { return _flexible.y; }
  int LayoutPriority() const override { return _priority; }
  void SetMinWidth(float width) { Set(_min.x, width); }
  void SetMinHeight(float height) { Set(_min.y, height); }
  void SetPreferredWidth(float width) { Set(_preferred.x, width); }
  void SetPreferredHeight(float height) { Set(_preferred.y, height); }
  void SetFlexibleWidth(float share) { Set(_flexible.x, share); }
  void SetFlexibleHeight(float share) { Set(_flexible.y, share); }

  void OnEnabled() override { Mark(); }
  void OnDisabled() override { Mark(); }
  void OnFieldsSet() override { Mark(); }

 private:
  void Set(float& value, float newValue);
  void Mark();

  bool _ignoreLayout = false;
  glm::vec2 _min{-1};
  glm::vec2 _preferred{-1};
  glm::vec2 _flexible{-1};
  int _priority = 1;
};

enum class FitMode : uint8_t { Unconstrained, MinSize, PreferredSize };
ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

/// Makes its own rectangle as large as the contents ask for.
class ContentSizeFitter : public Component, public ILayoutSelfController {
  FIELDS(ContentSizeFitter, Component, _horizontal, _vertical)
 public:
  void SetFit(FitMode horizontal, FitMode vertical);

  void SetLayoutHorizontal() override { Fit(0, _horizontal); }
  void SetLayoutVertical() override { Fit(1, _vertical); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnRectChanged() override;

 private:
  void Fit(int axis, FitMode mode);

  FitMode _horizontal = FitMode::Unconstrained;
  FitMode _vertical = FitMode::Unconstrained;
};

}  // namespace engine
