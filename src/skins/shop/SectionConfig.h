#pragma once
#include "core/config/ResourceAssetLink.h"
#include "engine/assets/Asset.h"

namespace game {

class SectionEntityExt;

/// One thing that a section of the shop has to offer. Its kind says what it can do.
class SectionElementInfo : public Object {
  FIELDS(SectionElementInfo, Object, ElementId)
 public:
  using EntityExts = std::vector<std::unique_ptr<SectionEntityExt>>;

  std::string ElementId;  // under which it is saved

  /// Adds what a new entity needs.
  virtual void FillExts(EntityExts& extensions) const = 0;
};

enum class SectionEntityViewPlacement : int32_t { Default = 0, Bottom = 1 };
ENUM(SectionEntityViewPlacement, Default, Bottom)

/// An element that has a view of its own beside the skins.
struct ISectionInfoWithView {
  virtual ~ISectionInfoWithView() = default;
  /// A template with a `SectionEntityView` at its root.
  virtual ResourceAssetLink& ElementView() const = 0;
  virtual SectionEntityViewPlacement ViewPlacement() const = 0;
};

class SectionConfig : public Asset {
  FIELDS(SectionConfig, Asset, _sectionId, _elements)
 public:
  const std::string& SectionId() const { return _sectionId; }
  const std::vector<std::unique_ptr<SectionElementInfo>>& Elements() const { return _elements; }

 private:
  std::string _sectionId;
  std::vector<std::unique_ptr<SectionElementInfo>> _elements;
};

/// What lies behind one button, which tells of news in any of the sections.
class SectionsContainerConfig : public Asset {
  FIELDS(SectionsContainerConfig, Asset, ContainerId, Sections)
 public:
  std::string ContainerId;
  std::vector<Ref<SectionConfig>> Sections;
};

}  // namespace game
