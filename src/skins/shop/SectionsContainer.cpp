#include "skins/shop/SectionsContainer.h"

#include "skins/shop/ShopManager.h"

namespace game {

SectionsContainer::SectionsContainer(const SectionsContainerConfig& config, ShopManager& manager)
    : _config(&config), _manager(&manager) {
  for (const auto& section : config.Sections) _sections.push_back(&manager.GetSection(*section));
}

void SectionsContainer::Initialize() {
  for (const auto& section : _sections) {
    _heard.Hear(section->NotificationExt().IsNotification.OnValueChangedEvent, this,
                &SectionsContainer::SectionChanged);
    _heard.Hear(section->OnTabSelected, this, &SectionsContainer::ButtonClicked);
  }
  RefreshNotification();
}

void SectionsContainer::RefreshNotification() {
  const auto hasNews = [](const auto& section) { return section->NotificationExt().IsNotification.Value(); };
  const bool isNotification = _manager->SaveOf(*this).IsFirstNotification || std::ranges::any_of(_sections, hasNews);
  if (!isNotification) _isSeen = false;
  IsNotification.SetValue(isNotification);
}

void SectionsContainer::ButtonClicked() {
  _manager->SaveOf(*this).IsFirstNotification = false;
  _isSeen = true;
  RefreshNotification();
}

}  // namespace game
