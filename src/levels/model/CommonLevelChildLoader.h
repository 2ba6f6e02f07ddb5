#pragma once
#include "core/Engine.h"

namespace game {

class ChildTemplateEntity;

/// Where a part of a level goes that is kept in a template of its own. The pose is that in the world.
class CommonChildTemplateInfo : public Object {
  FIELDS(CommonChildTemplateInfo, Object, Template, Parent, Position, Rotation, LocalScale)
 public:
  Ref<ChildTemplateEntity> Template;
  Ref<Transform> Parent;
  glm::vec3 Position{0};
  glm::quat Rotation{1, 0, 0, 0};
  glm::vec3 LocalScale{1};
};

class DefaultChildTemplateInfo : public CommonChildTemplateInfo {
  FIELDS(DefaultChildTemplateInfo, CommonChildTemplateInfo)
};

/// The root of such a template. Derived ones take more than a pose from their infos.
class ChildTemplateEntity : public Component {
  FIELDS(ChildTemplateEntity, Component)
 public:
  virtual std::unique_ptr<CommonChildTemplateInfo> DefaultInfoInstance() const;
  virtual void FillInfo(CommonChildTemplateInfo&) const {}
  virtual void Load(const CommonChildTemplateInfo& info);
  virtual void Unload() {}
};

/// Brings such parts into the level when it is initialized.
class CommonLevelChildLoader : public Component {
  FIELDS(CommonLevelChildLoader, Component, _childTemplateInfos)
 public:
  /// Only the first call does anything.
  void LoadTemplatesToLevel();

 private:
  std::vector<std::unique_ptr<CommonChildTemplateInfo>> _childTemplateInfos;
  bool _isTemplatesLoaded = false;
};

}  // namespace game
