#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/loading/GameInitializeEntityBase.h"

namespace game {

/// Only waits.
class DummyGameInitializeEntity : public GameInitializeEntityBase {
  FIELDS(DummyGameInitializeEntity, GameInitializeEntityBase, _dummyDelay)
 protected:
  Task<> Load() override;

 private:
  int _dummyDelay = -1;  // in milliseconds
};

/// Where the managers of a template are: nowhere, on its root, or anywhere in it.
enum class InitializeEntitySearchType : int32_t { None = 0, Root = 1, Child = 2 };
ENUM(InitializeEntitySearchType, None, Root, Child)

/// Something that a template brings and that takes its time.
struct ILoadableInitializeEntity {
  virtual ~ILoadableInitializeEntity() = default;
  virtual Task<> LoadInitEntity() = 0;
};

/// Makes a copy of a template and the managers in it the game's own.
class TemplateGameInitializeEntityBase : public GameInitializeEntityBase {
  FIELDS(TemplateGameInitializeEntityBase, GameInitializeEntityBase, _initializeEntitySearchType)
 protected:
  Task<> LoadTemplate(Ref<SceneObject> original);

 private:
  InitializeEntitySearchType _initializeEntitySearchType = InitializeEntitySearchType::Root;
};

class TemplateGameInitializeEntity : public TemplateGameInitializeEntityBase {
  FIELDS(TemplateGameInitializeEntity, TemplateGameInitializeEntityBase, _template)
 public:
  std::string LoadingInfo() const override { return _template ? _template->Name() : ""; }

 protected:
  Task<> Load() override;

 private:
  Ref<SceneObject> _template;
};

class AssetGameInitializeEntity : public TemplateGameInitializeEntityBase {
  FIELDS(AssetGameInitializeEntity, TemplateGameInitializeEntityBase, _asset)
 public:
  std::string LoadingInfo() const override { return _asset.Name(); }

 protected:
  Task<> Load() override;

 private:
  ResourceAssetLink _asset;
};

}  // namespace game
