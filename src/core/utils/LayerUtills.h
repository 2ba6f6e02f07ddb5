#pragma once
#include "core/Engine.h"
#include "engine/assets/Layers.h"

namespace game {

/// A layer with all that its name stands for.
struct LayerInfo {
  explicit LayerInfo(std::string name);
  std::string Name;
  int Layer;
  engine::LayerMask LayerMask;
};

struct LayerUtills {
  /// -1 when there is none of this name.
  static int GetLayer(std::string_view layerName) { return Layers::Find(layerName); }
  static std::string_view GetLayer(int layerIndex) { return Layers::Name(layerIndex); }
  static LayerMask GetLayerMask(std::string_view layerName) { return {Layers::Mask({layerName})}; }
  static LayerMask GetLayerMask(std::initializer_list<std::string_view> layerNames) {
    return {Layers::Mask(layerNames)};
  }
  static void SetLayerRecursively(SceneObject& object, int layerNumber) { object.SetLayerOfTree(layerNumber); }
  static bool Contains(LayerMask mask, int layer) { return mask.Has(layer & 31); }
  /// Puts it a little above the ground below the point; where there is none, it stays.
  static void LocateToNearestLayer(Transform& targetTransform, const glm::vec3& pointPosition, LayerMask mask);
};

}  // namespace game
