#include "skins/visuals/CharacterObjectsSkinController.h"

namespace game {

REGISTER(ObjectSkinContainerInfo)
REGISTER(CharacterObjectsSkinController)

void ObjectSkinContainerInfo::AddCreated(SceneObject& object) {
  if (auto* listener = object.Get<ICreatingSkinObject>()) listener->Initialize();
  _createdObjects.push_back(&object);
}

void ObjectSkinContainerInfo::RemoveAll(bool shouldDestroy, bool isDestroyImmediate) {
  for (SceneObject* object : std::exchange(_createdObjects, {})) {
    if (!object) continue;
    OnSkinRemoving(*object, *this);
    if (auto* listener = object->Get<ICreatingSkinObject>()) listener->Dispose();
    if (!shouldDestroy) continue;
    if (isDestroyImmediate)
      DestroyNow(*object);
    else
      Destroy(*object);
  }
}

void CharacterObjectsSkinController::Dispose() {
  CharacterSkinControllerBase::Dispose();
  for (const auto& container : _skinContainers) container->Dispose();
}

void CharacterObjectsSkinController::SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) {
  CharacterSkinControllerBase::SetSkin(skinInfo, shouldDisableOther);
  if (const auto* objects = dynamic_cast<const IObjectSkinInfo*>(&skinInfo))
    SetSkin(objects->ObjectSkinElements(), false);
}

void CharacterObjectsSkinController::SetSkin(const std::vector<ObjectSkinElement>& elements, bool) {
  for (const ObjectSkinElement& element : elements) SetSkin(element.Type, element.SkinTemplate);
}

ObjectSkinContainerInfo* CharacterObjectsSkinController::SetSkin(SkinType type, const SceneObject* skinTemplate,
                                                                 const CreateCallback& created) {
  ObjectSkinContainerInfo* container = SkinElementForType(type);
  if (!container) return nullptr;
  container->ClearAll(false);
  if (!skinTemplate) return nullptr;
  CreateInContainer(*container, *skinTemplate, created);
  return container;
}

void CharacterObjectsSkinController::CreateInContainer(ObjectSkinContainerInfo& container,
                                                       const SceneObject& skinTemplate, const CreateCallback& created) {
  for (const Transform* point : container.SkinPoint) {
    SceneObject& object = Instantiate(skinTemplate, &point->Owner());
    created(object);
    container.AddCreated(object);
  }
  OnSkinContainerChanged(container);
}

void CharacterObjectsSkinController::SetSkin(const CharacterObjectsSkinController& other) {
  for (const auto& source : other._skinContainers) {
    // It wears the same at each of its places.
    const auto& worn = source->CreatedObjects();
    ObjectSkinContainerInfo* own = SkinElementForType(source->SkinType);
    if (own && !worn.empty() && worn.front()) CreateInContainer(*own, *worn.front(), {});
  }
}

void CharacterObjectsSkinController::Clear(const std::vector<ObjectSkinElement>& elements) {
  for (const auto& container : _skinContainers)
    if (std::any_of(elements.begin(), elements.end(),
                    [&](const auto& element) { return element.Type == container->SkinType; })) {
      container->ClearAll(false);
      OnSkinContainerChanged(*container);
    }
}

void CharacterObjectsSkinController::ClearSkinForType(SkinType type) {
  for (const auto& container : _skinContainers)
    if (container->SkinType == type) container->ClearAll(false);
}

void CharacterObjectsSkinController::ClearAll(bool isDestroyImmediate) {
  for (const auto& container : _skinContainers) {
    container->ClearAll(isDestroyImmediate);
    OnSkinContainerChanged(*container);
  }
}

ObjectSkinContainerInfo* CharacterObjectsSkinController::SkinElementForType(SkinType type) const {
  for (const auto& container : _skinContainers)
    if (container->SkinType == type) return container.get();
  return nullptr;
}

}  // namespace game
