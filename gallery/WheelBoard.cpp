#include "engine/objects/Method.h"
#include "engine/ui/graphics/Image.h"
#include "feedback/GameImpactInfo.h"
#include "meta/wheel/BaseWheel.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/ScreensManager.h"
#include "ui/texts/TextUniversal.h"

namespace gallery {
namespace {

using namespace game;

class PrizeSliceConfiguration : public BaseWheelSliceConfiguration {
  FIELDS(PrizeSliceConfiguration, BaseWheelSliceConfiguration, reward, color)
 public:
  CommonRewardEntity reward;
  Color color;
};
REGISTER(PrizeSliceConfiguration)

class PrizeSlice : public BaseWheelSlice {
  FIELDS(PrizeSlice, BaseWheelSlice, _ground, _picture, _amount)
 public:
  void Initialize(BaseWheelSliceConfiguration& sliceConfiguration, int) override {
    const auto& prize = dynamic_cast<PrizeSliceConfiguration&>(sliceConfiguration);
    _ground->SetColor(prize.color);
    _picture->SetSprite(prize.reward.Reward()->UiInfo().Sprite());
    _amount->SetPlainText(prize.reward.ValueText());
  }

 private:
  Ref<Image> _ground;
  Ref<Image> _picture;
  Ref<TextUniversal> _amount;
};
REGISTER(PrizeSlice)

/// Gives what it stops on.
class PrizeWheel : public BaseWheel {
  FIELDS(PrizeWheel, BaseWheel, _won, _other)
 public:
  void OnCreated() override {
    ScreensManager::Instance();
    Initialize(0);
  }
  void Spin() {
    if (IsRunning()) StartSpin(-1);
  }
  void Swap() {
    _other->SetActive(IsRunning());
    Owner().SetActive(!IsRunning());
  }
  void Jackpot() {
    if (!IsRunning()) return;
    for (int i = 0; i < Configuration().slicesCount; ++i)
      if (Configuration().IsExceptional(i)) return StartSpin(i);
  }

 protected:
  void OnStoppedOnIndex(int index) override {
    auto& prize = dynamic_cast<PrizeSliceConfiguration&>(*Configuration().sliceConfigurations[size_t(index)]);
    _won.Impact();
    prize.reward.TryPlayAnimation({RewardCollectType::Immediate, ResourceChangeInfo::At("wheel")},
                                  {GetTransform().Position(), prize.reward});
  }

 private:
  GameImpactInfo _won;
  Ref<SceneObject> _other;
};
REGISTER(PrizeWheel)
METHOD(PrizeWheel, Spin)
METHOD(PrizeWheel, Jackpot)
METHOD(PrizeWheel, Swap)

}  // namespace
}  // namespace gallery
