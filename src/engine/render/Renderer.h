#pragma once
#include "engine/maths/Bounds.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Material.h"
#include "engine/render/Sorting.h"

namespace engine {

struct DrawItem;
struct DrawList;

/// Something that cameras see. Its object's layer tells which cameras; its sorting, what it covers.
class Renderer : public Component {
  FIELDS(Renderer, Component, _materials, _ownMaterials, _sorting, _castsShadow)
 public:
  static constexpr int kWhole = -1;

  size_t MaterialCount() const { return _materials.size(); }
  /// What the renderer draws with: a shared asset, or its own copy. None when the slot is empty.
  Material* SharedMaterial(size_t slot = 0) const;
  void SetMaterial(Material* material, size_t slot = 0);
  const std::vector<Ref<Material>>& Materials() const { return _materials; }
  void SetMaterials(std::vector<Ref<Material>> materials);
  /// A copy for this renderer alone, made when first asked: changes to it touch no other object.
  Material& OwnMaterial(size_t slot = 0);

  /// Shader properties that differ from the material's, for the whole renderer or one of its slots, which goes first.
  const PropertyBlock& Overrides(int slot = kWhole) const;
  void SetOverrides(const PropertyBlock& block, int slot = kWhole);

  const Sorting& GetSorting() const { return _sorting; }
  void SetSorting(const Sorting& sorting) { _sorting = sorting; }
  void SetCastsShadow(bool casts) { _castsShadow = casts; }

  virtual Bounds WorldBounds() const = 0;
  /// Adds what a camera is to draw in this frame.
  virtual void Collect(DrawList& list) = 0;

  /// All that are running.
  static const std::vector<Renderer*>& All();

  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  /// An item with everything filled in but the triangles.
  DrawItem MakeItem(size_t slot, const Material& withoutMaterial = Material::Default()) const;

 private:
  struct SlotBlock {
    int slot;
    PropertyBlock block;
  };
  std::vector<Ref<Material>> _materials;
  std::vector<std::unique_ptr<Material>> _ownMaterials;  // a copied renderer gets its own ones
  Sorting _sorting;
  bool _castsShadow = true;

  std::vector<SlotBlock> _overrides;
  size_t _index = 0;  // in the list of all
};

}  // namespace engine
