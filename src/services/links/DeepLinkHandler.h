#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/lifecycle/SingletonBehaviour.h"
#include "core/save/CorvanelSaveData.h"
#include "engine/assets/Asset.h"
#include "engine/loop/Task.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "screens/toasts/ToastInfos.h"

namespace game {

class ResourceDeepLinkSaveData : public CorvanelSaveData {
  FIELDS(ResourceDeepLinkSaveData, CorvanelSaveData, CollectedList)
 public:
  SafeDictionary<std::string, bool> CollectedList;  // by the link's key
};

/// What a link from outside does. It answers to exactly one text.
class DeepLinkImplementation : public Asset {
  FIELDS(DeepLinkImplementation, Asset, _key)
 public:
  const std::string& Key() const { return _key; }
  ResourceDeepLinkSaveData& Data() const;
  bool IsCollected() const { return Data().CollectedList.GetValueSave(_key, false); }
  void SetCollected(bool isCollected) { Data().CollectedList[_key] = isCollected; }
  virtual void Apply() {}

 private:
  std::string _key;
};

/// Brings a gift, once.
class ResourceDeepLinkImplementation : public DeepLinkImplementation {
  FIELDS(ResourceDeepLinkImplementation, DeepLinkImplementation, _reward, _shouldUse)
 public:
  static constexpr const char* Placement = "deep_link";
  const CommonRewardEntity& Reward() const { return _reward; }
  void Apply() override;

 private:
  CommonRewardEntity _reward;
  bool _shouldUse = true;  // a skin is put on at once
  TextualToastInfo _toast;
};

/// Deals with the links that the game is opened with. A text that it does not know changes nothing.
class DeepLinkHandler : public SingletonBehaviourResource<DeepLinkHandler> {
  FIELDS(DeepLinkHandler, SingletonBehaviourResource<DeepLinkHandler>, _implementations)
 public:
  /// What it brings comes in the menu, where the player sees it. He may be far from there: the link that started the
  /// game is known before anything is loaded.
  Task<> Open(std::string link);
  void HandleDeepLink(const std::string& value);
  DeepLinkImplementation* GetImplementation(const std::string& key) const;
  const std::vector<Ref<DeepLinkImplementation>>& Implementations() const { return _implementations; }

 private:
  std::vector<Ref<DeepLinkImplementation>> _implementations;
};

}  // namespace game
