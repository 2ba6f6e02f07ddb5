#include "core/config/GameContainer.h"
#include "core/pools/PoolUtils.h"
#include "core/pools/SystemObjectsPool.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

/// Hides without being switched off.
class Ghost : public Component, public IPoolEntity {
  FIELDS(Ghost, Component)
 public:
  void SwitchPoolObjectActivity(bool isActive) override { isShown = isActive; }
  bool isShown = false;
};
REGISTER(Ghost)

class PoolTest : public CoreTest {
 protected:
  static std::unique_ptr<SceneObject> MakeTemplate(std::string name) {
    auto made = SceneObject::Make(std::move(name));
    made->GetTransform().SetLocalScale(glm::vec3(2));
    return made;
  }

  const std::unique_ptr<SceneObject> original = MakeTemplate("Spark");
  Transform& spark = original->GetTransform();
  SceneObject& root = Add("Root");
};

TEST_F(PoolTest, ACopyIsParkedAndHandedOutAgain) {
  Transform& first = PoolUtils::GetFromPool(spark, {1, 2, 3}, FromAngles({0, 90, 0}), &root);
  EXPECT_NE(&first, &spark);
  EXPECT_EQ(first.Owner().Parent(), &root);
  EXPECT_EQ(first.Position(), glm::vec3(1, 2, 3));

  first.SetLocalScale(glm::vec3(7));
  PoolUtils::ReturnObject(first);
  PoolUtils::ReturnObject(first);
  EXPECT_FALSE(first.Owner().IsActive());
  EXPECT_EQ(first.Owner().Parent(), &DefaultPoolManager::Instance().Owner());

  SceneObject& other = Add("Other");
  other.GetTransform().SetPosition({5, 0, 0});
  EXPECT_EQ(&PoolUtils::GetFromPool(spark, &other), &first);
  EXPECT_EQ(first.Owner().Parent(), &other);
  EXPECT_TRUE(first.Owner().IsActive());
  EXPECT_EQ(first.LocalPosition(), glm::vec3(0));
  EXPECT_EQ(first.LocalRotation(), glm::quat(1, 0, 0, 0));
  EXPECT_EQ(first.LocalScale(), glm::vec3(2));
  EXPECT_NE(&PoolUtils::GetFromPool(spark, &other), &first) << "returned twice, it must not have two holders";
}

TEST_F(PoolTest, WithoutARootCopiesStandWhereTheGameWantsThem) {
  EXPECT_EQ(PoolUtils::GetFromPool(spark).Owner().Parent(), nullptr);
  GameContainer::Instance().SetDefaultSpawnObjectsRoot(&root.GetTransform());
  errors.clear();  // it has no template here
  EXPECT_EQ(PoolUtils::GetFromPool(spark).Owner().Parent(), &root);
}

TEST_F(PoolTest, TheOldestIdleCopyComesFirstAndEndedOnesNever) {
  Transform* copies[4];
  for (Transform*& copy : copies) copy = &PoolUtils::GetFromPool(spark, &root);
  for (Transform* copy : copies) PoolUtils::ReturnObject(*copy);
  Destroy(copies[0]->Owner());
  DestroyNow(copies[1]->Owner());
  EXPECT_EQ(&PoolUtils::GetFromPool(spark), copies[2]);
  EXPECT_EQ(&PoolUtils::GetFromPool(spark), copies[3]);
}

TEST_F(PoolTest, PreloadingFillsUp) {
  DefaultPoolContainer& pool = DefaultPoolManager::Instance().GetContainer(*original);
  const std::tuple<PoolPreloadType, int, size_t> steps[] = {
      // how, count, idle copies after it
      {PoolPreloadType::None, 5, 0},       {PoolPreloadType::WhenEmpty, 3, 3},  {PoolPreloadType::WhenEmpty, 10, 3},
      {PoolPreloadType::CountCheck, 5, 5}, {PoolPreloadType::CountCheck, 2, 5},
  };
  for (const auto& [type, count, idle] : steps) {
    PoolUtils::Initialize(PoolPreloadInfo<Transform>{&spark, {type, count}});
    EXPECT_EQ(pool.IdleCount(), idle);
  }
  pool.Clear(true);
  RunFrames();
  EXPECT_EQ(DefaultPoolManager::Instance().Owner().ChildCount(), 0u);
}

