#include "screens/FloatingSortingComponent.h"

#include "engine/ui/Canvas.h"

namespace game {

REGISTER(FloatingSortingComponent)

void FloatingSortingComponent::Create() {
  _isEmptyCanvas = !_rootCanvas;
  _extsController.AddExts(_exts);
  _extsController.Create();
}

void FloatingSortingComponent::Show() {
  if (const SceneObject* above = Owner().Parent(); _isEmptyCanvas && above) _rootCanvas = Canvas::Of(*above);
  _extsController.Initialize();
  RefreshSorting();
}

void FloatingSortingComponent::Hide() {
  _extsController.Dispose();
  if (_isEmptyCanvas) _rootCanvas = nullptr;
}

void FloatingSortingComponent::RefreshSorting() {
  if (!_rootCanvas) return;
  SortingData data = SortingData::From(*_rootCanvas);
  data.Order += _offset;
  for (const auto& ext : _exts) ext->ApplySorting(data);
}

}  // namespace game
