#pragma once
#include "engine/loop/Task.h"
#include "engine/objects/SceneObject.h"

namespace engine {

/// A set of root objects that lives and ends together.
class Scene final : public Object {
 public:
  const std::string& Name() const { return _name; }
  std::vector<SceneObject*> Roots() const;
  SceneObject& Add(std::string name);
  /// Wakes the tree: its callbacks run before this returns.
  SceneObject& Adopt(std::unique_ptr<SceneObject> root);

 private:
  friend class Scenes;
  friend class SceneObject;
  explicit Scene(std::string name) : _name(std::move(name)) {}
  void End();

  std::string _name;
  std::vector<std::unique_ptr<SceneObject>> _roots;
  bool _isKept = false;
};

/// A scene on its way in. It waits at 0.9 while it may not activate.
class SceneLoad {
 public:
  ~SceneLoad();
  float Progress() const { return _progress; }
  bool IsDone() const { return _progress >= 1; }
  void AllowActivation(bool allow) { _mayActivate = allow; }
  Scene* GetScene() const { return _scene; }  // none before it is done
  [[clang::coro_wrapper]] Task<> Wait() const { return _done.Wait(); }

 private:
  friend class Scenes;
  struct Work;
  std::unique_ptr<Work> _work;
  float _progress = 0;
  bool _mayActivate = true;
  Ref<Scene> _scene;
  Signal _done;
};

enum class LoadMode { Single, Additive };

class Scenes {
 public:
  /// Activates in the next frame. Single: all other scenes end then. An unknown name or a broken file throws here.
  static std::shared_ptr<SceneLoad> Load(const std::string& name, LoadMode mode = LoadMode::Single);
  /// The same, a few milliseconds in each frame, so that what is on the screen keeps moving.
  static std::shared_ptr<SceneLoad> LoadInBackground(const std::string& name, LoadMode mode = LoadMode::Single);
  static void Unload(Scene& scene);  // at the end of the frame
  /// An empty scene made by code.
  static Scene& Create(std::string name);

  /// Where new objects without a parent go.
  static Scene& Active();
  static void SetActive(Scene& scene);
  static std::vector<Scene*> All();
  /// Moves a root object to the scene that no load ends.
  static void Keep(SceneObject& root);

  /// The first active object of exactly this name in all scenes.
  static SceneObject* Find(std::string_view name);
  template <class T>
  static T* FindOfClass(bool evenInactive = false);
  template <class T>
  static std::vector<T*> FindAll(bool evenInactive = false);

  /// Ends everything; for the end of the program and between tests.
  static void Clear();

 private:
  friend class Frame;
  static void Advance();                  // loads go on and activate
  static bool Build(SceneLoad& load);     // goes on for a while; true when it may activate
  static void Activate(SceneLoad& load);  // its objects wake up
  static void ThinOut();
};

template <class T>
T* Scenes::FindOfClass(bool evenInactive) {
  for (Scene* scene : All())
    for (SceneObject* root : scene->Roots())
      if (T* found = root->GetInTree<T>(evenInactive)) return found;
  return nullptr;
}

template <class T>
std::vector<T*> Scenes::FindAll(bool evenInactive) {
  std::vector<T*> result;
  for (Scene* scene : All())
    for (SceneObject* root : scene->Roots())
      for (T* one : root->GetAllInTree<T>(evenInactive)) result.push_back(one);
  return result;
}

}  // namespace engine
