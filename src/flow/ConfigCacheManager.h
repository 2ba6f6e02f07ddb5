/*
 * Stores references to services and hands them out through inline getters. PostInitialize fills
 * them, so the getters are of use only after it has run.
 */
#pragma once
#include "core/config/TextsSettings.h"
#include "core/lifecycle/Singleton.h"

namespace game {

// Declared but not included, which keeps this widely used header light; whoever calls into a
// service includes its own header.
class AudioSystemManager;
class DelayManager;
class HapticManager;
class MulticallLockerManager;

/// Keeps services at hand that feedback asks for all the time, and makes sure that they exist.
class ConfigCacheManager : public Singleton<ConfigCacheManager> {
 public:
  game::TextsSettings* TextsSettings() const { return _textsSettings; }
  // Dereferenced without a check, unlike the texts above, which come as a pointer.
  game::AudioSystemManager& AudioSystemManager() const { return *_audioSystemManager; }
  game::HapticManager& HapticManager() const { return *_hapticManager; }
  game::DelayManager& DelayManager() const { return *_delayManager; }
  game::MulticallLockerManager& MulticallLockerManager() const { return *_multicallLockerManager; }

 protected:
  void PostInitialize() override;

 private:
  Ref<game::TextsSettings> _textsSettings;
  Ref<game::DelayManager> _delayManager;
  Ref<game::AudioSystemManager> _audioSystemManager;
  Ref<game::HapticManager> _hapticManager;
  Ref<game::MulticallLockerManager> _multicallLockerManager;
};

}  // namespace game