TEST_F(PoolTest, ATemplateInTheSceneIsUsedItself) {
  SceneObject& part = root.AddChild("Part");
  Transform& line = part.GetTransform();
  EXPECT_EQ(&PoolUtils::GetFromPool(line, &root), &line);
  PoolUtils::ReturnObject(line);
  EXPECT_FALSE(part.IsActive());
  EXPECT_EQ(&PoolUtils::GetFromPool(line, &root), &line);
  EXPECT_TRUE(part.IsActive()) << "it comes back out of its pool";
  EXPECT_EQ(part.Parent(), &root);
}

TEST_F(PoolTest, ACopyMayShowAndHideItself) {
  Ghost& ghost = original->Add<Ghost>();
  Ghost& copy = PoolUtils::GetFromPool(ghost, &root);
  EXPECT_TRUE(copy.isShown);
  PoolUtils::ReturnObject(copy);
  EXPECT_FALSE(copy.isShown);
  EXPECT_TRUE(copy.Owner().IsActive());
}

TEST_F(PoolTest, TwoTemplatesOfOneNameDoNotShareAPool) {
  const auto namesake = MakeTemplate("Spark");
  PoolUtils::ReturnObject(PoolUtils::GetFromPool(spark, &root));
  EXPECT_THROW(PoolUtils::GetFromPool(namesake->GetTransform(), &root), std::logic_error);
  EXPECT_THROW(PoolUtils::GetFromPool(namesake->Add<Ghost>(), &root), std::logic_error);
}

TEST_F(PoolTest, AnOptimizedPoolNeedsItsGroup) {
  EXPECT_EQ(OptimizedPoolUtils::GetFromOptimizedPool(spark, OptimizedPoolTargetType::Ui), nullptr);
  PoolUtils::ReturnObject(spark, PoolType::Optimized);
  const std::string message =
      "No pool for object Spark with target {} when trying to return object! You should create it first";
  EXPECT_EQ(errors,
            (std::vector{fmt::format(fmt::runtime(message), "Ui"), fmt::format(fmt::runtime(message), "None")}));
  errors.clear();

  OptimizedPoolConfig config;
  config._datas.push_back(std::make_unique<OptimizedPoolConfigData>());
  config._datas[0]->Type = OptimizedPoolTargetType::Ui;
  config._datas[0]->DefaultTransform = &root;
  config._datas[0]->ReturnCoordinates = {0, -100, 0};
  OptimizedPoolUtils::Initialize(config);
  Transform* copy = OptimizedPoolUtils::GetFromOptimizedPool(spark, OptimizedPoolTargetType::Ui);
  EXPECT_EQ(copy->Owner().Parent(), &root);
  PoolUtils::ReturnObject(*copy, PoolType::Optimized);
  EXPECT_EQ(copy->LocalPosition(), glm::vec3(0, -100, 0));
  EXPECT_EQ(copy->Owner().Parent(), &root);
  EXPECT_EQ(OptimizedPoolUtils::GetFromOptimizedPool(spark, OptimizedPoolTargetType::Ui), copy);
  OptimizedPoolUtils::Dispose(config);
  EXPECT_EQ(OptimizedPoolUtils::GetFromOptimizedPool(spark, OptimizedPoolTargetType::Ui), nullptr);
  errors.clear();
}

TEST_F(PoolTest, APlacedCopyThatReturnsFirstDoesNotTakeTheTemplatesPlace) {
  Transform& placed = Instantiate(*original).GetTransform();
  placed.SetLocalScale(glm::vec3(0));
  PoolUtils::ReturnObject(placed);
  EXPECT_EQ(&PoolUtils::GetFromPool(spark, &root), &placed);
  EXPECT_EQ(placed.LocalScale(), spark.LocalScale()) << "nor its size";
  EXPECT_NE(&PoolUtils::GetFromPool(spark, &root), &placed);

  Transform& one = root.AddChild("Part").GetTransform();
  Transform& two = root.AddChild("Part").GetTransform();
  PoolUtils::ReturnObject(one);
  PoolUtils::ReturnObject(two);
  EXPECT_EQ(&PoolUtils::GetFromPool(two, &root), &two) << "everybody gets his own part back";
  EXPECT_EQ(&PoolUtils::GetFromPool(one, &root), &one);
}

TEST_F(PoolTest, APoolOfPlainObjectsGivesTheLastReturnedFirst) {
  auto& pool = SystemObjectsPool<Ghost>::Instance();
  auto first = pool.GetObject(), second = pool.GetObject();
  const Ghost* last = second.get();
  pool.ReturnObject(std::move(first));
  pool.ReturnObject(std::move(second));
  EXPECT_FALSE(last->isShown);
  EXPECT_EQ(pool.GetObject().get(), last);
  EXPECT_EQ(pool.Created(), 2);
}

}  // namespace
