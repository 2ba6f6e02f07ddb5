#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"

namespace engine {
class Image;
}

namespace game {

class CurrencyAnimationUiElement;
class RewardSO;

/// Adds something to a flying icon, from its start to its landing.
class CurrencyAnimationViewExt : public HostExt<CurrencyAnimationUiElement> {
  FIELDS(CurrencyAnimationViewExt, Object)
 public:
  game::CurrencyAnimationUiElement* CurrencyAnimationUiElement() const { return Host(); }
};

/// One flying icon, from a pool.
class CurrencyAnimationUiElement : public Component {
  FIELDS(CurrencyAnimationUiElement, Component, _image, _infoTag, _exts, _exts1, _exts2, _exts3)
 public:
  RewardSO* Reward() const { return _reward; }

  virtual void TryCreate();
  virtual void Initialize(RewardSO* reward);
  virtual void Dispose() { _extsController.Dispose(); }

 private:
  Ref<engine::Image> _image;
  std::string _infoTag;  // which look of the reward it shows
  std::vector<std::unique_ptr<CurrencyAnimationViewExt>> _exts;
  std::vector<std::unique_ptr<CurrencyAnimationViewExt>> _exts1;
  std::vector<std::unique_ptr<CurrencyAnimationViewExt>> _exts2;
  std::vector<std::unique_ptr<CurrencyAnimationViewExt>> _exts3;

  ExtController<CurrencyAnimationViewExt> _extsController{this};
  bool _isCreated = false;
  Ref<RewardSO> _reward;
};

}  // namespace game
