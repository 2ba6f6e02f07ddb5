#pragma once
#include "core/scene/ComplexTransform.h"
#include "engine/text/Localization.h"
#include "engine/ui/RectTransform.h"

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
  /// Puts a mark on a bar that fills the way one reads.
  static void PutOnBar(RectTransform& mark, const RectTransform& bar, float ratio) {
    const Rect room = bar.LocalRect();
    const float share = std::clamp(ratio, 0.f, 1.f);
    mark.SetAnchoredPosition({room.Min().x + (Localization::IsRightToLeft() ? 1 - share : share) * room.Size().x, 0});
  }
};

}  // namespace game
