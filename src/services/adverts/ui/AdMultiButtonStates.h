#pragma once
#include "core/events/Listeners.h"
#include "screens/actions/MultiButtonStateComponent.h"

namespace engine {
class Image;
}

namespace game {

class SwitchableUiElementBase;
class TextUniversal;

/// Costs a rewarded video. It can be tapped without one, too: the player is told that there is none.
class AdMultiButtonStateComponent : public MultiButtonStateComponent {
  FIELDS(AdMultiButtonStateComponent, MultiButtonStateComponent, _adAvailableSwitcher)
 public:
  std::string AnalyticsPrefix() const override { return "ad"; }

 protected:
  void ButtonClickedImpl() override;
  void ActivateImpl() override;

 private:
  void Refresh(bool isAvailable);
  Ref<SwitchableUiElementBase> _adAvailableSwitcher;
};

/// Costs tickets instead of the video. It takes the place of the advert's state while the player has any.
class AdSkipMultiButtonStateComponent : public MultiButtonStateComponent {
  FIELDS(AdSkipMultiButtonStateComponent, MultiButtonStateComponent, _adSkipIcon, _adSkipText, _adSkipTextFormat,
         _rewardTag, _adSkipValue)
 public:
  std::string AnalyticsPrefix() const override { return "adskip"; }
  void SetSkipAdValue(double value);
  /// Whether there are tickets; half a one is none.
  bool IsStateActive() const;

 protected:
  void ButtonClickedImpl() override;
  void CreateImpl() override;
  void ActivateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override { _offered.End(); }

 private:
  void RefreshText();
  void RefreshState();

  Ref<Image> _adSkipIcon;
  Ref<TextUniversal> _adSkipText;
  std::string _adSkipTextFormat = "{0}";
  std::string _rewardTag;
  double _adSkipValue = 1;  // tickets for one use
  Ref<AdMultiButtonStateComponent> _adState;
  Listeners _offered;  // heard also while another state is shown
};

}  // namespace game
