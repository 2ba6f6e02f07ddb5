/*
 * Holds the scenes and brings new ones from file to life. `Load` opens the file and queues it;
 * `Advance` works on the front of the queue, building root objects and then activating the scene.
 * Ending goes in two steps: `End` destroys the roots and retires the scene, while `ThinOut` later
 * removes retired scenes and empty places. Scenes, queue and active scene are shared in one state.
 */
#include "engine/objects/Scene.h"

#include "engine/assets/TextFile.h"
#include "engine/loop/Task.h"
#include "engine/loop/Time.h"
#include "engine/platform/Log.h"

namespace engine {
namespace {

struct State {
  std::vector<std::unique_ptr<Scene>> scenes;  // in the order of their activation; the first one is kept for ever
  std::vector<std::shared_ptr<SceneLoad>> loads;
  std::vector<Ref<Scene>> ending;
  Ref<Scene> active;
};

State& The() {
  static State& state = *new State;
  return state;
}

// Building goes on for so long in a frame, so that a loading screen keeps moving.
constexpr double kBuildSeconds = 0.004;

}  // namespace

struct SceneLoad::Work {
  TextFile file;
  std::string name;
  LoadMode mode;
  bool isInBackground = false;
  size_t built = 0;
  // `Advance` passes over the frame in which the load was made, so the caller has time to hold
  // back the activation.
  uint64_t begunInFrame = Time::FrameCount();
};

// Stands here because `Work` is complete only in this file.
SceneLoad::~SceneLoad() = default;

std::vector<SceneObject*> Scene::Roots() const {
  std::vector<SceneObject*> result;
  // Gives a list of its own, so callers may destroy or add roots while they walk it.
  for (const auto& root : _roots)
    if (root && !root->IsRetired()) result.push_back(root.get());
  return result;
}

SceneObject& Scene::Add(std::string name) { return Adopt(SceneObject::Make(std::move(name))); }

SceneObject& Scene::Adopt(std::unique_ptr<SceneObject> root) {
  SceneObject& result = *root;
  result._scene = this;
  _roots.push_back(std::move(root));
  // The scene must be set before: a root without one counts as inactive.
  result.RefreshActivity();
  return result;
}

void Scene::End() {
  for (SceneObject* root : Roots()) DestroyNow(*root);
  Retire();
}

Scene& Scenes::Create(std::string name) {
  State& state = The();
  state.scenes.emplace_back(new Scene(std::move(name)));
  // Also takes effect after the active scene has ended, since the reference then reads as none.
  if (!state.active) state.active = state.scenes.back().get();
  return *state.scenes.back();
}

Scene& Scenes::Active() {
  State& state = The();
  return state.active ? *state.active : Create("Empty");
}

void Scenes::SetActive(Scene& scene) { The().active = &scene; }

std::vector<Scene*> Scenes::All() {
  std::vector<Scene*> result;
  for (const auto& scene : The().scenes)
    if (!scene->IsRetired()) result.push_back(scene.get());
  return result;
}

void Scenes::Keep(SceneObject& root) {
  // Reads as none after `Clear`, and the next call makes a new scene.
  static Ref<Scene> kept;
  if (!kept) {
    // `Create` makes its scene active when there is none. Putting the old value back keeps new
    // objects from landing among the kept ones.
    const Ref<Scene> active = The().active;
    kept = &Create("Kept");
    kept->_isKept = true;
    The().active = active;
  }
  if (root._scene == kept.Get()) return;
  if (root.Parent()) throw std::logic_error(fmt::format("\"{}\" is no root object and cannot be kept", root.Name()));
  // `TakeOut` clears the scene, so the new one is set afterwards. The activity does not change by
  // the move and is not refreshed.
  auto self = root.TakeOut();
  root._scene = kept;
  kept->_roots.push_back(std::move(self));
}

SceneObject* Scenes::Find(std::string_view name) {
  SceneObject* found = nullptr;
  for (Scene* scene : All())
    for (SceneObject* root : scene->Roots())
      root->VisitTree([&](SceneObject& object) {
        // An object that `Destroy` has marked to end at once is not found any more, though it
        // still lives.
        if (found || !object.IsActive() || object._doomed) return false;
        if (object.Name() == name) found = &object;
        return !found;
      });
  return found;
}

std::shared_ptr<SceneLoad> Scenes::Load(const std::string& name, LoadMode mode) {
  const std::filesystem::path file = Assets::FileOf(name);
  if (file.empty()) throw AssetError(fmt::format("there is no scene \"{}\"", name));
  auto load = std::make_shared<SceneLoad>();
  load->_work.reset(new SceneLoad::Work{TextFile(file, Assets::ShownFileOf(name)), name, mode});
  if (!load->_work->file.IsScene()) throw AssetError(fmt::format("\"{}\" is no scene: it has no \"objects\"", name));
  The().loads.push_back(load);
  return load;
}

std::shared_ptr<SceneLoad> Scenes::LoadInBackground(const std::string& name, LoadMode mode) {
  auto load = Load(name, mode);
  load->_work->isInBackground = true;
  return load;
}

// Loads go on one after another, in the order in which they began.
void Scenes::Advance() {
  while (!The().loads.empty()) {
    const std::shared_ptr<SceneLoad> load = The().loads.front();
    // Returns rather than looking further: a load that waits for its activation holds up those
    // behind it.
    if (load->_work->begunInFrame == Time::FrameCount() || !Build(*load)) return;
    // Out of the queue before its callbacks run, as these may begin loads or clear the queue. The
    // local pointer keeps it alive.
    The().loads.erase(The().loads.begin());
    Activate(*load);
  }
}

bool Scenes::Build(SceneLoad& load) {
  SceneLoad::Work& work = *load._work;

  const double begin = Time::Precise();
  while (work.built < work.file.RootCount()) {
    work.file.ReadNext();
    // With 3 of 4 roots built this is 0.9 * 3 / 4 = 0.675. A load in the foreground goes on to the
    // last root in one call.
    load._progress = 0.9f * float(++work.built) / float(work.file.RootCount());
    if (!work.isInBackground) continue;
    // A fixed clock must not ask how fast the machine is: it counts objects.
    if (Time::IsFixed() ? work.built % 8 == 0 : Time::Precise() - begin > kBuildSeconds) break;
  }
  // Building finishes even without leave to activate; just the last step waits.
  return work.built == work.file.RootCount() && load._mayActivate;
}

void Scenes::Activate(SceneLoad& load) {
  State& state = The();
  SceneLoad::Work& work = *load._work;
  // Errors gathered while reading are logged, and the scene activates nevertheless.
  try {
    work.file.ThrowErrors();
  } catch (const std::exception& error) {
    log::Error("{}", error.what());
  }
  if (work.mode == LoadMode::Single)
    for (Scene* scene : All())
      if (!scene->_isKept) scene->End();
  Scene& scene = Create(work.name);
  // `Create` does not do this when a kept scene is the active one and has survived.
  if (work.mode == LoadMode::Single) state.active = &scene;
  load._scene = &scene;
  load._progress = 1;
  // All roots stand in the scene before the first callback, so that they find one another.
  std::vector<Ref<SceneObject>> roots;
  for (auto& root : work.file.TakeRoots()) {
    root->_scene = &scene;
    roots.push_back(root.get());
    scene._roots.push_back(std::move(root));
  }
  // A callback may destroy a later root, whose reference then reads as none.
  for (const Ref<SceneObject>& root : roots)
    if (root) root->RefreshActivity();
  load._done.Set();
}

void Scenes::Unload(Scene& scene) { The().ending.push_back(&scene); }

void Scenes::ThinOut() {
  State& state = The();
  // The list is taken away first: an `Unload` from a callback during `End` waits for the next
  // call.
  for (const Ref<Scene>& scene : std::exchange(state.ending, {}))
    if (scene) scene->End();
  SceneObject::ThinOut();
  // Empty places go here, not when a root is taken out, so that lists do not shrink under those
  // who walk them.
  for (const auto& scene : state.scenes) std::erase(scene->_roots, nullptr);
  std::erase_if(state.scenes, [](const auto& scene) { return scene->IsRetired(); });
}

void Scenes::Clear() {
  State& state = The();
  // Dropped before the scenes end, so that no waiting load activates afterwards.
  state.loads.clear();
  for (Scene* scene : All()) scene->End();
  state.active = nullptr;
}

}  // namespace engine
