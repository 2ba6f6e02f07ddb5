#include "levels/locations/CommonLevelInfo.h"

#include "core/utils/StringUtils.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(CommonLevelInfo)

CommonLevel* CommonLevelInfo::Load() { return LevelTemplateAsset.GetLoadedAssetAs<CommonLevel>(); }

Task<CommonLevel*> CommonLevelInfo::LoadAsync() {
  co_await LevelTemplateAsset.LoadAsyncTask();
  co_return Load();
}

void CommonLevelInfo::Refresh(int number, int index) {
  Number = number;
  Index = index;
  Name = StringUtils::ToCase(LevelTemplateAsset.Name(), StringCaseType::Lower);
}

}  // namespace game
