#pragma once
#include "core/collections/ListUtills.h"
#include "engine/maths/Color.h"

namespace engine {
class Sprite;
}

namespace game {

class CommonTutorialMaskPopup;
class CommonTutorialUiElement;
class CommonTutorialUiInfo;

/// Which values of a step count; the popup's own ones stand for all others.
enum class CommonTutorialApplyInfo : int32_t {
  None = 0,
  Position = 1,
  SortingOrder = 2,
  AnchorMin = 4,
  AnchorMax = 8,
  MaskSize = 16,
  MaskSprite = 32,
  HasMask = 64,
  PositionOffset = 128,
  SiblingIndex = 256,
  UiElementRotation = 512,
  UiElementPosition = 1024,
  Activity = 2048,
  Exts = 33554432,
};
ENUM(CommonTutorialApplyInfo, None, Position, SortingOrder, AnchorMin, AnchorMax, MaskSize, MaskSprite, HasMask,
     PositionOffset, SiblingIndex, UiElementRotation, UiElementPosition, Activity, Exts)

enum class CommonTutorialPositionType : int32_t { None = 0, Global = 1, Anchored = 2, Local = 3 };
ENUM(CommonTutorialPositionType, None, Global, Anchored, Local)

enum class CommonTutorialSiblingType : int32_t { Number = 0, Last = 1, First = 2 };
ENUM(CommonTutorialSiblingType, Number, Last, First)

/// A further effect of one step.
class CommonTutorialUiInfoExt : public Object {
  FIELDS(CommonTutorialUiInfoExt, Object)
 public:
  virtual void Apply(CommonTutorialUiElement&, const CommonTutorialUiElement& /*source*/, CommonTutorialMaskPopup&) {}
};

/// What is darkened takes this colour.
class MaskColorTutorialUiInfoExt : public CommonTutorialUiInfoExt {
  FIELDS(MaskColorTutorialUiInfoExt, CommonTutorialUiInfoExt, _maskColor)
 public:
  void Apply(CommonTutorialUiElement&, const CommonTutorialUiElement&, CommonTutorialMaskPopup& popup) override;

 private:
  Color _maskColor;
};

/// One step of a lesson: where the finger points, and what stays bright.
class CommonTutorialUiInfo : public Object {
  FIELDS(CommonTutorialUiInfo, Object, AnalyticsName, ApplyInfo, PositionType, Position, PositionOffset, AnchorMin,
         AnchorMax, UiElementRotation, UiElementPosition, SortingOrder, HasMask, MaskSize, MaskSprite, SiblingType,
         SiblingIndex, IsActive, Exts)
 public:
  std::string AnalyticsName;
  CommonTutorialApplyInfo ApplyInfo = CommonTutorialApplyInfo::Position;
  CommonTutorialPositionType PositionType = CommonTutorialPositionType::Global;
  glm::vec3 Position{0};
  glm::vec3 PositionOffset{0};
  glm::vec2 AnchorMin{0.5f};
  glm::vec2 AnchorMax{0.5f};
  glm::vec3 UiElementRotation{0};
  glm::vec3 UiElementPosition{0};
  int32_t SortingOrder = 0;
  bool HasMask = false;
  glm::vec2 MaskSize{0};
  Ref<Sprite> MaskSprite;  // the shape of what stays bright; none for a rounded one
  CommonTutorialSiblingType SiblingType = CommonTutorialSiblingType::Number;
  int32_t SiblingIndex = 0;
  bool IsActive = true;
  std::vector<std::unique_ptr<CommonTutorialUiInfoExt>> Exts;

  /// Only hides the popup.
  static std::unique_ptr<CommonTutorialUiInfo> Empty();

  bool Applies(CommonTutorialApplyInfo what) const { return (int32_t(ApplyInfo) & int32_t(what)) != 0; }
  void AddApply(CommonTutorialApplyInfo flags) {
    ApplyInfo = CommonTutorialApplyInfo(int32_t(ApplyInfo) | int32_t(flags));
  }
  void RemoveApply(CommonTutorialApplyInfo flags) {
    ApplyInfo = CommonTutorialApplyInfo(int32_t(ApplyInfo) & ~int32_t(flags));
  }
  /// All but name, activity and further effects.
  void ApplyData(const CommonTutorialUiInfo& other);
  /// Places the finger. `source` is its template, from which come the values that nobody sets.
  void Apply(CommonTutorialUiElement& element, const CommonTutorialUiElement& source,
             CommonTutorialMaskPopup& popup) const;

  CommonTutorialUiInfoExt* TryGetExtByType(const ClassInfo& type) const;
  template <class T>
  T* GetExt() const {
    return ListUtills::GetTElement<T>(Exts);
  }
};

}  // namespace game
