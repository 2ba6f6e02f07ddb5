#pragma once
#include "core/values/BoolValuesList.h"
#include "resources/spends/SpendButtonExt.h"
#include "resources/spends/SpendFollower.h"
#include "ui/buttons/ButtonBase.h"

namespace engine {
class Image;
}

namespace game {

class TextUniversal;

/// Pays a price when it is clicked, and shows whether the player can.
class SpendButton : public ButtonBase {
  FIELDS(SpendButton, ButtonBase, _analyticsPurpose, _spendText, _switchable, _spendSettings, _spendImage, _exts,
         _infoTag)
 public:
  static constexpr const char* SpendKey = "spend";

  Event<> OnPreSuccess;  // paid, and not shown yet
  Event<> OnSuccess;

  SpendSettingsBase* SpendSettings() const { return _spendSettings; }
  double SpendValue() const { return _spendValue; }
  AndBoolValuesList& CanSpend() { return _canSpend; }
  ResourceChangeInfo CollectInfo() const;

  /// Until it is hidden; then the settings' own price holds again.
  void SetSpendValue(double value);
  void SetSpendSettings(SpendSettingsBase* settings);
  void SetSpendInfo(const CommonSpendInfo& info);
  void TrySpend(const Callback<bool>& callback);
  virtual void Refresh();

  void Show() override;
  void Hide() override;

 protected:
  void Click() override;
  virtual void SuccessCallback();

 private:
  void RefreshSwitcher();

  std::string _analyticsPurpose;
  Ref<TextUniversal> _spendText;
  Ref<SwitchableUiElementBase> _switchable;  // on while it can be paid
  Ref<SpendSettingsBase> _spendSettings;
  Ref<Image> _spendImage;
  std::vector<std::unique_ptr<SpendButtonExt>> _exts;
  std::string _infoTag;

  SpendFollower _follower;
  bool _isShowed = false;
  bool _hasSpendValue = false;
  double _spendValue = 0;
  AndBoolValuesList _canSpend;
};

}  // namespace game
