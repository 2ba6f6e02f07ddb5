#pragma once
#include "services/SocialManager.h"
#include "skins/SkinConfigExt.h"
#include "skins/SkinRewardEntity.h"

namespace game {

/// The skin is given for a look at one of the game's pages.
class SkinGetSocialExt : public SkinEntityExt {
 public:
  explicit SkinGetSocialExt(SocialUrlType urlType) : UrlType(urlType) {}
  const SocialUrlType UrlType;
};
class SocialGetSkinConfigExt : public SkinConfigExt, public ICreateSkinEntityExt {
  FIELDS(SocialGetSkinConfigExt, SkinConfigExt, UrlType)
 public:
  SocialUrlType UrlType = SocialUrlType::None;
  std::unique_ptr<SkinEntityExt> CreateNewEntity() const override {
    return std::make_unique<SkinGetSocialExt>(UrlType);
  }
};

/// A mark on a skin that something is new about it.
class NotificationSkinEntityExt : public SkinEntityExt {
 public:
  ChangeableValue<bool> IsNotification;
  /// No state of a skin asks for attention by itself.
  void RefreshNotification() { IsNotification.SetValue(false); }

 protected:
  void InitializeImpl() override {
    _heard.Hear(Skin().CurrentSkinState.OnValueChangedEvent, this, &NotificationSkinEntityExt::StateChanged);
    RefreshNotification();
  }

 private:
  void StateChanged(SkinState) { RefreshNotification(); }
};

}  // namespace game
