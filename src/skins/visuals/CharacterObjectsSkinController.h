#pragma once
#include "skins/visuals/CharacterSkinControllerBase.h"

namespace game {

/// A component of a worn thing that wants to know when it is put on and taken off.
struct ICreatingSkinObject {
  virtual ~ICreatingSkinObject() = default;
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
};

/// The places of a figure where one kind of thing is worn, and what is worn there.
class ObjectSkinContainerInfo : public Object {
  FIELDS(ObjectSkinContainerInfo, Object, SkinType, SkinPoint)
 public:
  Event<SceneObject&, ObjectSkinContainerInfo&> OnSkinRemoving;
  game::SkinType SkinType = game::SkinType::None;
  std::vector<Ref<Transform>> SkinPoint;

  const std::vector<Ref<SceneObject>>& CreatedObjects() const { return _createdObjects; }
  void AddCreated(SceneObject& object);
  void ClearAll(bool isDestroyImmediate) { RemoveAll(true, isDestroyImmediate); }
  /// Forgets the things, which stay.
  void Dispose() { RemoveAll(false, false); }

 private:
  void RemoveAll(bool shouldDestroy, bool isDestroyImmediate);
  std::vector<Ref<SceneObject>> _createdObjects;
};

/// Puts hats, capes and kits on a figure.
class CharacterObjectsSkinController : public CharacterSkinControllerBase {
  FIELDS(CharacterObjectsSkinController, CharacterSkinControllerBase, _skinContainers)
 public:
  using CreateCallback = Callback<SceneObject&>;

  Event<ObjectSkinContainerInfo&> OnSkinContainerChanged;

  void Dispose() override;
  /// What the skin does not name stays on.
  void SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) override;
  void SetSkin(const std::vector<ObjectSkinElement>& elements, bool shouldDisableOther);
  /// Takes off what was worn there. Gives the place; none when there is no such place, or no thing for it.
  ObjectSkinContainerInfo* SetSkin(SkinType type, const SceneObject* skinTemplate, const CreateCallback& created = {});
  /// Adds what another figure wears.
  void SetSkin(const CharacterObjectsSkinController& other);
  void Clear(const std::vector<ObjectSkinElement>& elements);
  void ClearSkinForType(SkinType type);
  void ClearAll(bool isDestroyImmediate);
  ObjectSkinContainerInfo* SkinElementForType(SkinType type) const;

 private:
  void CreateInContainer(ObjectSkinContainerInfo& container, const SceneObject& skinTemplate,
                         const CreateCallback& created);

  std::vector<std::unique_ptr<ObjectSkinContainerInfo>> _skinContainers;
};

}  // namespace game
