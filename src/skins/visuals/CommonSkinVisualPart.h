#pragma once
#include "core/collections/StateContainers.h"
#include "engine/render/particles/ParticleSystem.h"
#include "skins/visuals/CharacterSkinControllerBase.h"
#include "skins/visuals/VisualPartVisibilityType.h"

namespace game {

using CommonSkinVisualPartVisibility = VisualPartVisibilityType;

/// How a decoration changes with the place of its figure.
class CommonSkinVisualPartImpl : public Object {
  FIELDS(CommonSkinVisualPartImpl, Object)
 public:
  virtual void SetVisibilityType(CommonSkinVisualPartVisibility type) = 0;
  /// Fills in what nobody said; `owner` is the decoration.
  virtual void Complete(SceneObject& owner) = 0;
};

/// Glows and sparks of a skin are drawn among the others of their place.
class CommonSkinVisualPartParticleImpl : public CommonSkinVisualPartImpl {
  FIELDS(CommonSkinVisualPartParticleImpl, CommonSkinVisualPartImpl, _particles, _infos)
 public:
  struct VisibilityInfo {
    VALUE(VisibilityInfo, Layer, IndexOffset, UseUnscaled)
    SortingLayer Layer;
    int32_t IndexOffset = 0;
    bool UseUnscaled = false;
  };
  void SetVisibilityType(CommonSkinVisualPartVisibility type) override;
  void Complete(SceneObject& owner) override;

 private:
  std::vector<Ref<ParticleSystem>> _particles;
  ValueContainer<VisibilityInfo, CommonSkinVisualPartVisibility> _infos;
  std::vector<int32_t> _defaultOrders;  // of the particles, as they were at first
};

/// A decoration of a skin.
class CommonSkinVisualPart : public Component {
  FIELDS(CommonSkinVisualPart, Component, _impls)
 public:
  void OnCreated() override;
  void SetVisibilityType(CommonSkinVisualPartVisibility type);
  /// All decorations on and below the object; nobody says where it stands: they stay as they are.
  static void SetVisibilityType(const SceneObject& figure, CommonSkinVisualPartVisibility type);

 private:
  std::vector<std::unique_ptr<CommonSkinVisualPartImpl>> _impls;
};

/// Tells the decorations of a figure where it stands.
class CommonVisualPartSkinController : public CharacterSkinControllerBase {
  FIELDS(CommonVisualPartSkinController, CharacterSkinControllerBase, _type)
 public:
  void SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) override;

 private:
  CommonSkinVisualPartVisibility _type = CommonSkinVisualPartVisibility::None;
};

}  // namespace game
