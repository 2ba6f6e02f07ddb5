#include "BoardVisual.h"
#include "engine/objects/Method.h"
#include "engine/ui/RectTransform.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/currencies/Currencies.h"
#include "resources/looks/RewardUiInfoExts.h"
#include "resources/looks/RewardUiInfoSetups.h"
#include "resources/overlay/ResourceContainerView.h"
#include "resources/rewards/CommonRewardsList.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "resources/rewards/RewardsContainer.h"
#include "resources/views/EditorRewardUiElement.h"
#include "resources/views/RewardView.h"
#include "resources/views/exts/ClickRewardUiExts.h"
#include "resources/views/exts/MotionRewardUiExts.h"
#include "screens/ScreensManager.h"
#include "ui/texts/TextUniversal.h"

namespace gallery {
namespace {

using namespace game;

/// Rings as often as somebody taps on it.
class Bells : public Singleton<Bells>, public IHandler, public IClickableHandler {
 public:
  void Click(CommonRewardEntity& bell) override { bell.SetValue(bell.Value() + 1); }
};
class BellReward : public RewardSO {
  FIELDS(BellReward, RewardSO)
 public:
  std::string RewardType() const override { return "Bell"; }
  IHandler* BaseHandler() const override { return &Bells::Instance(); }

 protected:
  void CollectValueImpl(double, const ResourceChangeInfo&) override {}
  void UnCollectValueImpl(double, const ResourceChangeInfo&) override {}
};
REGISTER(BellReward)

class WaveRewardUiInfoExt : public ActionRewardUiInfoExt {
  FIELDS(WaveRewardUiInfoExt, ActionRewardUiInfoExt)
 public:
  void MakeAction(RewardView& view) override { view.GetExt<AnimateManualRewardUiExt>()->PlayShowAnimation(); }
};
REGISTER(WaveRewardUiInfoExt)

class GivenRewardsListExt : public CommonRewardsListExt {
 public:
  explicit GivenRewardsListExt(TextUniversal& text) : _text(&text) {}
  void AddReward(const CommonRewardListEntity& entity) override {
    _text->SetPlainText(
        fmt::format("The first gift: {} {}", entity.Reward->ValueText(), entity.Reward->UiInfo().Name()));
  }

 private:
  Ref<TextUniversal> _text;
};

/// A counter that follows the player's keys in every way there is, and views with parts that no screen needs yet.
class CountersBoard : public BoardVisual {
  FIELDS(CountersBoard, BoardVisual, _widget, _all, _giver, _given, _preview, _looks, _lesson)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance();
    _keys = _all->RewardById("board_keys");
    _widget->Initialize({_keys}, this);
    _gifts.Exts.AddExt(_teller.emplace(*_given));
    _gifts.Initialize();
    _shown = CommonRewardEntity(_keys, 5);
    ChangeLook();
    const auto* words = _keys->UiInfo("board").GetExt<SpriteRichTextRewardUiInfoExt>();
    _lesson->SetPlainText(fmt::format("Find the {} and open three chests", words ? words->SpriteText : ""));
  }

  void Give() { Hand({}); }
  /// It flies and brings nothing.
  void Pretend() { Hand(std::make_unique<SkipCollectRewardEntityExt>()); }
  /// It does not even fly.
  void Refuse() { Hand(std::make_unique<SkipAnimationRewardsEntityExt>()); }
  void Spend() { KeysCurrencyHandler::Instance().RemoveResource(1, ResourceChangeInfo::At("board")); }

  void ChangeLook() {
    _isOther = !_isOther;
    _preview->Initialize(_shown, _isOther ? _looks->AdditionalUiInfos.front() : _looks->DefaultUiInfo);
    _preview->Refresh();
  }

 private:
  void Hand(std::unique_ptr<RewardEntityExt> ext) {
    CommonRewardEntity gift(_keys, 2);
    if (ext) gift.AddExt(std::move(ext));
    gift.TryPlayAnimation({RewardCollectType::Immediate, ResourceChangeInfo::At("board")},
                          {_giver->GetTransform().Position(), gift});
    _gifts.MergeReward(gift);
  }

  Ref<ResourceContainerView> _widget;
  Ref<AllRewardsContainer> _all;
  Ref<RectTransform> _giver;
  Ref<TextUniversal> _given;
  Ref<EditorRewardUiElement> _preview;
  Ref<RewardComplexUiInfo> _looks;
  Ref<TextUniversal> _lesson;

  Ref<RewardSO> _keys;
  std::optional<GivenRewardsListExt> _teller;
  CommonRewardsList _gifts;
  CommonRewardEntity _shown;
  bool _isOther = true;
};
REGISTER(CountersBoard)
METHOD(CountersBoard, Give)
METHOD(CountersBoard, Pretend)
METHOD(CountersBoard, Refuse)
METHOD(CountersBoard, Spend)
METHOD(CountersBoard, ChangeLook)

}  // namespace
}  // namespace gallery
