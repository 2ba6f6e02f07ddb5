#pragma once
#include "engine/render/Quality.h"
#include "engine/render/Sorting.h"
#include "engine/render/Texture.h"
#include "engine/render/draw/DrawCosts.h"

namespace engine {

class Camera;

/// Something that a camera draws at its sorted place among the renderers: a canvas. What is sorted below it is covered,
/// what is sorted above stands in front of it, however near it is.
class SortedLayer {
 public:
  virtual bool IsSeenBy(const Camera& camera) const = 0;
  virtual Sorting GetSorting() const = 0;
  /// The viewport is the camera's, colours are mixed by their opacity, depths do not count. Other settings of the GPU
  /// may be changed and left so.
  virtual void Draw(const Camera& camera) = 0;

 protected:
  ~SortedLayer() = default;
};

/// What the player sees. Once a frame all cameras draw, then the layers on top.
class Picture {
 public:
  /// In pixels. Needs no window, but a GPU context that is current.
  static const glm::ivec2& Size();
  static void SetSize(const glm::ivec2& size);

  static void Add(SortedLayer& layer);
  static void Remove(SortedLayer& layer);
  /// Drawn after all cameras, lower orders first: overlay canvases, messages of the system.
  static void AddOnTop(int order, std::function<void()> draw);

  /// Called in `Phase::Draw` by whoever holds the window.
  static void Draw();
  /// Puts it into the window: at the corner (from the lower left) and in the size that the game has there. Quiet
  /// painted sides fill the rest.
  static void Show(const glm::ivec2& window, const glm::ivec2& corner, const glm::ivec2& size);
  /// The finished picture.
  static Pixels Read();

  /// What the last frame cost, by stage. Times are only taken when asked for, since the GPU has to end each stage then.
  static const DrawCosts& LastCosts();
  static void SetTimed(bool timed);

  /// Frees what the GPU holds for the picture; before its context ends.
  static void Clear();
};

}  // namespace engine
