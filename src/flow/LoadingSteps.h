#pragma once
#include "core/collections/ListUtills.h"
#include "core/lifecycle/ControllerBase.h"

namespace game {

class LoadingGameEntryPoint;
class CommonLoadingContainer;

/// One step of a start. The next one begins when what `ProcessStep` gives has ended.
class CommonLoadingStepImpl : public ControllerBase<CommonLoadingContainer> {
  FIELDS(CommonLoadingStepImpl, Object)
 public:
  virtual Task<> ProcessStep() = 0;

 protected:
  LoadingGameEntryPoint& EntryPoint() const;
};

/// Whether a container is the one for this start.
class LoadingVerificationImpl : public Object {
  FIELDS(LoadingVerificationImpl, Object)
 public:
  virtual bool IsVerified() const = 0;
};
/// The game starts again inside the running program.
class RestartLoadingVerificationImpl : public LoadingVerificationImpl {
  FIELDS(RestartLoadingVerificationImpl, LoadingVerificationImpl)
 public:
  bool IsVerified() const override;
};
class DummyLoadingVerificationImpl : public LoadingVerificationImpl {
  FIELDS(DummyLoadingVerificationImpl, LoadingVerificationImpl)
 public:
  bool IsVerified() const override { return true; }
};

/// One way to start the game: its steps, one after another. The first one must wait at least a frame, since a restart
/// is still clearing up when it begins.
class CommonLoadingContainer : public ControllerBase<LoadingGameEntryPoint> {
  FIELDS(CommonLoadingContainer, Object, _verification, _steps)
 public:
  LoadingGameEntryPoint& LoadingManager() const { return *Main; }
  bool IsVerified() const { return _verification && _verification->IsVerified(); }
  const std::vector<std::unique_ptr<CommonLoadingStepImpl>>& Steps() const { return _steps; }
  /// None when there is none of this kind.
  template <class S>
  S* TryGetStep() const {
    return ListUtills::GetTElement<S>(_steps);
  }
  void TryHideLoadingScreen();

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  std::unique_ptr<LoadingVerificationImpl> _verification;
  std::vector<std::unique_ptr<CommonLoadingStepImpl>> _steps;
};

// The steps that do the work, in this order.
/// The tasks of the loading scene.
class MainLoadingStep : public CommonLoadingStepImpl {
  FIELDS(MainLoadingStep, CommonLoadingStepImpl)
 public:
  Task<> ProcessStep() override;
};
/// The main scene and its tasks.
class LoadGameLoadingStep : public CommonLoadingStepImpl {
  FIELDS(LoadGameLoadingStep, CommonLoadingStepImpl)
 public:
  Task<> ProcessStep() override;
};
/// Hands the game to the player; the loading scene goes.
class LaunchGameLoadingStep : public CommonLoadingStepImpl {
  FIELDS(LaunchGameLoadingStep, CommonLoadingStepImpl)
 public:
  Task<> ProcessStep() override;
};
class HideLoadScreenLoadingStep : public CommonLoadingStepImpl {
  FIELDS(HideLoadScreenLoadingStep, CommonLoadingStepImpl)
 public:
  Task<> ProcessStep() override;
};

}  // namespace game
