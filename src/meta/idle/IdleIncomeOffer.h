#pragma once
#include "ui/IScreenComponent.h"

namespace game {

/// Offers the income of the time away when the player comes back to this screen, be it from a level or from elsewhere.
class IdleIncomeOffer : public Component, public IScreenComponent {
  FIELDS(IdleIncomeOffer, Component, _delay)
 public:
  void Show() override;
  void Hide() override { _offering.Stop(); }

 private:
  void ApplicationPaused(bool isPaused);
  Task<> Offer();

  float _delay = 0.6f;  // seconds
  Task<> _offering;
};

}  // namespace game
