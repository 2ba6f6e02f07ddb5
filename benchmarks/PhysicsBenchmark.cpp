/*
 * Compares our physics world with the bare Bullet library on the same fight of ragdolls. Arena
 * builds the walls and figures in our world, and PlainWorld then copies its bodies and joints into
 * a second Bullet world. In each iteration both get the same impulses and move on by the same
 * time, each under its own clock. The gaps in the joints are measured in our world only, to show
 * what its speed costs in accuracy.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/loop/Frame.h"
#include "engine/loop/Time.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Library.h"

using namespace engine;

namespace {

constexpr int kFigures = 8;
constexpr float kStep = 0.02f;
// Each step of 0.02 is cut into four of 0.005 for the plain library.
constexpr int kSubSteps = 4;

SceneObject& Wall(const glm::vec3& position, const glm::vec3& size) {
  SceneObject& object = Scenes::Active().Add("Wall");
  object.GetTransform().SetPosition(position);
  object.Add<BoxCollider>().SetSize(size);
  return object;
}

/// Figures in an arena that throws them about.
std::vector<SceneObject*> Arena() {
  Wall({0, -0.5f, 0}, {20, 1, 4});
  for (const float side : {-5.f, 5.f}) Wall({side, 3, 0}, {1, 8, 4});
  std::vector<SceneObject*> figures;
  for (int i = 0; i < kFigures; ++i) {
    // The figures stand in a row from x = -4 to 7 * 1.1 - 4 = 3.7, between the walls at -5 and 5,
    // turned by -58 and 58 degrees in turn.
    SceneObject& figure = Instantiate(Assets::Load<SceneObject>("Prefabs/figure/Ragdoll"),
                                      {float(i) * 1.1f - 4, 0.1f, 0}, FromAngles({0, i % 2 ? 58 : -58, 0}));
    const auto parts = figure.GetAllInTree<Collider>();
    // Parts of one figure must not collide with one another. Each pair comes up in both orders,
    // and a part is not paired with itself.
    for (Collider* a : parts)
      for (Collider* b : parts)
        if (a != b) a->Ignore(*b);
    figures.push_back(&figure);
  }
  return figures;
}

/// The bare library with a copy of all that stands in our world.
class PlainWorld {
 public:
  PlainWorld(const btDiscreteDynamicsWorld& original, const std::vector<SceneObject*>& figures) {
    // Set before any body is added, so that the filter is asked about all pairs.
    _world.getPairCache()->setOverlapFilterCallback(&_filter);
    _world.getSolverInfo() = const_cast<btDiscreteDynamicsWorld&>(original).getSolverInfo();
    // Must follow the copying of the solver settings, which would overwrite it.
    _world.getSolverInfo().m_numIterations = 10;
    std::map<const btCollisionObject*, btRigidBody*> copies;
    const auto& objects = const_cast<btDiscreteDynamicsWorld&>(original).getCollisionObjectArray();
    for (int i = 0; i < objects.size(); ++i) {
      const btRigidBody& from = *btRigidBody::upcast(objects[i]);
      // Bullet keeps inverse masses, and 0 stands for a body that cannot be moved. An inverse of
      // 0.5 gives mass 2, while a wall keeps 0 instead of dividing by it.
      const float mass = from.getInvMass() > 0 ? 1 / from.getInvMass() : 0;
      const btVector3& moments = from.getInvInertiaDiagLocal();
      const btVector3 inertia = mass > 0 ? btVector3(1 / moments.x(), 1 / moments.y(), 1 / moments.z()) : moments;
      // There is no motion state (the nullptr), so the place is set by hand. The collision shape
      // is shared with the original, so both worlds collide the same forms.
      auto copy = std::make_unique<btRigidBody>(mass, nullptr, const_cast<btCollisionShape*>(from.getCollisionShape()),
                                                inertia);
      copy->setWorldTransform(from.getWorldTransform());
      copy->setLinearFactor(from.getLinearFactor());
      copy->setAngularFactor(from.getAngularFactor());
      copy->setFriction(from.getFriction());
      copy->setRestitution(from.getRestitution());
      // The user index tells the filter whose part this is: the number of the figure, or -1 for
      // all that belongs to none, such as the walls.
      copy->setUserIndex(-1);
      if (const Body* body = static_cast<const Solid*>(from.getUserPointer())->body) {
        // Bullet never puts such a body to sleep, so a resting figure goes on costing its full
        // time.
        copy->setActivationState(DISABLE_DEACTIVATION);
        for (size_t figure = 0; figure < figures.size(); ++figure)
          if (body->Owner().IsBelow(*figures[figure])) copy->setUserIndex(int(figure));
        if (body->Owner().Name() == "Spine") _spines[copy->getUserIndex()] = copy.get();
      }
      // Bullet asks only the filter callback once one is set, so the group and mask given here
      // decide nothing.
      _world.addRigidBody(copy.get(), 1, 1);
      // Remembers which copy belongs to which original, for the joints below. So all bodies have
      // to be copied before the first joint.
      copies[&from] = copy.get();
      _objects.push_back(std::move(copy));
    }
    for (int i = 0; i < original.getNumConstraints(); ++i) {
      // The cast is unchecked: each constraint in the original world has to be of this kind.
      auto& from =
          *static_cast<btGeneric6DofSpring2Constraint*>(const_cast<btTypedConstraint*>(original.getConstraint(i)));
      auto copy = std::make_unique<btGeneric6DofSpring2Constraint>(*copies[&from.getRigidBodyA()],
                                                                   *copies[&from.getRigidBodyB()],
                                                                   from.getFrameOffsetA(), from.getFrameOffsetB());
      *copy->getTranslationalLimitMotor() = *from.getTranslationalLimitMotor();
      for (int axis = 0; axis < 3; ++axis) *copy->getRotationalLimitMotor(axis) = *from.getRotationalLimitMotor(axis);
      // With true, the two bodies that the joint links do not collide with each other.
      _world.addConstraint(copy.get(), true);
      _joints.push_back(std::move(copy));
    }
  }
  ~PlainWorld() {
    // Joints and bodies are declared after the world and so are destroyed before it. They are
    // taken out here first, joints before the bodies they hold, so that the world is not left with
    // dead pointers.
    for (const auto& joint : _joints) _world.removeConstraint(joint.get());
    for (const auto& object : _objects) _world.removeRigidBody(object.get());
  }

  void Push(int figure, const btVector3& impulse) { _spines[figure]->applyCentralImpulse(impulse); }
  void Step() {
    // With 0 as the most substeps, Bullet makes one step of just the length given, instead of
    // saving up time for steps of a fixed length.
    for (int i = 0; i < kSubSteps; ++i) _world.stepSimulation(kStep / kSubSteps, 0);
  }

 private:
  struct Filter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
      // Figure 3 meets figure 4 and the walls (-1), but not its own parts; walls do not meet walls
      // either.
      return static_cast<btCollisionObject*>(a->m_clientObject)->getUserIndex() !=
             static_cast<btCollisionObject*>(b->m_clientObject)->getUserIndex();
    }
  };

  // The world takes pointers to the parts above it, so they have to be declared before it.
  Filter _filter;
  btDefaultCollisionConfiguration _configuration;
  btCollisionDispatcher _dispatcher{&_configuration};
  btDbvtBroadphase _broadphase;
  btSequentialImpulseConstraintSolver _solver;
  btDiscreteDynamicsWorld _world{&_dispatcher, &_broadphase, &_solver, &_configuration};
  std::vector<std::unique_ptr<btRigidBody>> _objects;
  std::map<int, btRigidBody*> _spines;  // by figure
  std::vector<std::unique_ptr<btGeneric6DofSpring2Constraint>> _joints;
};

/// Both worlds take turns, so that whatever else the machine does weighs on both.
void FightAgainstPlainLibrary(benchmark::State& state) {
  Frame::Start(true);
  Assets::SetFolders({"assets"});
  Scenes::Create("Arena");
  const auto figures = Arena();
  PhysicsWorld& ours = PhysicsWorld::The();
  // PlainWorld copies what the library holds at that moment, so the refresh has to come first.
  ours.Refresh();
  PlainWorld plain(*ours.library, figures);

  std::vector<Joint*> joints;
  for (SceneObject* figure : figures)
    for (Joint* joint : figure->GetAllInTree<Joint>()) joints.push_back(joint);
  double ourTime = 0, plainTime = 0, gaps = 0;
  float worstGap = 0;
  int step = 0;
  for (auto _ : state) {
    // Every 25 steps, or half a second of the fight, each figure gets a push.
    if (step % 25 == 0)
      for (int i = 0; i < kFigures; ++i) {
        // Neighbours are pushed opposite ways, and each the other way next time. At step 0 figure
        // 1 goes right and figure 2 left, towards each other; at step 25 both turn about.
        const btVector3 impulse((step / 25 + i) % 2 ? 40 : -40, 15, 0);
        figures[size_t(i)]->FindChild("Hips/Spine")->Get<Body>()->AddImpulse(FromBullet(impulse));
        plain.Push(i, impulse);
      }
    const double begin = Time::Precise();
    ours.Step(kStep);
    const double middle = Time::Precise();
    plain.Step();
    const double end = Time::Precise();
    ourTime += middle - begin;
    plainTime += end - middle;
    // Measured after the last clock reading, so it counts for neither world.
    for (const Joint* joint : joints) {
      gaps += joint->Gap();
      worstGap = std::max(worstGap, joint->Gap());
    }
    ++step;
  }
  // The sums are in seconds: 0.9 over 3000 steps gives 300 microseconds.
  state.counters["ours_us"] = ourTime / step * 1e6;
  state.counters["plain_us"] = plainTime / step * 1e6;
  state.counters["ratio"] = ourTime / plainTime;
  state.counters["mean_gap_mm"] = gaps / step / double(joints.size()) * 1000;
  state.counters["worst_gap_mm"] = double(worstGap) * 1000;
  Frame::Clear();
}
// 3000 steps of 0.02 make a minute of fighting with 120 rounds of pushes.
BENCHMARK(FightAgainstPlainLibrary)->Iterations(3000)->Repetitions(3);

}  // namespace
