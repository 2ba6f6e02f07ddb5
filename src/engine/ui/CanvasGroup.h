#pragma once
#include "engine/objects/Component.h"

namespace engine {

/// Fades, greys, locks or lets the pointer through for everything below its object at once.
class CanvasGroup : public Component {
  FIELDS(CanvasGroup, Component, _alpha, _gray, _flash, _interactable, _blocksRaycasts, _ignoreParentGroups)
 public:
  float Alpha() const { return _alpha; }
  void SetAlpha(float alpha) { _alpha = alpha; }
  /// 1 takes all colour away.
  float Gray() const { return _gray; }
  void SetGray(float gray) { _gray = gray; }
  /// 1 makes everything white.
  float Flash() const { return _flash; }
  void SetFlash(float flash) { _flash = flash; }
  /// Off: controls below are locked, but still stop the pointer.
  bool IsInteractable() const { return _interactable; }
  void SetInteractable(bool interactable);
  /// Off: the pointer passes through everything below.
  bool BlocksRaycasts() const { return _blocksRaycasts; }
  void SetBlocksRaycasts(bool blocks) { _blocksRaycasts = blocks; }
  void SetIgnoresParentGroups(bool ignore);

  /// What the groups above an object (and on it) leave of it, all together.
  struct Effect {
    float alpha = 1;
    float gray = 0;
    float flash = 0;
    bool interactable = true;
    bool blocksRaycasts = true;
    bool operator==(const Effect&) const = default;
  };
  static Effect On(const SceneObject& object);
  Effect Below(const Effect& above) const;

  void OnEnabled() override { TellChange(); }
  void OnDisabled() override { TellChange(); }
  void OnFieldsSet() override { TellChange(); }

 private:
  void TellChange();

  float _alpha = 1;
  float _gray = 0;
  float _flash = 0;
  bool _interactable = true;
  bool _blocksRaycasts = true;
  bool _ignoreParentGroups = false;
};

/// A component that wants to know when a group above it may have locked or freed it.
class IGroupListener {
 public:
  virtual ~IGroupListener() = default;
  virtual void OnGroupChanged() = 0;
};

}  // namespace engine
