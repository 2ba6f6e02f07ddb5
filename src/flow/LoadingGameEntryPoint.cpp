/*
 * Leads from the loading scene to the running game. Initialize picks a loading container and runs
 * its steps one after the other; StartLoading, LoadGame and LaunchGame are the stages, in that
 * order. All of them share one progress value, which each finished task raises by its weight.
 * LaunchGame ends by unloading the scene and destroying this instance.
 */
#include "flow/LoadingGameEntryPoint.h"

#include "core/loading/BuildScenes.h"
#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "flow/MainGameEntryPoint.h"

namespace game {

REGISTER(LoadingGameEntryPoint)

void LoadingGameEntryPoint::OnFieldsSet() {
  if (_loadingContainers.empty()) throw std::runtime_error("\"loadingContainers\" needs at least one way to start");
}

void LoadingGameEntryPoint::OnFirstFrame() {
  // A restart that is still under way must not take this one with the managers of the last run.
  Instance().CancelRestartDestroy();
}

void LoadingGameEntryPoint::Initialize() {
  GameEntryPointBase::Initialize();
  _loadingTimeStart = Time::Real();
  // The search leaves out the last container, which is thus the fallback: of three, the third is
  // taken unchecked when the first two are not verified. OnFieldsSet has ruled out an empty list,
  // for which end() - 1 would be invalid.
  const auto verified = std::find_if(_loadingContainers.begin(), _loadingContainers.end() - 1,
                                     [](const auto& container) { return container->IsVerified(); });
  _currentLoadingContainer = verified->get();
  _currentLoadingContainer->Initialize(*this);
  // Remembered now, because LoadGame makes another scene the active one and LaunchGame has to
  // unload this one.
  _currentScene = &Scenes::Active();
  SetProgress(0);
  RecalculateProgressWeight(LoadingWeight(), _initializeSceneProgress);
  // Neither this nor the sequence is awaited, so Initialize returns while both go on.
  ReadAhead();
  RunLoadingSequence();
}

/// Most of what the start reads are the figures' parts. They come while the first pictures play, a few with each frame:
/// all at once would stop them.
Task<> LoadingGameEntryPoint::ReadAhead() {
  constexpr int kAtOnce = 12;
  int read = 0;
  for (const char* folder : {"meshes/figure", "meshes/characters", "meshes/opponents", "meshes/weapons"})
    for (const std::string& path : Assets::List(folder)) {
      try {
        Assets::LoadAny(path);
      } catch (const AssetError&) {
        // Whoever needs it tells.
      }
      // Counts across all folders and includes files that failed: 30 files give a pause after the
      // 12th and the 24th.
      if (++read % kAtOnce == 0) co_await NextFrame();
    }
}

Task<> LoadingGameEntryPoint::RunLoadingSequence() {
  for (const auto& step : _currentLoadingContainer->Steps()) co_await step->ProcessStep();
}

void LoadingGameEntryPoint::SetProgress(float progress) {
  _currentGameLoadProgress = progress;
  _onGameLoading(progress);
}

void LoadingGameEntryPoint::RecalculateProgressWeight(float weight, float endValue) {
  // Spreads what is left up to endValue over the weight. From 0.2 to 1 with a weight of 4, each
  // unit adds 0.2. Without weight nothing is divided.
  _progressPerWeight = weight > 0 ? (endValue - _currentGameLoadProgress) / weight : 0;
}

void LoadingGameEntryPoint::EntityFinishLoading(GameInitializeEntityBase* entity) {
  SetProgress(_currentGameLoadProgress + _progressPerWeight * entity->Weight());
}

void LoadingGameEntryPoint::StartLoading() {
  // The base class starts its own clock in StartLoading, so the time since Initialize is added for
  // the logged total.
  _loadingTimeOffset += Time::Real() - _loadingTimeStart;
  GameEntryPointBase::StartLoading({this, &LoadingGameEntryPoint::EntityFinishLoading});
}

Task<> LoadingGameEntryPoint::LoadGame() {
  co_await NextFrame();
  const double start = Time::Real();
  MainGameEntryPoint::OnStartEvent().Add(this, [] { MainGameEntryPoint::Instance(); });
  const auto load = Scenes::LoadInBackground(BuildScenes::Path(_nextSceneIndex), LoadMode::Additive);
  load->AllowActivation(false);
  float last = 0;
  while (!load->IsDone()) {
    // Adds just the growth since the last frame: from 0.3 to 0.5 with a share of 0.1 is 0.02. The
    // line after the loop adds the remainder, so the scene contributes its whole share however
    // coarse the reports were.
    SetProgress(_currentGameLoadProgress + _sceneLoadingProgress * (load->Progress() - last));
    last = load->Progress();
    if (last >= 0.9f) load->AllowActivation(true);
    co_await NextFrame();
  }
  SetProgress(_currentGameLoadProgress + _sceneLoadingProgress * (1 - last));
  Scenes::SetActive(*load->GetScene());

  MainGameEntryPoint& main = MainGameEntryPoint::Instance();
  main.AddMainSceneLoadingInfo(Time::Real() - start);
  const Signal isLoaded;
  // Must be heard before StartLoading: with no tasks the event is raised inside that call, and the
  // wait below would never end.
  main.OnLoadedEvent.Add(this, [isLoaded] { isLoaded.Set(); });
  // The main scene's tasks get all that is left up to 1.
  RecalculateProgressWeight(main.LoadingWeight(), 1);
  main.StartLoading({this, &LoadingGameEntryPoint::EntityFinishLoading});
  _onSceneLoaded();
  co_await isLoaded;
}

Task<> LoadingGameEntryPoint::LaunchGame() {
  if (_camera) _camera->Owner().SetActive(false);
  MainGameEntryPoint::Instance().GameFinishInitialize();
  if (CanvasGroup* curtain = _canvas ? _canvas->Owner().Get<CanvasGroup>() : nullptr) {
    constexpr double kLift = 0.25;
    // Lets touches through to the game while the curtain is still fading.
    curtain->SetBlocksRaycasts(false);
    // Unscaled to match the wait in real seconds, whatever the time scale is.
    Tween::Between(curtain, 1, 0, kLift, &CanvasGroup::SetAlpha).Unscaled();
    co_await RealSeconds(kLift);
  }
  _currentLoadingContainer->Dispose();
  // The scene takes a while to go; from here on it does not cover the game.
  if (_canvas) _canvas->Owner().SetActive(false);
  if (_currentScene) Scenes::Unload(*_currentScene);
  // The captured reference turns empty once the scene is gone.
  co_await Until([scene = _currentScene] { return !scene; });
  // Comes last, as TryRestartGame waits for as long as this instance exists.
  DestroyInstance();
}

CanvasVisualBase* LoadingGameEntryPoint::CreateScreen(ResourceAssetLink& screenAsset, const ShowInfo& showInfo) {
  auto* original = screenAsset.GetLoadedAssetAs<CanvasVisualBase>();
  if (!original || !_canvas) return nullptr;
  CanvasVisualBase& screen = Instantiate(*original, &_canvas->Owner());
  screen.SetCanSendAnalytics(false);
  screen.Create();
  screen.Show(showInfo);
  return &screen;
}

}  // namespace game
