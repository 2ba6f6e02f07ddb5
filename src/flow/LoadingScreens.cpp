/*
 * The splash and loading screens with the steps that show them. Each step loads its template, has
 * the entry point create the screen and passes a show info, through which the screen gets its
 * callbacks, picture and progress source. The splash step waits until its screen has gone; the
 * loading step ends with its screen still up, to be hidden later by HideScreen or on disposal.
 */
#include "flow/LoadingScreens.h"

#include "engine/platform/Screen.h"
#include "engine/text/Atlas.h"
#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Image.h"
#include "ui/layout/ImageScaler.h"
#include "ui/progress/ProgressUiElementBase.h"

namespace game {

REGISTER(CommonGameSplashScreen)
REGISTER(CommonGameLoadingScreen)
REGISTER(SplashScreenLoadingStep)
REGISTER(LoadScreenLoadingStep)

namespace {

/// Also a screen that is fading out already.
void HideNow(CanvasVisualBase* screen) {
  if (!screen) return;
  // Finishes a fade that is under way; a screen that is active even then is hidden by force.
  screen->CompleteHide();
  if (screen->IsActive()) screen->HideScreen(ScreenBaseHideInfo::Force());
}

}  // namespace

// ---- Screens

void CommonGameSplashScreen::InvokeShowCallback() {
  if (const auto* info = dynamic_cast<CommonGameSplashScreenShowInfo*>(ShowData().get())) info->ShowCallback();
  // The splash hides itself as soon as it has been shown. The end of that hiding calls
  // SplashCallback, which lets the waiting step go on.
  HideScreen(ScreenBaseHideInfo::Default());
}

void CommonGameSplashScreen::HideFinishImpl() {
  if (const auto* info = dynamic_cast<CommonGameSplashScreenShowInfo*>(ShowData().get())) info->SplashCallback();
}

void CommonGameLoadingScreen::ShowImpl() {
  if (const auto* info = dynamic_cast<CommonGameLoadingScreenShowInfo*>(ShowData().get())) {
    if (info->LoadingGameController)
      _shown.Hear(info->LoadingGameController->OnGameLoading(), this, &CommonGameLoadingScreen::SetCurrentProgress);
    if (_loadingSprite) {
      _loadingSprite->SetSprite(info->LoadingSprite);
      // Without a picture the image is switched off rather than drawn empty.
      _loadingSprite->SetEnabled(info->LoadingSprite);
      if (_loadingSpriteScaler) _loadingSpriteScaler->Refresh();
    }
  }
  // Below any real progress, so that the 0 of the next line gets past the check and resets the
  // elements of a screen shown again.
  _currentProgress = -1;
  SetCurrentProgress(0);
}

void CommonGameLoadingScreen::SetCurrentProgress(float progress) {
  // The bar never runs backwards: 0.4 after 0.5 is dropped, and so is a repeated value.
  if (progress <= _currentProgress) return;
  _currentProgress = progress;
  for (const auto& element : _progressElements)
    if (element) element->ApplyProgress(progress);
}

// ---- Steps

Task<> SplashScreenLoadingStep::ProcessStep() {
  co_await NextFrame();
  co_await _splashAsset.LoadAsyncTask();
  const Signal isGone;
  auto info = std::make_shared<CommonGameSplashScreenShowInfo>();
  info->SplashCallback = {this, [isGone] { isGone.Set(); }};
  _splashScreen = EntryPoint().CreateScreen(_splashAsset, info);
  // Without a screen nobody would set the signal, so the step just ends.
  if (_splashScreen) co_await isGone;
}

void SplashScreenLoadingStep::DisposeImpl() { HideNow(_splashScreen); }

void LoadScreenLoadingStep::InitializeImpl() {
  Atlas::Pictures().StartAnew();  // after a restart, nothing of before is seen any more
  // Started here without waiting, so that the loading gets ahead while earlier steps run;
  // ProcessStep waits for the end of it.
  _loadingScreenAsset.LoadAsync({});
  // Asked of the device: at the first start nobody has measured the screen yet.
  const glm::vec2 size = Screen::Size();
  // Height over width: 1080 by 2160 gives 2. Of entries with 1.78 and 2.17 the second wins, 0.17
  // away against 0.22. Between equals the earlier one stays.
  const float ratio = size.y / size.x;
  _loadingSprite = nullptr;
  float best = std::numeric_limits<float>::max();
  for (LoadingSpriteData& data : _loadingSpriteDatas)
    if (const float distance = std::abs(data.AspectRatio - ratio); distance < best) {
      best = distance;
      _loadingSprite = &data;
    }
  if (_loadingSprite) _loadingSprite->SpriteAsset.LoadAsync({});
}

Task<> LoadScreenLoadingStep::ProcessStep() {
  co_await NextFrame();
  co_await _loadingScreenAsset.LoadAsyncTask();
  if (_loadingSprite) co_await _loadingSprite->SpriteAsset.LoadAsyncTask();
  auto info = std::make_shared<CommonGameLoadingScreenShowInfo>();
  info->LoadingGameController = &EntryPoint();
  if (_loadingSprite) info->LoadingSprite = _loadingSprite->SpriteAsset.GetLoadedAssetAs<Sprite>();
  // May be null when there is no template or canvas; HideNow copes with that.
  _loadingScreen = EntryPoint().CreateScreen(_loadingScreenAsset, info);
}

void LoadScreenLoadingStep::DisposeImpl() {
  // Hidden first, so that the picture is off the screen before it is forgotten.
  HideScreen();
  // By far the largest picture of all, and not seen again.
  if (Sprite* sprite = _loadingSprite ? _loadingSprite->SpriteAsset.GetLoadedAssetAs<Sprite>() : nullptr)
    sprite->Forget();
}

void LoadScreenLoadingStep::HideScreen() { HideNow(_loadingScreen); }

}  // namespace game
