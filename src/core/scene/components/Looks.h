#pragma once
#include "core/scene/SortingData.h"

namespace engine {
class MeshRenderer;
class SpriteRenderer;
}  // namespace engine

namespace game {

/// Gives renderers their place in the order of drawing, and its object a little height by it.
class SortingOrder : public Component {
  FIELDS(SortingOrder, Component, sortingRender, sortingRenderName, mesh, spriteRenderer, shouldChangeTransform)
 public:
  void OnCreated() override;

 private:
  int32_t sortingRender = 0;
  SortingLayer sortingRenderName;
  // Its own object's, when unset.
  Ref<MeshRenderer> mesh;
  Ref<SpriteRenderer> spriteRenderer;
  bool shouldChangeTransform = true;
};

/// Gives a renderer materials of its own, so that changes to them touch no other object.
class MaterialCloner : public Component {
  FIELDS(MaterialCloner, Component, meshRenderer)
 public:
  void OnCreated() override;

 private:
  Ref<MeshRenderer> meshRenderer;  // its own object's, when unset
};

}  // namespace game
