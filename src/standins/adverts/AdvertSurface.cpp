#include "standins/adverts/AdvertSurface.h"

#include "core/loop/MainGameBehaviour.h"
#include "engine/assets/Assets.h"
#include "engine/text/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace game {

REGISTER(AdvertSurface)
REGISTER(AdvertBanner)

namespace {

constexpr float kRewardSeconds = 5, kInterstitialSeconds = 2;
size_t shownCount = 0;

}  // namespace

Task<AdvertSurface::Result> AdvertSurface::Show(bool hasReward) {
  const Ref<AdvertSurface> surface = &Instantiate(Assets::Load<AdvertSurface>("ui/adverts/Surface"));
  Scenes::Keep(surface->Owner());
  surface->Begin(hasReward);
  MainGameBehaviour::Instance().OnPause(true);
  co_await Until([surface] { return !surface || surface->_isClosed; });
  const Result result = surface ? surface->_result : Result();
  if (surface) Destroy(surface->Owner());
  MainGameBehaviour::Instance().OnPause(false);
  co_return result;
}

void AdvertSurface::Begin(bool hasReward) {
  const AdvertPicture& picture = _pictures[shownCount++ % _pictures.size()];
  _ground->SetColor(picture.top);
  _ground->SetBottomColor(picture.bottom);
  _icon->SetSprite(picture.icon);
  _title->SetText(picture.title);
  _hasReward = hasReward;
  _left = hasReward ? kRewardSeconds : kInterstitialSeconds;
  _skip->Owner().SetActive(hasReward);
  _close->Owner().SetActive(false);
  _skip->onClick.Add(this, [this] { _isClosed = true; });
  _close->onClick.Add(this, [this] { _isClosed = true; });
  _open->onClick.Add(this, [this] { _result.isClicked = true; });
}

void AdvertSurface::OnFrame() {
  if (_left <= 0) return;
  _left -= Time::UnscaledDelta();
  _seconds->SetText(fmt::format("{:.0f}", std::ceil(std::max(_left, 0.f))));
  if (_left > 0) return;
  _result.isRewarded = _hasReward;
  _countdown->SetActive(false);
  _skip->Owner().SetActive(false);
  _close->Owner().SetActive(true);
}

AdvertBanner& AdvertBanner::Make(bool isAtTop, const Color& color, float height) {
  AdvertBanner& banner = Instantiate(Assets::Load<AdvertBanner>("ui/adverts/Banner"));
  Scenes::Keep(banner.Owner());
  RectTransform& strip = *RectOf(banner._strip->Owner());
  strip.SetAnchors({0, isAtTop ? 1 - height : 0}, {1, isAtTop ? 1 : height});
  strip.SetOffsets({0, 0}, {0, 0});
  banner._strip->SetColor(color);
  return banner;
}

void AdvertBanner::OnFirstFrame() {
  _button->onClick.Add(this, [this] { OnClicked(); });
  ShowNext();
}

void AdvertBanner::ShowNext() {
  const AdvertPicture& picture = _pictures[_next++ % _pictures.size()];
  _icon->SetSprite(picture.icon);
  _title->SetText(picture.title);
}

}  // namespace game
