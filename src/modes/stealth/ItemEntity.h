#pragma once
#include "core/events/Listeners.h"
#include "modes/stealth/StealthConfigs.h"

namespace game {

class StealthModeManager;

struct ItemEntitySetupInfo {
  StealthModeManager* Manager = nullptr;
  int Index = 0;
  ItemInfo* Info = nullptr;
  ItemSaveInfo* SaveInfo = nullptr;
};

/// A level of the present event: what the configuration says of it, and how far the player is.
class ItemEntity : public Object {
 public:
  explicit ItemEntity(const ItemEntitySetupInfo& info) : _setup(info) {}

  int Index() const { return _setup.Index; }
  ItemInfo& Info() const { return *_setup.Info; }
  ItemSaveInfo& SaveInfo() const { return *_setup.SaveInfo; }
  StealthModeManager& Manager() const { return *_setup.Manager; }
  ChangeableValue<ItemState>& State() const { return SaveInfo().State; }
  ChangeableValue<bool>& IsOverrideEvent() const;
  CommonRewardEntity& Reward() const;
  const std::string& NameText() const;

  void Initialize();
  void Dispose() { _heard.End(); }
  void FinishLevel(bool isWin);

 private:
  void TryOpen();
  ItemEntitySetupInfo _setup;
  Listeners _heard;
};

}  // namespace game
