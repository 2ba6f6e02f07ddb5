#include "ui/texts/ImageUniversal.h"

#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(ImageUniversal)

void ImageUniversal::TryInitialize() {
  if (std::exchange(_isInitialized, true)) return;
  if (!_image && _group.empty()) _image = Owner().Get<Image>();
  Localization::LanguageChanged().Add(this, &ImageUniversal::Refresh);
  SetKey(_defaultKey);
}

void ImageUniversal::SetKey(const std::string& key) {
  TryInitialize();
  _currentKey = key;
  Refresh();
}

void ImageUniversal::SetAsset(const CustomTermsAsset<Sprite>& asset) {
  Sprite* sprite = nullptr;
  if (asset.GetAsset(sprite))
    SetKey(asset.Key);
  else
    SetSprite(sprite);
}

void ImageUniversal::SetSprite(Sprite* sprite) {
  TryInitialize();
  if (_image) _image->SetSprite(sprite);
  for (const auto& member : _group)
    if (member) member->SetSprite(sprite);
}

void ImageUniversal::SetColor(const Color& color) {
  TryInitialize();
  if (_image) _image->SetColor(color);
  for (const auto& member : _group)
    if (member) member->SetColor(color);
}

void ImageUniversal::Refresh() {
  if (!_currentKey.empty()) SetSprite(Localization::FindAsset<Sprite>(_currentKey));
}

void ImageUniversal::OnRectChanged() {
  if (_autoCalculatePixelPerUnit && _image && _image->Type() == ImageType::Sliced && _image->Sprite())
    _image->SetPixelsPerUnitMultiplier(_image->SpriteSize().x / std::max(OwnRect(*this).Size().x, 1.f));
}

}  // namespace game
