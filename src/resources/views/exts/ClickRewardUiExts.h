#pragma once
#include "resources/views/RewardUiExt.h"

namespace engine {
class Button;
}

namespace game {

class CommonRewardEntity;

/// Goods that do something when one taps on them.
struct IClickableHandler {
  virtual ~IClickableHandler() = default;
  virtual void Click(CommonRewardEntity& reward) = 0;
};

/// A tap does what the reward's look says; see `ActionRewardUiInfoExt`.
class ActionRewardUiExt : public RewardUiExt {
  FIELDS(ActionRewardUiExt, RewardUiExt, _actionButton)
 protected:
  void InitializeImpl() override;

 private:
  void OnClicked();
  Ref<engine::Button> _actionButton;
};

/// A tap goes to whoever holds this kind of goods.
class HandlerClickRewardUiExt : public RewardUiExt {
  FIELDS(HandlerClickRewardUiExt, RewardUiExt, _clickButton)
 protected:
  void InitializeImpl() override;

 private:
  void OnClicked();
  Ref<engine::Button> _clickButton;
};

}  // namespace game
