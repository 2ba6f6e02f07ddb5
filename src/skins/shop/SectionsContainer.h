#pragma once
#include "core/events/Listeners.h"
#include "core/values/ChangeableValue.h"
#include "skins/shop/SectionConfig.h"

namespace game {

class SectionController;
class ShopManager;

struct SectionsContainerSave {
  VALUE(SectionsContainerSave, IsFirstNotification)
  bool IsFirstNotification = true;  // the player has never looked
};

/// The sections behind one button.
class SectionsContainer : public Object {
 public:
  SectionsContainer(const SectionsContainerConfig& config, ShopManager& manager);

  /// Something new, or nobody has ever looked.
  ChangeableValue<bool> IsNotification;

  const SectionsContainerConfig& Config() const { return *_config; }
  ShopManager& Manager() const { return *_manager; }
  const std::vector<Ref<SectionController>>& Sections() const { return _sections; }

  void Initialize();
  void Dispose() { _heard.End(); }
  void RefreshNotification();
  void ButtonClicked();
  /// He has looked, by whichever button or tab, and nothing is new since.
  bool IsSeen() const { return _isSeen; }

 private:
  void SectionChanged(bool) { RefreshNotification(); }

  Ref<const SectionsContainerConfig> _config;
  Ref<ShopManager> _manager;
  std::vector<Ref<SectionController>> _sections;
  bool _isSeen = false;
  Listeners _heard;
};

}  // namespace game
