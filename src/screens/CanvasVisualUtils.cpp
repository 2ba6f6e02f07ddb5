#include "screens/CanvasVisualUtils.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"

namespace game {

void CanvasVisualUtils::SendAction(const ICanvasVisual& visual, const std::string& action) {
  if (!AnalyticsManager::IsCreated()) return;
  using Keys = AnalyticsKeys::Ui;
  const CanvasVisualAnalyticsData& data = visual.CanvasAnalyticsData();
  AnalyticsManager::Instance().SendEvent(
      Keys::EventName,
      {{Keys::IdParam, data.Id}, {Keys::OpenReasonParam, data.OpenReason}, {Keys::ActionParam, action}},
      AnalyticsType::CustomEvents);
}

void CanvasVisualUtils::SendOpen(const ICanvasVisual& visual) { SendAction(visual, AnalyticsKeys::Ui::OpenAction); }
void CanvasVisualUtils::SendClose(const ICanvasVisual& visual) { SendAction(visual, AnalyticsKeys::Ui::CloseAction); }

}  // namespace game
