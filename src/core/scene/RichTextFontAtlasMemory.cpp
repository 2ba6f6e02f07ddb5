/*
 * Collects the files of the configured fonts and empties the fallback ones when the app is paused,
 * memory is low or the language has changed. Files registered as roots keep their letters. The
 * language check waits for changes to settle, while the other two events clear at once.
 */
#include "core/scene/RichTextFontAtlasMemory.h"

#include "core/config/GameConfigsProvider.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/time/DelayManager.h"
#include "engine/platform/App.h"
#include "engine/text/Atlas.h"
#include "engine/text/Font.h"
#include "engine/text/FontFile.h"
#include "engine/text/Localization.h"

namespace game {

REGISTER(RichTextFontAtlasMemoryConfig)

void RichTextFontAtlasMemory::Initialize() {
  const auto* config = GameConfigsProvider::Instance().GetConfig<RichTextFontAtlasMemoryConfig>();
  if (!config) return;
  for (ResourceAssetLink& link : config->FontAssets())
    if (const Font* font = link.GetLoadedAssetAs<Font>())
      for (FontFile* file : font->Files()) Register(*file, file == font->Files().front());
  _isInitialized = true;
  _previousLanguageCode = Localization::Code();
  Localization::LanguageChanged().Add(this, &RichTextFontAtlasMemory::LanguageChanged);
  App::OnLowMemory().Add(this, &RichTextFontAtlasMemory::ClearHeavyFallbacks);
  MainGameBehaviour::Instance().ApplicationPauseEvent.Add(this, &RichTextFontAtlasMemory::Paused);
}

void RichTextFontAtlasMemory::DestroyImpl() {
  if (_isInitialized) DelayManager::StopExecuter(_languageDebounce);
}

// The first registration of a file decides whether it is a root; a repeat changes nothing.
void RichTextFontAtlasMemory::Register(FontFile& font, bool isRoot) {
  if (_heavyFonts.insert(&font).second && isRoot) _rootFonts.insert(&font);
}

void RichTextFontAtlasMemory::LanguageChanged() {
  // Each change restarts the wait: changes at 0 and 1 second lead to one check at 2.5 seconds.
  DelayManager::StopExecuter(_languageDebounce);
  _languageDebounce = DelayManager::Instance().ExecuteInTimeUnscaled(
      LanguageChangeDebounceSeconds, Callback<>(this, &RichTextFontAtlasMemory::CheckLanguage));
}

void RichTextFontAtlasMemory::CheckLanguage() {
  const std::string code = Localization::Code();
  // The exchange stores the new code and yields the old one, so going to another language and back
  // within the wait clears nothing.
  if (std::exchange(_previousLanguageCode, code) != code) ClearHeavyFallbacks();
}

void RichTextFontAtlasMemory::Paused(bool isPaused) {
  if (isPaused) ClearHeavyFallbacks();
}

void RichTextFontAtlasMemory::ClearHeavyFallbacks() {
  bool hadLetters = false;
  // The |= does not stop at the first true, so later fonts are asked to forget as well.
  for (FontFile* font : _heavyFonts)
    if (!_rootFonts.contains(font)) hadLetters |= font->Forget();
  // All fonts share one picture: only a new one is smaller.
  if (hadLetters) Atlas::Glyphs().StartAnew();
}

}  // namespace game
