#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/scene/SortingData.h"

namespace game {

class EffectSpawner;

/// Something that follows a canvas in the order of drawing, so much above it.
class FloatingSortingExt : public Object {
  FIELDS(FloatingSortingExt, Object, _offset)
 public:
  void Create() { CreateImpl(); }
  void Initialize() { InitializeImpl(); }
  void Dispose() { DisposeImpl(); }
  void ApplySorting(SortingData data) {
    data.Order += _offset;
    ApplySortingImpl(data);
  }

 protected:
  virtual void CreateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  virtual void ApplySortingImpl(const SortingData& /*data*/) {}

 private:
  int _offset = 0;
};

class CanvasFloatingSortingExt : public FloatingSortingExt {
  FIELDS(CanvasFloatingSortingExt, FloatingSortingExt, _targetCanvas)
 protected:
  void CreateImpl() override;
  void DisposeImpl() override;
  void ApplySortingImpl(const SortingData& data) override;

 private:
  Ref<Canvas> _targetCanvas;
};

class RendererFloatingSortingExt : public FloatingSortingExt {
  FIELDS(RendererFloatingSortingExt, FloatingSortingExt, _renderer)
 protected:
  void ApplySortingImpl(const SortingData& data) override;

 private:
  Ref<Renderer> _renderer;
};

class ParticleContainerFloatingSortingExt : public FloatingSortingExt {
  FIELDS(ParticleContainerFloatingSortingExt, FloatingSortingExt, _particleContainer)
 protected:
  void ApplySortingImpl(const SortingData& data) override;

 private:
  Ref<ParticleContainer> _particleContainer;
};

/// Whatever the spawner lets be seen from now on.
class EffectSpawnerFloatingSortingExt : public FloatingSortingExt {
  FIELDS(EffectSpawnerFloatingSortingExt, FloatingSortingExt, _effectSpawner)
 protected:
  void ApplySortingImpl(const SortingData& data) override;

 private:
  Ref<EffectSpawner> _effectSpawner;
};

class SortingGroupFloatingSortingExt : public FloatingSortingExt {
  FIELDS(SortingGroupFloatingSortingExt, FloatingSortingExt, _sortingGroup)
 protected:
  void ApplySortingImpl(const SortingData& data) override;

 private:
  Ref<SortingGroup> _sortingGroup;
};

/// Several as one.
class GroupFloatingSortingExt : public FloatingSortingExt {
  FIELDS(GroupFloatingSortingExt, FloatingSortingExt, _exts)
 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;
  void ApplySortingImpl(const SortingData& data) override;

 private:
  std::vector<std::unique_ptr<FloatingSortingExt>> _exts;
};

}  // namespace game
