/*
 * Keeps the list of enabled renderers, the materials and overrides of each, and fills in the part
 * of a draw item that all kinds share. Slots may be empty or lie beyond the list of materials; the
 * item then takes the fallback given by the caller.
 */
#include "engine/render/Renderer.h"

#include "engine/objects/Transform.h"
#include "engine/render/DrawItem.h"

namespace engine {

REGISTER(Renderer)

namespace {

std::vector<Renderer*>& Running() {
  static auto& list = *new std::vector<Renderer*>;
  return list;
}

const PropertyBlock kNothing;

}  // namespace

const std::vector<Renderer*>& Renderer::All() { return Running(); }

void Renderer::OnEnabled() {
  _index = Running().size();
  Running().push_back(this);
}

// The last renderer moves into the gap, which is quick but changes the order: with A, B, C, taking
// out A leaves C, B, and C now has index 0. Each index must match its place, or the wrong renderer
// is removed.
void Renderer::OnDisabled() {
  auto& list = Running();
  list[_index] = list.back();
  list[_index]->_index = _index;
  list.pop_back();
}

Material* Renderer::SharedMaterial(size_t slot) const {
  return slot < _materials.size() ? _materials[slot].Get() : nullptr;
}

void Renderer::SetMaterial(Material* material, size_t slot) {
  if (slot >= _materials.size()) _materials.resize(slot + 1);
  _materials[slot] = material;
}

void Renderer::SetMaterials(std::vector<Ref<Material>> materials) { _materials = std::move(materials); }

Material& Renderer::OwnMaterial(size_t slot) {
  Material* shared = SharedMaterial(slot);
  // A slot that already holds an own copy gets it back, so asking again makes no second one. An
  // empty slot matches none and gets a copy of the default.
  for (const auto& own : _ownMaterials)
    if (own.get() == shared) return *own;
  auto& own = _ownMaterials.emplace_back(std::make_unique<Material>(shared ? *shared : Material::Default()));
  SetMaterial(own.get(), slot);
  return *own;
}

const PropertyBlock& Renderer::Overrides(int slot) const {
  for (const SlotBlock& one : _overrides)
    if (one.slot == slot) return one.block;
  return kNothing;
}

void Renderer::SetOverrides(const PropertyBlock& block, int slot) {
  for (SlotBlock& one : _overrides) {
    if (one.slot != slot) continue;
    one.block = block;
    return;
  }
  _overrides.push_back({slot, block});
}

DrawItem Renderer::MakeItem(size_t slot, const Material& withoutMaterial) const {
  DrawItem item;
  const Material* material = SharedMaterial(slot);
  item.material = material ? material : &withoutMaterial;
  if (!_overrides.empty()) {
    // The item points into this renderer's overrides, so they must not change until it was drawn.
    item.overrides = &Overrides();
    item.slotOverrides = &Overrides(int(slot));
  }
  item.castsShadow = _castsShadow;
  item.world = GetTransform().ToWorld();
  item.bounds = WorldBounds();
  item.sorting = SortingPath::Of(Owner(), _sorting);
  return item;
}

// The caller notes the length of `strips` as `first` before adding its own: if it grew from 10 to
// 14, the item covers 4 from 10 on. When nothing was added, no item is made.
void DrawList::AddStrips(DrawItem item, size_t first) {
  if (first == strips.size()) return;
  item.form = DrawItem::Form::Strips;
  item.castsShadow = false;
  item.first = first;
  item.count = strips.size() - first;
  items.push_back(std::move(item));
}

}  // namespace engine
