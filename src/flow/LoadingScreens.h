#pragma once
#include "flow/LoadingGameEntryPoint.h"
#include "screens/ScreenBase.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class ImageScaler;
class ProgressUiElementBase;

struct CommonGameSplashScreenShowInfo : ScreenShowInfo {
  /// The screen has gone again.
  Callback<> SplashCallback;
  /// It is wholly there.
  Callback<> ShowCallback;
};

/// Shows itself, and leaves by itself.
class CommonGameSplashScreen : public ScreenBase {
  FIELDS(CommonGameSplashScreen, ScreenBase)
 protected:
  void InvokeShowCallback() override;
  void HideFinishImpl() override;
};

struct CommonGameLoadingScreenShowInfo : ScreenShowInfo {
  Ref<ILoadingGameController> LoadingGameController;
  Ref<Sprite> LoadingSprite;
};

/// A picture and how far the start is.
class CommonGameLoadingScreen : public ScreenBase {
  FIELDS(CommonGameLoadingScreen, ScreenBase, _progressElements, _loadingSprite, _loadingSpriteScaler)
 public:
  /// Never goes back.
  void SetCurrentProgress(float progress);

 protected:
  void ShowImpl() override;

 private:
  std::vector<Ref<ProgressUiElementBase>> _progressElements;
  Ref<Image> _loadingSprite;
  Ref<ImageScaler> _loadingSpriteScaler;
  float _currentProgress = -1;
};

class SplashScreenLoadingStep : public CommonLoadingStepImpl {
  FIELDS(SplashScreenLoadingStep, CommonLoadingStepImpl, _splashAsset)
 public:
  Task<> ProcessStep() override;

 protected:
  void InitializeImpl() override { _splashAsset.LoadAsync({}); }
  void DisposeImpl() override;

 private:
  ResourceAssetLink _splashAsset;
  Ref<CanvasVisualBase> _splashScreen;
};

/// A background and the shape of screen that it suits: height by width.
struct LoadingSpriteData {
  VALUE(LoadingSpriteData, AspectRatio, SpriteAsset)
  float AspectRatio = 1;
  ResourceAssetLink SpriteAsset;
};

class LoadScreenLoadingStep : public CommonLoadingStepImpl {
  FIELDS(LoadScreenLoadingStep, CommonLoadingStepImpl, _loadingScreenAsset, _loadingSpriteDatas)
 public:
  Task<> ProcessStep() override;
  void HideScreen();

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  ResourceAssetLink _loadingScreenAsset;
  std::vector<LoadingSpriteData> _loadingSpriteDatas;
  LoadingSpriteData* _loadingSprite = nullptr;
  Ref<CanvasVisualBase> _loadingScreen;
};

}  // namespace game
