/*
 * Fills a view with its configured reward, in the look that _rewardTag picks, and disposes of it
 * on hiding.
 */
#include "resources/views/AutoInitRewardView.h"

#include "resources/views/RewardView.h"

namespace game {

REGISTER(AutoInitRewardView)

void AutoInitRewardView::Show() { _view->Initialize(_reward, VisualRoot(), &_reward.UiInfo(_rewardTag)); }
void AutoInitRewardView::Hide() { _view->Dispose(); }

}  // namespace game
