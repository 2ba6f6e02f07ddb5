#pragma once
#include "screens/FloatingSortingExt.h"
#include "ui/IScreenComponent.h"

namespace game {

/// Keeps what is drawn beside its visual's canvas, such as effects, at the canvas's place in the order of drawing: that
/// changes from show to show.
///
///   "FloatingSortingComponent": { "exts": [{ "class": "RendererFloatingSortingExt", "renderer": "#Sparks", "offset": 1
///   }] }
class FloatingSortingComponent : public Component, public IScreenComponent {
  FIELDS(FloatingSortingComponent, Component, _rootCanvas, _offset, _exts)
 public:
  Canvas* RootCanvas() const { return _rootCanvas; }
  void SetRootCanvas(Canvas* canvas) { _rootCanvas = canvas; }
  void RefreshSorting();

  void Show() override;
  void Hide() override;

 protected:
  void Create() override;

 private:
  Ref<Canvas> _rootCanvas;  // when unset, the one around it
  int _offset = 0;
  std::vector<std::unique_ptr<FloatingSortingExt>> _exts;

  bool _isEmptyCanvas = false;
  ExtController<FloatingSortingExt> _extsController{{this, [](FloatingSortingExt& ext) { ext.Create(); }},
                                                    {this, [](FloatingSortingExt& ext) { ext.Initialize(); }},
                                                    {this, [](FloatingSortingExt& ext) { ext.Dispose(); }}};
};

}  // namespace game
