#include "ui/scroll/OptimizedGrid.h"

#include "engine/ui/RectTransform.h"
#include "ui/scroll/CustomScrollRect.h"

namespace game {

REGISTER(OptimizedGrid)

void OptimizedGrid::StartScrolling() {
  if (!std::exchange(_isScrolling, true)) _heard.Hear(_scrollRect->OnValueChanged, this, &OptimizedGrid::OnScrolled);
  CalculateGrid();
}
void OptimizedGrid::StopScrolling() {
  _isScrolling = false;
  _heard.End();
}

void OptimizedGrid::OnRectChanged() {
  if (!_isScrolling) return;
  CalculateGrid();
  RecalculateAllPositions();
  Refresh();
}

void OptimizedGrid::CalculateGrid() {
  _viewportHeight = _scrollRect->ViewRect().Size().y;
  const float available = _content->Size().x - _padding.Sum().x;
  const float columns = std::floor((available + _spacing.x) / (_cellSize.x + _spacing.x));
  _columnCount = std::isfinite(columns) ? std::max(int(columns), 1) : 1;
  const float gaps = _spacing.x * float(_columnCount - 1);
  _actualCellSize = {_childForceExpandWidth ? (available - gaps) / float(_columnCount) : _cellSize.x,
                     _childForceExpandHeight ? _viewportHeight : _cellSize.y};
  const float left = available - _actualCellSize.x * float(_columnCount) - gaps;
  _startOffsetX = _padding.left + left * ShareOf(_childAlignment).x;
}

void OptimizedGrid::ResizeContent() {
  const int rows = (ItemCount() + _columnCount - 1) / _columnCount;
  _content->SetSize(1, float(rows) * Pitch().y - _spacing.y + _padding.Sum().y);
}

glm::vec2 OptimizedGrid::CalculatePosition(int index) const {
  const glm::vec2 cell(index % _columnCount, index / _columnCount);
  return glm::vec2(_startOffsetX, -_padding.top) + Pitch() * cell * glm::vec2(1, -1);
}

void OptimizedGrid::Place(RectTransform& view, int index) const {
  view.SetAnchors({0, 1}, {0, 1});
  view.SetPivot({0, 1});
  view.SetSizeDelta(_actualCellSize);
  view.SetAnchoredPosition(CalculatePosition(index));
}

void OptimizedGrid::Refresh() {
  ResizeContent();
  UpdateVisibleItems();
}

void OptimizedGrid::UpdateVisibleItems() {
  const float top = _content->AnchoredPosition().y - _padding.top, pitch = Pitch().y;
  const int firstRow = std::max(int(std::floor(top / pitch)), 0);
  const int lastRow = int(std::floor((top + _viewportHeight) / pitch));
  ShowItems(firstRow * _columnCount, std::min((lastRow + 1) * _columnCount, ItemCount()) - 1);
}

}  // namespace game
