#include "tests/Fixture.h"

using namespace engine;

namespace {

std::vector<std::string> calls;

struct IAim {
  virtual ~IAim() = default;
  virtual int Aim() = 0;
};

/// Notes its callbacks; may run something inside one of them.
class Probe : public Component, public IAim {
  FIELDS(Probe, Component, _label, _friend, _aim, _friends, _part)
 public:
  int Aim() override { return 7; }
  void OnCreated() override { Note("created"); }
  void OnEnabled() override { Note("enabled"); }
  void OnFirstFrame() override { Note("first"); }
  void OnPhysicsStep() override { Note("physics"); }
  void OnFrame() override {
    Note("frame");
    if (inFrame) inFrame(*this);
    Note("after");
  }
  void OnLateFrame() override { Note("late"); }
  void OnDisabled() override { Note("disabled"); }
  void OnDestroyed() override { Note("destroyed"); }
  void Note(const char* what) { calls.push_back(_label + what); }

  std::string _label;
  Ref<Probe> _friend;
  Ref<IAim> _aim;
  std::vector<Ref<SceneObject>> _friends;
  std::unique_ptr<Object> _part;
  std::function<void(Probe&)> inFrame;
};
REGISTER(Probe)

class Part : public Object {
  FIELDS(Part, Object, _owner, _size)
 public:
  Ref<Probe> _owner;
  float _size = 0;
};
REGISTER(Part)

class ObjectsTest : public EngineTest {
 protected:
  ObjectsTest() { calls.clear(); }
};

TEST_F(ObjectsTest, CallbacksComeInOrder) {
  SceneObject& object = Add("a");
  object.SetActive(false);
  object.Add<Probe>();
  RunFrames();
  EXPECT_TRUE(calls.empty());
  object.SetActive(true);
  RunFrames(1, 0.02);
  Destroy(object);
  RunFrames(1, 0.001);
  EXPECT_EQ(calls, (std::vector<std::string>{"created", "enabled", "first", "physics", "frame", "after", "late",
                                             "frame", "after", "late", "disabled", "destroyed"}));
}

TEST_F(ObjectsTest, AnObjectMayEndItselfAndOthersInsideItsCallback) {
  for (const bool parent : {false, true}) {
    SceneObject& above = Add("above");
    SceneObject& object = above.AddChild("a");
    Ref<Probe> probe = &object.Add<Probe>();
    Ref<Probe> later = &Add("later").Add<Probe>();
    probe->inFrame = [&](Probe& self) {
      DestroyNow(parent ? above : object);
      DestroyNow(object);
      DestroyNow(later->Owner());
      EXPECT_EQ(probe, nullptr);
      EXPECT_EQ(self.GetTransform().LocalPosition(), glm::vec3(0));  // the memory stays until the frame ends
    };
    calls.clear();
    RunFrames();
    EXPECT_EQ(std::count(calls.begin(), calls.end(), "frame"), 1);
    EXPECT_EQ(calls.back(), "after");
    EXPECT_EQ(later, nullptr);
  }
}

TEST_F(ObjectsTest, AnErrorEndsOnlyItsOwnCallback) {
  Add("a").Add<Probe>().inFrame = [](Probe&) { throw std::runtime_error("broken"); };
  Add("b").Add<Probe>();
  RunFrames();
  EXPECT_EQ(std::count(calls.begin(), calls.end(), "after"), 1);
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_EQ(errors[0], "OnFrame Probe of \"a\": broken");
  errors.clear();
}

TEST_F(ObjectsTest, ACopyPointsToItsOwnParts) {
  SceneObject& original = Add("figure");
  SceneObject& outside = Add("outside");
  SceneObject& hand = original.AddChild("hand");
  Probe& probe = original.Add<Probe>();
  Probe& other = hand.Add<Probe>();
  probe._friend = &other;
  probe._aim = &other;
  probe._friends = {&hand, &outside, nullptr};
  auto part = std::make_unique<Part>();
  part->_owner = &probe;
  part->_size = 2;
  probe._part = std::move(part);

  Probe& copy = Instantiate(probe);
  SceneObject* copiedHand = copy.Owner().FindChild("hand");
  ASSERT_NE(copiedHand, &hand);
  EXPECT_EQ(copy._friend, copiedHand->Get<Probe>());
  EXPECT_EQ(copy._aim, copiedHand->Get<IAim>());
  EXPECT_EQ(copy._aim->Aim(), 7);
  EXPECT_EQ(copy._friends[0], copiedHand);
  EXPECT_EQ(copy._friends[1], &outside);
  EXPECT_EQ(copy._friends[2], nullptr);
  EXPECT_EQ(static_cast<Part&>(*copy._part)._owner, &copy);
  EXPECT_EQ(static_cast<Part&>(*copy._part)._size, 2);
}

TEST_F(ObjectsTest, SearchesPassByWhatIsMarkedForItsEnd) {
  SceneObject& first = Add("door");
  SceneObject& second = Add("door");
  first.Add<Probe>();
  second.Add<Probe>();
  EXPECT_EQ(Scenes::Find("door"), &first);
  Destroy(first);
  EXPECT_EQ(Scenes::Find("door"), &second);
  EXPECT_EQ(Scenes::FindOfClass<IAim>(), second.Get<IAim>());
  second.SetActive(false);
  EXPECT_EQ(Scenes::Find("door"), nullptr);
  EXPECT_EQ(Scenes::FindOfClass<Probe>(true), second.Get<Probe>());
}

TEST_F(ObjectsTest, WhatCannotBeDestroyedIsRefusedAtOnce) {
  SceneObject& object = Add("One");
  Object plain;
  EXPECT_THROW(Destroy(object.GetTransform()), std::logic_error);
  EXPECT_THROW(DestroyNow(object.GetTransform()), std::logic_error);
  EXPECT_THROW(Destroy(plain), std::invalid_argument);
  RunFrames();
  EXPECT_EQ(object.GetTransform().Position(), glm::vec3(0));
}

TEST_F(ObjectsTest, AReusedSlotDoesNotReviveAReference) {
  auto first = std::make_unique<Part>();
  const Ref<Part> reference = first.get();
  first.reset();
  const auto second = std::make_unique<Part>();
  EXPECT_EQ(reference, nullptr);
  EXPECT_THROW(reference->_size = 1, DeadReference);
}

TEST_F(ObjectsTest, PosesFollowTheTree) {
  Transform& parent = Add("parent").GetTransform();
  parent.SetPose({1, 2, 0}, FromAngles({0, 90, 0}));
  Transform& child = parent.Owner().AddChild("child").GetTransform();
  child.SetLocalPosition({0, 0, 1});
  const auto near = [](glm::vec3 a, glm::vec3 b) { return glm::distance(a, b) < 1e-4f; };
  EXPECT_TRUE(near(child.Position(), {2, 2, 0})) << "forward turns from +z to +x about y";
  child.Owner().SetParent(nullptr);
  EXPECT_TRUE(near(child.Position(), {2, 2, 0}));
  EXPECT_TRUE(near(child.Angles(), {0, 90, 0}));
  child.LookAt({2, 2, -5});
  EXPECT_TRUE(near(child.Forward(), {0, 0, -1}));
  for (const glm::vec3 angles : {glm::vec3(10, 20, 30), glm::vec3(350, 200, 100), glm::vec3(90, 40, 0)})
    EXPECT_TRUE(near(ToAngles(FromAngles(angles)), angles));

  // Versions tell of every move, even when nobody reads the pose in between.
  const Transform& follower = parent.Owner().AddChild("follower").GetTransform();
  for (int i = 0; i < 3; ++i) {
    const uint32_t version = follower.Version();
    parent.SetLocalPosition(parent.LocalPosition() + glm::vec3(1, 0, 0));
    EXPECT_NE(follower.Version(), version);
  }
}

}  // namespace
