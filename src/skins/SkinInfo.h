#pragma once
#include "core/Engine.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace engine {
class SkinnedMeshRenderer;
}

namespace game {

/// A part of a body, or a place where something can be worn.
enum class SkinType : int32_t {
  None = 0,
  FullBody = 1,
  Hat = 2,
  Eyes = 3,
  Mouth = 4,
  Torso = 5,
  Arms = 6,
  Legs = 7,
  Gloves = 8,
  Cape = 9,
  Face = 10,
  Kit = 11,
  GloveRight = 12,
  GloveLeft = 13,
  UpArmR = 14,
  LowArmR = 15,
  HandR = 16,
  UpArmL = 17,
  LowArmL = 18,
  HandL = 19,
  Head = 20,
  Chest = 21,
  Pelvis = 22,
  UpLegR = 23,
  LowLegR = 24,
  FootR = 25,
  UpLegL = 26,
  LowLegL = 27,
  FootL = 28,
  Cloak = 29,
  BodyKit = 30,
  RootKit = 31,
};
ENUM(SkinType, None, FullBody, Hat, Eyes, Mouth, Torso, Arms, Legs, Gloves, Cape, Face, Kit, GloveRight, GloveLeft,
     UpArmR, LowArmR, HandR, UpArmL, LowArmL, HandL, Head, Chest, Pelvis, UpLegR, LowLegR, FootR, UpLegL, LowLegL,
     FootL, Cloak, BodyKit, RootKit)

/// What a skin looks like.
class SkinInfo : public Object {
  FIELDS(SkinInfo, Object)
};

/// One part of the body: ["Chest", "meshes/characters/chef/chest", ["materials/teamRed"]].
struct RendererSkinElement {
  VALUE(RendererSkinElement, Type, Mesh, Materials, SourceRenderer, ShouldDisableRenderer)
  SkinType Type = SkinType::None;
  Ref<engine::Mesh> Mesh;                   // none leaves the part's own
  std::vector<Ref<Material>> Materials;     // empty ones too
  Ref<SkinnedMeshRenderer> SourceRenderer;  // whose bones the mesh bends with
  bool ShouldDisableRenderer = false;       // hides the part
};
struct IRendererSkinInfo {
  virtual ~IRendererSkinInfo() = default;
  virtual const std::vector<RendererSkinElement>& RendererSkinElements() const = 0;
};
class RendererSkinInfo : public SkinInfo, public IRendererSkinInfo {
  FIELDS(RendererSkinInfo, SkinInfo, SkinElements)
 public:
  std::vector<RendererSkinElement> SkinElements;
  const std::vector<RendererSkinElement>& RendererSkinElements() const override { return SkinElements; }
};

/// A thing that is worn.
struct ObjectSkinElement {
  VALUE(ObjectSkinElement, Type, SkinTemplate)
  SkinType Type = SkinType::None;
  Ref<SceneObject> SkinTemplate;
};
struct IObjectSkinInfo {
  virtual ~IObjectSkinInfo() = default;
  virtual const std::vector<ObjectSkinElement>& ObjectSkinElements() const = 0;
};
class ObjectSkinInfo : public SkinInfo, public IObjectSkinInfo {
  FIELDS(ObjectSkinInfo, SkinInfo, SkinElements)
 public:
  std::vector<ObjectSkinElement> SkinElements;
  const std::vector<ObjectSkinElement>& ObjectSkinElements() const override { return SkinElements; }
};

}  // namespace game
