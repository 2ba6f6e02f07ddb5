#pragma once
#include "engine/maths/Color.h"
#include "skins/SkinRewardSO.h"
#include "skins/SkinsResourcesHandler.h"

namespace engine {
class Avatar;
class Sprite;
}  // namespace engine

namespace game {

/// What a figure looks like: its parts, what it wears, and its colour on damage numbers and name tags.
class CharacterSkinInfo : public RendererSkinInfo {
  FIELDS(CharacterSkinInfo, RendererSkinInfo, Avatar, CharacterColor, VoicePitch, ObjectSkinInfo)
 public:
  Ref<engine::Avatar> Avatar;  // where its bones differ from those of the clips
  Color CharacterColor;
  float VoicePitch = 1;  // above 1 like a small figure
  std::unique_ptr<game::ObjectSkinInfo> ObjectSkinInfo;
};

class CharacterSkinReward : public SkinRewardSO {
  FIELDS(CharacterSkinReward, SkinRewardSO, _skinInfo)
 public:
  CharacterSkinReward() : SkinRewardSO("character_skin", "pictures/characters") {}
  const CharacterSkinInfo& TypedSkinInfo() const { return *_skinInfo; }
  const game::SkinInfo* SkinInfo() const override { return _skinInfo.get(); }
  /// The picture of its head, which bears its name; none when nobody has made one.
  engine::Sprite* Head() const;
  ISkinHandler& SkinHandler() const override;
  /// Puts the new skin on.
  void SkinCollected() override;

 private:
  std::unique_ptr<CharacterSkinInfo> _skinInfo;
};

class CharacterSkinSaveData : public SkinsResourcesSaveData {
  FIELDS(CharacterSkinSaveData, SkinsResourcesSaveData)
 protected:
  std::string OldKey() const override { return "char"; }
};

/// The player's figures.
class CharacterSkinHandler : public SkinsResourcesHandler<CharacterSkinHandler> {
 protected:
  std::string Prefix() const override { return "char"; }
  SkinsResourcesSaveData* SaveDataImpl() const override;
};

}  // namespace game
