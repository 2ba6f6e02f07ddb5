/*
 * Gives save tests three kinds of saved data and a fixture that drives loading to its end.
 * WalletSaveData notes the hooks it receives in Steps, so a test can compare which ran and in what
 * order. Load steps frames until the save's task is done, and LoadAgain calls Restart before it
 * does the same. Wallet then reaches the data through the current CorvanelSave instance.
 */
#pragma once
#include "accounts/AuthService.h"
#include "core/save/CorvanelSave.h"
#include "core/save/EarlierStorage.h"
#include "standins/CloudServices.h"
#include "tests/core/CoreTest.h"

namespace game {

class WalletSaveData : public CorvanelSaveData {
  FIELDS(WalletSaveData, CorvanelSaveData, Coins, Owner)
 public:
  int32_t Coins = 100;
  std::string Owner;
  std::vector<std::string> Steps;

  int32_t CurrentVersion() const override { return 1; }
  void Create() override { Steps.push_back("create"); }
  void LoadFinish() override { Steps.push_back("load"); }
  void SaveMigrate() override {
    Steps.push_back("migrate");
    Coins = EarlierStorage::Get("coins", Coins);
  }
  void ProcessApplicationUpdate(const AppVersion& old, const AppVersion& next) override {
    Steps.push_back(old.Version() + ">" + next.Version());
  }

 protected:
  void ProcessLocalUpdate(int32_t oldVersion, int32_t) override { Steps.push_back("from " + ToText(oldVersion)); }
};

/// What was bought from the wallet.
class BagSaveData : public CorvanelSaveData {
  FIELDS(BagSaveData, CorvanelSaveData, Goods)
 public:
  int32_t Goods = 0;
};

/// Loaded before the wallet.
class AFaultySaveData : public CorvanelSaveData {
  FIELDS(AFaultySaveData, CorvanelSaveData)
 public:
  // Static, so a test can set it before an object exists. It outlives a test, so whoever sets it
  // must put it back.
  static inline bool Fails = false;
  void LoadFinish() override {
    if (Fails) throw std::runtime_error("cannot take this over");
  }
};

class SaveTest : public CoreTest {
 protected:
  static CorvanelSave& Load() {
    CorvanelSave& save = CorvanelSave::Instance();
    const Task<> loading = save.LoadingAwait();
    // The limit of 20 rounds turns a load that hangs into a failed expectation instead of an
    // endless loop.
    for (int i = 0; i < 20 && !loading.IsDone(); ++i) RunFrames();
    EXPECT_EQ(loading.Status(), TaskStatus::Completed);
    return save;
  }
  static CorvanelSave& LoadAgain() {
    Restart();
    return Load();
  }
  static WalletSaveData& Wallet() { return *CorvanelSave::Instance().GetData<WalletSaveData>(); }
  static std::filesystem::path File(const char* name) { return Folders::Data() / (std::string(name) + ".corvsave"); }
  static void SignIn(const char* identity) {
    const Task<> first = AuthService::Instance().LoadingAwait();
    RunFrames(5);
    const Task<> linked = CloudServices::Instance().LinkIdentity(identity);
    RunFrames(5);
    const Task<> second = AuthService::Instance().LoadingAwait();
    RunFrames(5);
    // A failed ASSERT returns from this helper alone; the calling test carries on.
    ASSERT_TRUE(AuthService::Instance().IsSignedIn.Value());
  }
};

}  // namespace game
