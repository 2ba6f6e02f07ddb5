/*
 * Checks what happens while the game starts: tasks that wait for one another, links that load
 * assets on demand, launchers that run steps in turn, and encrypted streams. Tests write small
 * JSON assets into a folder of their own, load them by name and advance the engine frame by frame
 * to see what has finished. Steps and callbacks leave notes in a list or string, and the order of
 * these notes is what gets compared.
 */
#include <sstream>

#include "core/config/GameConfigsProvider.h"
#include "core/config/ResourceAssetLink.h"
#include "core/loading/GameInitializeEntities.h"
#include "core/loading/GameInitializeEntityBase.h"
#include "core/loading/SequentialExecutor.h"
#include "core/save/CryptoManager.h"
#include "tests/core/CoreTest.h"
#include "ui/video/UiVideoPlayer.h"

using namespace game;

namespace {

class LoadingTest : public CoreTest {
 protected:
  LoadingTest() { std::filesystem::create_directories(_assets); }
  // The managers end first, while the assets and their folder still exist. After that the frame's
  // leftovers and the folder list go, and the files last.
  ~LoadingTest() override {
    Restart();
    Frame::Clear();
    Assets::SetFolders({});
    std::filesystem::remove_all(_assets);
  }
  void Write(const std::string& name, const std::string& text) {
    std::ofstream(_assets / name) << text;
    Assets::SetFolders({_assets});
  }
  /// One that a link can name and one that none can. The program reads the list of links once.
  void WriteCrate() {
    Write("guids", std::string(32, 'a') + "Resources/Crate.json\n\n" + std::string(32, 'b') + "elsewhere/Crate.json\n");
    Write("Crate.json", R"({ "name": "Crate" })");
  }

