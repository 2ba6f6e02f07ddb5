/*
 * Declares the tools whose rows do their own work. Such an element picks its template by
 * FeatureType and, where needed, passes the row a handler, config or manager, so it has no value
 * to parse and derives from ElementBase directly. LocationElement is the exception that also takes
 * an answer back from its row.
 */
#pragma once
#include "developer/panel/Elements.h"

namespace game {

class CommonLocationsSettings;
class InAppManager;
struct CommonCreateLevelInfo;
struct ICurrencyHandler;
struct ISkinHandler;

// Rows with tools of their own. The element only says what the row works on.

class CurrencyElement : public ElementBase {
 public:
  explicit CurrencyElement(ICurrencyHandler& handler);
  game::FeatureType FeatureType() const override { return FeatureType::Currency; }
  void SetUiElement(UiElementBase& element) override;

 private:
  // A plain pointer that doesn't own the handler, which therefore has to outlive both this element
  // and its row.
  ICurrencyHandler* _handler;  // for the whole run
};

// Gives its row nothing but a label: DateUi reaches the date manager by itself.
class DateElement : public ElementBase {
 public:
  using ElementBase::ElementBase;
  game::FeatureType FeatureType() const override { return FeatureType::DateTime; }
};

// Like the date tool, only a label and a template; the row acts on the app and the screens
// directly.
class PerformanceElement : public ElementBase {
 public:
  using ElementBase::ElementBase;
  game::FeatureType FeatureType() const override { return FeatureType::Performance; }
};

class LocationElement : public ElementBase {
 public:
  using Create = Callback<std::shared_ptr<CommonCreateLevelInfo>, CommonLocationsSettings&>;
  // The config is kept for the element's lifetime and is also the second argument of the callback.
  LocationElement(std::string label, CommonLocationsSettings& config, Create create);
  game::FeatureType FeatureType() const override { return FeatureType::Location; }
  void SetUiElement(UiElementBase& element) override;

 private:
  // Runs when the row raises OnApplied, and calls _create only for a name that the config knows.
  void Apply();
  Ref<CommonLocationsSettings> _config;
  Create _create;
};

class SkinElement : public ElementBase {
 public:
  explicit SkinElement(ISkinHandler& handler);
  game::FeatureType FeatureType() const override { return FeatureType::Skin; }
  void SetUiElement(UiElementBase& element) override;

 private:
  ISkinHandler* _handler;  // for the whole run
};

class InAppMarketingElement : public ElementBase {
 public:
  // The label is fixed here, so the caller gives just the manager.
  explicit InAppMarketingElement(InAppManager& manager);
  game::FeatureType FeatureType() const override { return FeatureType::InApps; }
  void SetUiElement(UiElementBase& element) override;

 private:
  Ref<InAppManager> _manager;
};

}  // namespace game
