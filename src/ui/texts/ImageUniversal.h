#pragma once
#include "core/Engine.h"
#include "engine/maths/Color.h"
#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Image.h"
#include "ui/texts/CustomTermsAsset.h"

namespace game {

/// A picture that may differ from language to language. It speaks for the `Image` on its own object, unless another one
/// or a group is named.
class ImageUniversal : public Component {
  FIELDS(ImageUniversal, Component, _defaultKey, _image, _group, _autoCalculatePixelPerUnit)
 public:
  void SetKey(const std::string& key);
  void SetAsset(const CustomTermsAsset<Sprite>& asset);
  void SetSprite(Sprite* sprite);
  void SetColor(const Color& color);
  void Refresh();

  void OnCreated() override { TryInitialize(); }
  void OnRectChanged() override;

 private:
  void TryInitialize();

  std::string _defaultKey;
  Ref<Image> _image;
  std::vector<Ref<ImageUniversal>> _group;
  bool _autoCalculatePixelPerUnit = false;
  bool _isInitialized = false;
  std::string _currentKey;
};

}  // namespace game