  // The process id keeps test programs that run side by side out of each other's files.
  const std::filesystem::path _assets = std::filesystem::path(testing::TempDir()) / fmt::format("loading{}", getpid());
};

TEST_F(LoadingTest, AStartUpTaskWaitsForThoseItDependsOn) {
  Write("slow.json", R"({ "class": "DummyGameInitializeEntity", "name": "slow", "dummyDelay": 500 })");
  Write("fast.json", R"({ "class": "DummyGameInitializeEntity", "name": "fast" })");
  Write("last.json", R"({ "class": "DummyGameInitializeEntity", "name": "last", "awaitEntities": ["fast", "slow"] })");
  for (int run = 0; run < 2; ++run) {  // the assets serve again after a restart
    std::vector<std::string> order;
    // The task that waits is asked first on purpose, so that only its dependencies can hold it
    // back.
    for (const char* name : {"last", "fast", "slow"}) Assets::Load<GameInitializeEntityBase>(name).Initialize();
    for (const char* name : {"last", "fast", "slow"}) {
      auto& entity = Assets::Load<GameInitializeEntityBase>(name);
      entity.OnLoaded.Add(&owner, [&](GameInitializeEntityBase* one) { order.push_back(one->EntityName()); });
      entity.TryLoad();
    }
    // Without a delay, "fast" finishes within TryLoad, before a frame has run.
    EXPECT_EQ(order, (std::vector<std::string>{"fast"}));
    RunFrames(33);
    EXPECT_EQ(order, (std::vector<std::string>{"fast", "slow", "last"}));
  }
}

TEST_F(LoadingTest, TasksThatCannotBeginAreNamed) {
  const auto write = [this](const char* name, const char* awaited) {
    Write(name + std::string(".json"),
          fmt::format(R"({{ "class": "DummyGameInitializeEntity", "awaitEntities": [{}] }})", awaited));
  };
  write("before", "");
  write("nobody", "");
  write("fine", R"("before")");
  write("egg", R"("fine", "hen")");
  write("hen", R"("egg")");
  write("lost", R"("nobody")");
  const auto entity = [](const char* name) { return &Assets::Load<GameInitializeEntityBase>(name); };
  // "before" is already under way although it is not in the list below, so "fine" can begin.
  // "nobody" is neither started nor listed, which leaves "lost" without hope.
  entity("before")->TryLoad();
  GameInitializeEntityBase::CheckOrder({entity("lost"), entity("egg"), entity("hen"), entity("fine")});
  // "egg" waits for two tasks, but only "hen" is named, since "fine" can be done. The two that
  // wait for each other are both reported.
  EXPECT_EQ(errors, (std::vector<std::string>{"The start has no end: lost waits for nobody in vain",
                                              "The start has no end: egg waits for hen in vain",
                                              "The start has no end: hen waits for egg in vain"}));
  errors.clear();
}

TEST_F(LoadingTest, OneLoadServesAllWhoWaitForALink) {
  WriteCrate();
  ResourceAssetLink link;
  ASSERT_TRUE(ResourceAssetLink::Parse("Crate", link));
  EXPECT_THROW(ResourceAssetLink::Parse("Create", link), AssetError);
  // The link is parsed again after the failed attempt, so what follows does not depend on what
  // that attempt left in it.
  ASSERT_TRUE(ResourceAssetLink::Parse("Crate", link));
  int calls = 0;
  // A call before the asset is there would add 100, so a total of 2 proves that both calls came
  // after loading.
  const Callback<> callback(&owner, [&] { calls += link.IsLoaded() ? 1 : 100; });
  link.LoadAsync(callback);
  link.LoadAsync(callback);
  ResourceAssetLink copy = link;
  bool isCopyLoaded = false;
  copy.LoadAsync({&owner, [&] { isCopyLoaded = true; }});
  EXPECT_EQ(calls, 0);
  RunFrames(2);
  EXPECT_EQ(calls, 2);
  EXPECT_TRUE(isCopyLoaded) << "a copy made meanwhile loads for itself";
  const Ref<SceneObject> held = &Assets::Load<SceneObject>("Crate");
  // Unloading makes this link let go of the asset; the reference held above stays valid.
  link.Unload();
  EXPECT_FALSE(link.IsLoaded());
  EXPECT_NE(held, nullptr) << "it may be in use elsewhere";
  link.LoadAsync(callback);
  // A cancelled load neither fills the link nor calls back, even after frames have passed.
  link.CancelLoadAsync();
  RunFrames(2);
  EXPECT_FALSE(link.IsLoaded());
  EXPECT_EQ(calls, 2);
  // Asking for the asset directly loads it at once, without waiting for a frame.
  EXPECT_NE(link.GetLoadedAssetAs<SceneObject>(), nullptr);

  // The second id from the list leads to a path outside Resources. Its name can still be told, but
  // loading yields null and one error.
  ResourceAssetLink outside(std::string(32, 'b'));
  EXPECT_EQ(outside.Name(), "Crate");
  EXPECT_EQ(outside.LoadedAsset(), nullptr);
  EXPECT_EQ(errors.size(), 1u);
  errors.clear();
}

namespace {
// A step that notes its beginning and its end, two frames apart. The hook runs before the wait, so
// a test can act on the launcher while the step is current; a failing step throws after the wait
// and never notes its end. The list of notes must outlive the step.
struct Step : ISequentialExec {
  Step(std::string itsName, std::vector<std::string>& itsNotes) : name(std::move(itsName)), notes(itsNotes) {}
  Task<> ProcessRoutine() override {
    notes.push_back("begin " + name);
    if (then) then();
    co_await Frames(2);
    if (isFailing) throw std::runtime_error("no luck");
    notes.push_back("end " + name);
  }
  std::string name;
  std::vector<std::string>& notes;
  std::function<void()> then;
  bool isFailing = false;
};
}  // namespace

TEST_F(LoadingTest, ALauncherRunsOneStepAtATime) {
  std::vector<std::string> notes;
  Step a("a", notes), b("b", notes), c("c", notes), d("d", notes);
  DefaultSequentialLauncher launcher("test");
  launcher.Add(a);
  launcher.Add(b);
  // Steps may queue up beforehand, but none begins until CanLaunch is true.
  RunFrames(3);
  EXPECT_TRUE(notes.empty());
  // "d" is added while "a" begins and goes behind "b", which is already waiting.
  a.then = [&] { launcher.Add(d); };
  launcher.CanLaunch.SetValue(true);
  // Place 0 is the front of those still waiting: "a" is running by now, so "c" comes after it and
  // before "b".
  launcher.Add(c, 0);
  EXPECT_TRUE(launcher.Contains(a));
  RunFrames(16);
  EXPECT_EQ(notes,
            (std::vector<std::string>{"begin a", "end a", "begin c", "end c", "begin b", "end b", "begin d", "end d"}));
  EXPECT_FALSE(launcher.Contains(a));
}

TEST_F(LoadingTest, AStepThatFailsOrEndsOrBreaksOffCostsNoOtherItsTurn) {
  std::vector<std::string> notes;
  const auto take = [&] { return std::exchange(notes, {}); };
  using Notes = std::vector<std::string>;
  DefaultSequentialLauncher launcher("test");
  Step failing("failing", notes), next("next", notes);
  auto ending = std::make_unique<Step>("ending", notes);
  failing.isFailing = true;
  for (Step* step : {&failing, ending.get(), &next}) launcher.Add(*step);
  launcher.CanLaunch.SetValue(true);
  RunFrames(3);
  // The first step has failed by now and this one is in its wait. Destroying it must stop it
  // without its end being noted and let the next one begin.
  End(std::move(ending));
  RunFrames(10);
  EXPECT_EQ(take(), (Notes{"begin failing", "begin ending", "begin next", "end next"}));
  // One error stands for the step that threw and one for the step that was destroyed.
  EXPECT_EQ(errors.size(), 2u);
  errors.clear();

  Step breaking("breaking", notes);
  // Breaking off from within a step lets that step finish, but the launcher does not go on to the
  // next.
  breaking.then = [&] { launcher.Break(false); };
  launcher.CanLaunch.SetValue(false);
  launcher.Add(breaking);
  launcher.Add(next);
  launcher.CanLaunch.SetValue(true);
  RunFrames(10);
  EXPECT_EQ(take(), (Notes{"begin breaking", "end breaking"})) << "the others wait until somebody asks";
  Step last("last", notes);
  // Adding a step sets the launcher going again, and "next", still queued, keeps its place ahead
  // of it.
  launcher.Add(last);
  RunFrames(10);
  EXPECT_EQ(take(), (Notes{"begin next", "end next", "begin last", "end last"}));
}

namespace {
/// A step and a manager that assets can name. They tell that they had their turn.
std::string turns;
class NotingStep : public SequentialExecutorImpl {
  FIELDS(NotingStep, SequentialExecutorImpl, word)
 public:
  // This is a plain function that returns an empty task, not a coroutine, and the attribute tells
  // Clang so. The word is therefore noted during the call itself.
  [[clang::coro_wrapper]] Task<> ProcessRoutine() override {
    turns += word;
    return {};
  }
  std::string word;
};
REGISTER(NotingStep)
class NotingManager : public Component, public IGameInitializeEntity {
  FIELDS(NotingManager, Component)
 public:
  void CreateInitializeEntity() override { turns += "manager"; }
};
REGISTER(NotingManager)
}  // namespace

TEST_F(LoadingTest, AssetsBringSequencesAndManagers) {
  turns.clear();
  Write("shared.json",
        R"({ "class": "SequentialExecutorContainer", "sequential": { "class": "NotingStep", "word": "b" } })");
  Write(
      "all.json",
      R"({ "class": "SequentialExecutorContainer", "sequential": { "class": "ListSequentialExecutorImpl", "sequential": [
    { "class": "NotingStep", "word": "a" }, { "class": "ContainerSequentialExecutorImpl", "container": "shared" },
    { "class": "NotingStep", "word": "c" }] } })");
  const Task<> running = SequentialExecutorUtils::Process(Assets::Load<SequentialExecutorContainer>("all"));
  // The middle step takes its content from the other asset, so "b" lands between "a" and "c". As
  // no step suspends, the whole sequence is over when Process returns.
  EXPECT_EQ(std::exchange(turns, ""), "abc") << "none of them has to wait";

  Write("manager.json", R"({ "name": "Manager", "NotingManager": {} })");
  Write("brings.json", R"({ "class": "TemplateGameInitializeEntity", "name": "brings", "template": "manager" })");
  auto& entity = Assets::Load<GameInitializeEntityBase>("brings");
  entity.Initialize();
  entity.TryLoad();
  RunFrames(2);
  // Loading the entity brought the template to life and gave its manager component its turn.
  EXPECT_EQ(turns, "manager");
}

