#pragma once
#include <set>

#include "core/config/ResourceAssetLink.h"
#include "core/lifecycle/Singleton.h"
#include "engine/assets/Asset.h"

namespace engine {
class FontFile;
}

namespace game {

class RichTextFontAtlasMemoryConfig : public Asset {
  FIELDS(RichTextFontAtlasMemoryConfig, Asset, _fontAssets)
 public:
  /// Each loads its font when it is asked for it.
  std::vector<ResourceAssetLink>& FontAssets() const { return _fontAssets; }

 private:
  mutable std::vector<ResourceAssetLink> _fontAssets;
};

/// Forgets the letters of alphabets that fonts fall back to: when memory is short, when the game is left, and after a
/// change of the language. What is still read is drawn again.
class RichTextFontAtlasMemory : public Singleton<RichTextFontAtlasMemory> {
 public:
  static constexpr float LanguageChangeDebounceSeconds = 1.5f;

  void Initialize() override;

 protected:
  void DestroyImpl() override;

 private:
  void Register(FontFile& font, bool isRoot);
  void LanguageChanged();
  void CheckLanguage();
  void Paused(bool isPaused);
  void ClearHeavyFallbacks();

  std::set<FontFile*> _heavyFonts;
  std::set<FontFile*> _rootFonts;
  std::string _previousLanguageCode;
  bool _isInitialized = false;
  Task<> _languageDebounce;
};

}  // namespace game
