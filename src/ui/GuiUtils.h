#pragma once
#include "core/scene/ComplexTransform.h"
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
};

}  // namespace game
