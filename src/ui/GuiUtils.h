#pragma once
#include "core/scene/ComplexTransform.h"
#include "engine/ui/RectTransform.h"
#include "ui/layout/CustomResizableRect.h"

namespace game {

struct GuiUtils {
  /// What `key` has to say about the activity of these objects.
  static void Switch(const std::vector<Ref<ComplexTransform>>& objects, bool isEnabled, const std::string& key) {
    for (const auto& object : objects)
      if (object) object->Activity().SetValue(key, isEnabled);
  }
  template <class T>
  static void ForceRefresh(const std::vector<Ref<T>>& rects) {
    for (const auto& rect : rects)
      if (rect) rect->ForceRefresh();
  }
  /// Puts a mark on a bar: 0 is the left end, 1 the right one.
  static void PutOnBar(RectTransform& mark, const RectTransform& bar, float ratio) {
    const Rect room = bar.LocalRect();
    mark.SetAnchoredPosition({room.Min().x + std::clamp(ratio, 0.f, 1.f) * room.Size().x, 0});
  }
};

}  // namespace game
