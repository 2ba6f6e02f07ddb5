#pragma once
#include "core/events/Listeners.h"
#include "engine/maths/Insets.h"

namespace engine {
class RectTransform;
}

namespace game {

class CustomScrollRect;

/// What an `OptimizedGridLayout` is without its views and items: equal cells in rows, and which of them are seen.
class OptimizedGrid : public Component {
  FIELDS(OptimizedGrid, Component, _gridId, _cellSize, _spacing, _padding, _childForceExpandWidth,
         _childForceExpandHeight, _childAlignment, _basicView, _content, _scrollRect)
 public:
  const std::string& GridId() const { return _gridId; }
  int ColumnCount() const { return _columnCount; }
  /// From the content's upper left.
  glm::vec2 CalculatePosition(int index) const;
  void Refresh();

  void OnRectChanged() override;

 protected:
  virtual int ItemCount() const = 0;
  /// Has views for the items from the first to the last index, and for no others.
  virtual void ShowItems(int first, int last) = 0;
  virtual void RecalculateAllPositions() = 0;

  void StartScrolling();
  void StopScrolling();
  void UpdateVisibleItems();
  void Place(RectTransform& view, int index) const;
  SceneObject* BasicView() const { return _basicView; }
  RectTransform& Content() const { return *_content; }

 private:
  void CalculateGrid();
  void ResizeContent();
  glm::vec2 Pitch() const { return _actualCellSize + _spacing; }
  void OnScrolled(const glm::vec2&) { UpdateVisibleItems(); }

  std::string _gridId;
  glm::vec2 _cellSize{100};
  glm::vec2 _spacing{10};
  Insets _padding{10, 10, 10, 10};
  bool _childForceExpandWidth = false;   // the columns fill the width
  bool _childForceExpandHeight = false;  // a cell is as high as what is seen
  Alignment _childAlignment = Alignment::Center;
  Ref<SceneObject> _basicView;  // a template
  Ref<RectTransform> _content;
  Ref<CustomScrollRect> _scrollRect;

  int _columnCount = 1;
  float _viewportHeight = 0;
  glm::vec2 _actualCellSize{0};
  float _startOffsetX = 0;
  bool _isScrolling = false;
  Listeners _heard;
};

}  // namespace game
