#pragma once
#include "core/config/MultiPlatformInfo.h"
#include "engine/assets/Asset.h"
#include "settings/popup/CommonSettingsExt.h"

namespace game {

class CommonSettingsUiElement;

/// The part of the popup in which a row stands.
enum class CommonSettingsUiTag : int32_t {
  Default = 0,
  Bottom = 1,
  Top = 2,
  Links = 3,
  Custom1 = 20,
  Custom2 = 21,
  Custom3 = 22,
};
ENUM(CommonSettingsUiTag, Default, Bottom, Top, Links, Custom1, Custom2, Custom3)

class CommonSettingsElementConfig : public Asset {
  FIELDS(CommonSettingsElementConfig, Asset, AnalyticsName, Ext)
 public:
  std::string AnalyticsName;  // of the action that a click sends, unless empty
  std::unique_ptr<CommonSettingsExtBase> Ext;
};

struct CommonSettingsContainerInfo {
  VALUE(CommonSettingsContainerInfo, Config, Element, UiTag)
  Ref<CommonSettingsElementConfig> Config;
  Ref<CommonSettingsUiElement> Element;  // its template
  CommonSettingsUiTag UiTag = CommonSettingsUiTag::Default;
};

struct CommonSettingsMultiplatformInfo {
  VALUE(CommonSettingsMultiplatformInfo, Infos)
  std::vector<CommonSettingsContainerInfo> Infos;
};

/// Which rows there are, in their order.
class CommonSettingsContainer : public Asset {
  FIELDS(CommonSettingsContainer, Asset, Info)
 public:
  MultiPlatformInfo<CommonSettingsMultiplatformInfo> Info;
};

}  // namespace game
