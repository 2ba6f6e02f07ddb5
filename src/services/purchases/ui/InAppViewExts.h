#pragma once
#include "core/time/TimeVisualize.h"
#include "services/purchases/ui/InAppMultiButtonStateComponent.h"

namespace game {

/// Base of those that write something of the product.
class TextInAppViewExt : public InAppViewExt {
  FIELDS(TextInAppViewExt, InAppViewExt, _text)
 public:
  void ApplyInApp(LocalInAppProduct& product) override;
  void UnApplyInApp(LocalInAppProduct& product) override;

 protected:
  virtual std::string TextOf(const LocalInAppProduct& product) const = 0;

 private:
  void OnPriceChanged(const PriceInfo&);
  void Write(const LocalInAppProduct& product);

  Ref<TextUniversal> _text;
};

class AnalyticsNameInAppViewExt : public TextInAppViewExt {
  FIELDS(AnalyticsNameInAppViewExt, TextInAppViewExt)
 protected:
  std::string TextOf(const LocalInAppProduct& product) const override { return product.Info().AnalyticsName(); }
};
class IdInAppViewExt : public TextInAppViewExt {
  FIELDS(IdInAppViewExt, TextInAppViewExt)
 protected:
  std::string TextOf(const LocalInAppProduct& product) const override { return product.Info().PurchaseId(); }
};
/// As the store calls it in the player's language.
class StoreNameInAppViewExt : public TextInAppViewExt {
  FIELDS(StoreNameInAppViewExt, TextInAppViewExt)
 protected:
  std::string TextOf(const LocalInAppProduct& product) const override { return product.LocalizedTitle(); }
};

/// Is on while the product would end the adverts.
class CanDisableAdInAppViewExt : public InAppViewExt {
  FIELDS(CanDisableAdInAppViewExt, InAppViewExt, _switchable)
 public:
  void ApplyInApp(LocalInAppProduct& product) override;
  void RefreshInApp(LocalInAppProduct&) override { Refresh(); }
  void UnApplyInApp(LocalInAppProduct& product) override;

 protected:
  void InitializeImpl() override { Refresh(); }

 private:
  void Refresh();
  Ref<SwitchableUiElementBase> _switchable;
};

/// Says how long a subscription lasts.
class SubscriptionInAppViewExt : public InAppViewExt {
  FIELDS(SubscriptionInAppViewExt, InAppViewExt, _durationText, _durationTextFormat, _durationFormat)
 protected:
  void InitializeImpl() override;

 private:
  void ApplyProduct(LocalInAppProduct* product);

  Ref<TextUniversal> _durationText;
  std::string _durationTextFormat = "{0}";
  TimeVisualizeInfo _durationFormat;
};

/// Shows beside a price the higher one that the goods would cost one by one.
class InAppPriceOffsetComponent : public Component, public IScreenComponent {
  FIELDS(InAppPriceOffsetComponent, Component, _text, _offerInAppButton, _priceOffsetPercent, _roundTo,
         _fullPricePattern)
 public:
  void Show() override;

 private:
  void ShowFullPrice(const PriceInfo& price);

  Ref<TextUniversal> _text;
  Ref<InAppMultiButtonStateComponent> _offerInAppButton;
  float _priceOffsetPercent = 0.15f;
  int32_t _roundTo = 1;  // what is added is a multiple of it
  std::string _fullPricePattern = "{0}";
};

}  // namespace game
