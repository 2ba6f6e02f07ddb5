#pragma once
#include "engine/text/Localization.h"

namespace game {

/// An asset that is the same in all languages, or one for each.
template <class T>
struct CustomTermsAsset {
  VALUE(CustomTermsAsset, Asset, Key)
  Ref<T> Asset;
  std::string Key;  // a term whose translations are paths of assets

  /// True when it depends on the language.
  bool GetAsset(T*& asset) const {
    asset = Key.empty() ? Asset.Get() : engine::Localization::FindAsset<T>(Key);
    return !Key.empty();
  }
};

}  // namespace game
