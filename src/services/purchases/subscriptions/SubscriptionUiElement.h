#pragma once
#include "services/purchases/subscriptions/SubscriptionEntity.h"
#include "ui/IScreenComponent.h"

namespace game {

class MultiStateUiController;
class SubscriptionUiElement;
class SwitchableUiElementBase;

/// Shows more of a subscription.
class SubscriptionUiElementExtBase : public StagedHostExt<SubscriptionUiElement> {
  FIELDS(SubscriptionUiElementExtBase, Object)
 public:
  SubscriptionUiElement* Controller() const { return Host(); }
  /// It is paid, and nothing is given yet.
  virtual void PreSuccess() {}
};

/// Sells a subscription on a screen, and shows whether the player has it.
class SubscriptionUiElement : public Component, public IScreenComponent {
  FIELDS(SubscriptionUiElement, Component, _config, _exts, _purchaseButtons, _isActiveSwitcher)
 public:
  SubscriptionEntity* Entity() const { return _entity; }
  void Show() override;
  void Hide() override;

 protected:
  void Create() override;

 private:
  void PreSuccess(bool isSuccess);
  void SwitchActive(bool isActive);

  Ref<SubscriptionInappConfig> _config;
  std::vector<std::unique_ptr<SubscriptionUiElementExtBase>> _exts;
  std::vector<Ref<MultiStateUiController>> _purchaseButtons;
  Ref<SwitchableUiElementBase> _isActiveSwitcher;
  Ref<SubscriptionEntity> _entity;
};

}  // namespace game