TEST_F(LoadingTest, AVideoIsLoadedWhileItsPlaceIsInUse) {
  WriteCrate();
  ResourceAssetLink link;
  ASSERT_TRUE(ResourceAssetLink::Parse("Crate", link));
  LoadAssetUiVideoPlayerExt ext;
  ext.Create(Add("place").Add<UiVideoPlayer>());
  ext.Initialize();
  // The extension gets a pointer, so the link must outlive it. Setting it after Initialize is
  // enough to start the load.
  ext.AssetLink.SetValue(&link);
  RunFrames(2);
  EXPECT_TRUE(link.IsLoaded());
  ext.Dispose();
}

TEST_F(LoadingTest, EncryptedStreamsNeedAKeyAndComeBack) {
  EXPECT_THROW(CryptoManager::Instance(), std::runtime_error);
  errors.clear();
  // The first attempt failed for want of a config. The restart lets the manager be made anew once
  // one is registered.
  Restart();
  Write("Crypto.json", R"({ "class": "CryptoConfig", "streamKey": "AAECAwQFBgcICQoLDA0ODxAREhMUFRYXGBkaGxwdHh8=" })");
  GameConfigsProvider::Instance().RegisterConfigs({&Assets::Load<Asset>("Crypto")});
  const std::string plain = "Twenty bytes of text, and a few more.";
  std::stringstream stored;
  *CryptoManager::Instance().CreateEncryptionStream(stored) << plain;
  // The text has 37 bytes, which padding fills up to three blocks of 16, or 48, and another 16
  // bytes are stored besides. The encrypting stream was a temporary, so it has ended and written
  // its last block by now.
  EXPECT_EQ(stored.str().size(), 16u + 48u);
  const auto back = CryptoManager::Instance().CreateDecryptionStream(stored);
  EXPECT_EQ(std::string(std::istreambuf_iterator<char>(*back), {}), plain);
  std::stringstream tooShort("abc");
  // Three bytes cannot hold those extra 16, and this is noticed when the stream is created, not at
  // the first read.
  EXPECT_THROW(CryptoManager::Instance().CreateDecryptionStream(tooShort), std::runtime_error);
  errors.clear();
}

}  // namespace
