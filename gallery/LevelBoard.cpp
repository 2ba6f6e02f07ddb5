#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "core/utils/StringUtils.h"
#include "engine/assets/Assets.h"
#include "engine/objects/Method.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Surroundings.h"
#include "engine/ui/graphics/Text.h"
#include "flow/GameManager.h"
#include "levels/camera/CameraController.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/model/CommonLevel.h"
#include "levels/provider/CommonLevelUtils.h"
#include "levels/provider/LevelsManager.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

/// Shows any level, the one first whose file changed last, and follows the files while they are edited. The first touch
/// begins its fight, as in the game.
class LevelBoard : public Component {
  FIELDS(LevelBoard, Component, _path, _title, _cube, _fixedLook, _bodyLook, _triggerLook)
 public:
  void OnFirstFrame() override { Begin(); }

  void OnFrame() override {
    if (Time::Unscaled() < _nextLook) return;
    _nextLook = Time::Unscaled() + 0.5;
    const auto newest = NewestChange();
    if (_seen && newest > *_seen) {
      for (const std::string& path : Assets::List("levels"))
        if (std::filesystem::last_write_time(Assets::FileOf(path)) > *_seen) shown = path;
      BeginAnew();
    }
    _seen = newest;
  }

  void OnLateFrame() override {
    if (showsWhole) ShowWhole();
    ShowColliders();
  }

  void ShowNext() {
    const std::vector<std::string> all = AllLevels();
    const auto at = std::find(all.begin(), all.end(), shown);
    shown = at == all.end() || at + 1 == all.end() ? all.front() : at[1];
    Show();
  }
  void SwitchWhole() {
    showsWhole = !showsWhole;
    Show();
  }
  void SwitchColliders() { showsColliders = !showsColliders; }

 private:
  Task<> Begin() {
    ScreensManager::Instance().DummyCall();  // brings what answers to the fingers
    co_await CorvanelSave::Instance().LoadingAwait();
    GameStateManager::Instance().OnGameStateChanged.Add(this, &LevelBoard::Touched);
    if (!_path.empty()) shown = _path;
    if (shown.empty()) shown = LastChanged();
    Show();
  }

  void Show() {
    if (_level) {
      _level->Dispose();
      DestroyNow(_level->Owner());
    }
    GameStateManager::Instance().SetState(GameState::None);
    _title->SetText(shown);
    auto& locations = LevelsManager::Instance().Provider().Config();
    const auto found = locations.LevelInfoByName(
        StringUtils::ToCase(std::filesystem::path(shown).filename().string(), StringCaseType::Lower));
    CommonLocationInfo* location = found.Location ? found.Location : locations.CurrentLocation();
    CommonLevelUtils::ApplyLocationSettings(*location, CommonLevelCreateConfig::All);
    _level = &Instantiate(Assets::Load<CommonLevel>(shown));
    _level->LocationInfo = location;
    _level->SetName(shown);
    _level->Create();
    _level->FinishSetup();
    _level->Initialize();
  }

  void Touched(GameState state) {
    if (state == GameState::Game && _level && _level->CurrentState.Value() == CommonLevelState::Initialized)
      _level->StartLevel();
  }

  // ---- Its files

  static std::filesystem::file_time_type NewestChange() {
    auto newest = std::filesystem::file_time_type::min();
    for (const std::string& path : Assets::List()) {
      std::error_code gone;
      newest = std::max(newest, std::filesystem::last_write_time(Assets::FileOf(path), gone));
    }
    return newest;
  }

  /// A level has a place or a map of its own; what they all begin with has none.
  static std::vector<std::string> AllLevels() {
    std::vector<std::string> levels;
    for (const std::string& path : Assets::List("levels"))
      if (const auto* root = dynamic_cast<SceneObject*>(Assets::LoadAny(path)); root && root->Get<CommonLevel>())
        if (root->FindChild("Map")) levels.push_back(path);
    return levels;
  }

  static std::string LastChanged() {
    const std::vector<std::string> levels = AllLevels();
    return *std::max_element(levels.begin(), levels.end(), [](const std::string& a, const std::string& b) {
      return std::filesystem::last_write_time(Assets::FileOf(a)) < std::filesystem::last_write_time(Assets::FileOf(b));
    });
  }

  /// Everything that holds an asset has to go first.
  static Task<> BeginAnew() {
    Scenes::Load("empty");
    co_await Frames(2);
    GameManager::ReleaseAll();
    Assets::Clear();
    Scenes::Load("level");
  }

  // ---- Views

  void ShowWhole() {
    Bounds all = Bounds::Nothing();
    if (!_level) return;
    for (const Collider* collider : _level->Owner().GetAllInTree<Collider>())
      if (collider->GetBody() || collider->IsTrigger()) all.Add(collider->WorldBounds());
    if (all.HoldsNothing() || !_level->CameraController()) return;
    for (const Collider* collider : _level->Owner().GetAllInTree<Collider>())
      if (const Bounds one = collider->WorldBounds(); glm::length(one.Size()) < 20) all.Add(one);
    _level->CameraController()->SetEnabled(false);
    Surroundings::Current().fog.isOn = false;
    Camera& camera = *_level->CameraController()->CurrentCamera();
    const glm::vec3 half = all.Size() / 2.f;
    const float distance =
        std::max(half.y, half.x / camera.Aspect()) / std::tan(glm::radians(camera.FieldOfView()) / 2) * 1.08f;
    camera.GetTransform().SetPosition(all.Center() + glm::vec3(0, 0, distance));
    camera.GetTransform().SetAngles({0, 180, 0});
  }

  void ShowColliders() {
    size_t count = 0;
    if (showsColliders && _level)
      for (const Collider* collider : _level->Owner().GetAllInTree<Collider>()) {
        if (!collider->IsRunning()) continue;
        if (count == _boxes.size()) _boxes.push_back(&Owner().GetScene()->Add("Box").Add<MeshRenderer>());
        MeshRenderer& box = *_boxes[count++];
        const Bounds bounds = collider->WorldBounds();
        box.SetMesh(_cube);
        box.SetMaterial(collider->IsTrigger() ? _triggerLook : collider->GetBody() ? _bodyLook : _fixedLook);
        box.GetTransform().SetPosition(bounds.Center());
        box.GetTransform().SetLocalScale(bounds.Size());
        box.Owner().SetActive(true);
      }
    for (; count < _boxes.size(); ++count) _boxes[count]->Owner().SetActive(false);
  }

  // The same after the files have changed.
  static inline std::string shown;
  static inline bool showsWhole = false, showsColliders = false;

  std::string _path;  // of one level; none: the last that was changed
  Ref<Text> _title;
  Ref<Mesh> _cube;
  Ref<Material> _fixedLook, _bodyLook, _triggerLook;

  Ref<CommonLevel> _level;
  std::vector<Ref<MeshRenderer>> _boxes;
  std::optional<std::filesystem::file_time_type> _seen;
  double _nextLook = 0;
};
REGISTER(LevelBoard)
METHOD(LevelBoard, ShowNext)
METHOD(LevelBoard, SwitchWhole)
METHOD(LevelBoard, SwitchColliders)

}  // namespace
}  // namespace gallery
