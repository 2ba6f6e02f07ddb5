#pragma once
#include "levels/provider/LevelProvider.h"
#include "levels/provider/LevelProviderCreateImpl.h"

namespace game {

class CommonTutorialController;
class LocalGameContainer;
struct ResultScreenShowInfo;

/// The game's own provider: begins the levels of the modes, and leads from the end of a level to what follows it.
class LocalLevelProvider : public LevelProvider {
 public:
  ~LocalLevelProvider() override;

  Task<> CreateLevel(std::shared_ptr<CommonCreateLevelInfo> info = nullptr) override;
  void DestroyCurrentLevel() override;

  void StartArenaLevel(const std::shared_ptr<CommonCreateLevelInfo>& info);
  void StartDailyEventsLevel(const std::shared_ptr<CommonCreateLevelInfo>& info);
  void StartStealthLevel(const std::shared_ptr<CommonCreateLevelInfo>& info);

 protected:
  void ProviderInitializeImpl() override;
  void PreLevelFinishImpl(const CommonLevelFinishInfo& finishInfo) override;

 private:
  /// Below the cover of a transition, from the popup in which it was chosen.
  void StartFromPopup(const std::shared_ptr<CommonCreateLevelInfo>& info, std::string popup);
  Task<> ShowResult(Ref<CommonLevel> level, bool isWin, float delay, std::shared_ptr<ResultScreenShowInfo> result);

  Ref<LocalGameContainer> _localGameContainer;
  Ref<CommonTutorialController> _tutorialController;
};

class LocalLevelProviderCreateImpl : public LevelProviderCreateImpl {
  FIELDS(LocalLevelProviderCreateImpl, LevelProviderCreateImpl)
 public:
  std::unique_ptr<LevelProvider> CreateProvider() const override;
};

}  // namespace game
