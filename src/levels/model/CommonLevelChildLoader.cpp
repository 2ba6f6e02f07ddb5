#include "levels/model/CommonLevelChildLoader.h"

namespace game {

REGISTER(CommonChildTemplateInfo)
REGISTER(DefaultChildTemplateInfo)
REGISTER(ChildTemplateEntity)
REGISTER(CommonLevelChildLoader)

std::unique_ptr<CommonChildTemplateInfo> ChildTemplateEntity::DefaultInfoInstance() const {
  return std::make_unique<DefaultChildTemplateInfo>();
}

void ChildTemplateEntity::Load(const CommonChildTemplateInfo& info) {
  GetTransform().SetPosition(info.Position);
  GetTransform().SetRotation(info.Rotation);
  GetTransform().SetLocalScale(info.LocalScale);
}

void CommonLevelChildLoader::LoadTemplatesToLevel() {
  if (_isTemplatesLoaded) return;
  for (size_t i = 0, count = _childTemplateInfos.size(); i < count; ++i) {
    const CommonChildTemplateInfo& info = *_childTemplateInfos[i];
    if (!info.Template) {
      log::Info("The level's child {} has no template", i);
      continue;
    }
    Instantiate(*info.Template, info.Parent ? &info.Parent->Owner() : &Owner()).Load(info);
  }
  _isTemplatesLoaded = true;
}

}  // namespace game
