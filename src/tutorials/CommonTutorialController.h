#pragma once
#include "core/events/Listeners.h"
#include "tutorials/TutorialExt.h"

namespace game {

/// The lessons of one place of the game, driven with it: a level, or the menu.
class CommonTutorialController : public Component {
  FIELDS(CommonTutorialController, Component, _startAnalyticsIndex, _exts, _isDebug)
 public:
  const std::vector<std::unique_ptr<TutorialExt>>& Exts() const { return _exts; }
  /// Lessons log what happens to them.
  bool IsDebug() const { return _isDebug; }

  void OnCreated() override { TryCreate(); }
  void OnFrame() override;

  void TryCreate();
  void PreInitializeTutorial(const TutorialExtData& data);
  void InitializeTutorial(const TutorialExtData& data);
  void DisposeTutorial();
  void CompleteAll();

  /// Of exactly this class.
  TutorialExt* TryGetExt(const ClassInfo& type) const;
  template <class T>
  T* TryGetExt() const {
    return ListUtills::GetTElement<T>(_exts);
  }

 private:
  enum class State { None = 0, PreInitialized = 1, Initialized = 2 };

  void ExtActivated() { CommonTutorialManager::Instance().ActivateListener.Refresh(); }

  int32_t _startAnalyticsIndex = 1;
  std::vector<std::unique_ptr<TutorialExt>> _exts;
  bool _isDebug = false;

  State _state = State::None;
  bool _isCreated = false;
  Listeners _heard;
};

}  // namespace game
