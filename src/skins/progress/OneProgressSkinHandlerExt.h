#pragma once
#include "skins/SkinsResourcesConfig.h"
#include "skins/SkinsResourcesSaveData.h"

namespace game {

/// The skins that a player can earn one after another, by filling a bar.
class OneProgressHandlerConfigExt : public SkinHandlerConfigExt, public ICreateHandlerExt {
  FIELDS(OneProgressHandlerConfigExt, SkinHandlerConfigExt, FirstPriorityProgressSkins, AvailableProgressSkins)
 public:
  std::vector<Ref<RewardSO>> FirstPriorityProgressSkins;
  std::vector<Ref<RewardSO>> AvailableProgressSkins;  // once he has all of those

  std::unique_ptr<SkinHandlerExt> CreateExt() const override;

 protected:
  void ValidateImpl(const SkinsResourcesConfig& config, std::string& errors) const override;
};

/// Marks the skins that the bar can lead to.
class OneProgressSkinExt : public SkinEntityExt {};

/// Knows which skin the bar leads to and how far it is; both are saved.
class OneProgressSkinHandlerExt : public SkinHandlerExt {
 public:
  static constexpr const char* DefaultSkinsListKey = "default";
  static constexpr int TargetValue = 100;

  explicit OneProgressSkinHandlerExt(const OneProgressHandlerConfigExt& config) : _config(&config) {}

  int CurrentValue() const { return Save().CurrentProgress.Value(); }
  const std::string& CurrentListKey() const { return _currentListKey; }
  bool IsDefaultListKey() const { return _currentListKey == DefaultSkinsListKey; }

  /// Chosen when it is first asked for; none when the player has them all.
  ISkinReward* GetProgressSkin();
  /// Chooses another one, if there is one.
  ISkinReward* RefreshProgressSkin();
  /// May go beyond the target.
  void AddProgress(int points);
  /// Together with a win, before that is saved: a program that ends before the bar moves loses nothing.
  void Owe(int points);
  /// What no bar has shown.
  void AddOwed();
  /// Begins anew, with another skin.
  void ResetProgressSkin();

  void SetupSkinsLists(const std::vector<Ref<RewardSO>>& first, const std::vector<Ref<RewardSO>>& available,
                       const std::string& key);
  void ResetSkinsLists();

 protected:
  void InitializeImpl() override { ResetSkinsLists(); }

 private:
  ProgressHandlerSaveData& Save() const;
  void InitSkins(const std::vector<Ref<RewardSO>>& skins);

  Ref<const OneProgressHandlerConfigExt> _config;
  std::vector<Ref<RewardSO>> _firstPriorityProgressSkins;
  std::vector<Ref<RewardSO>> _availableProgressSkins;
  std::vector<std::unique_ptr<OneProgressSkinExt>> _marks;
  std::string _currentListKey;
};

struct SkinUtils {
  /// The skin that the bar of this kind leads to; none where there is no bar, or nothing left to earn.
  static ISkinReward* TryGetOneProgressSkin(ISkinHandler& handler);
  /// Who has filled the bar has won its skin, even if the program has ended before he could take it.
  static void CollectFilledProgressSkin(ISkinHandler& handler);
};

}  // namespace game
