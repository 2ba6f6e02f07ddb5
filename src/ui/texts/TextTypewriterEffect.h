#pragma once
#include "core/values/ChangeableValue.h"
#include "engine/tween/Tween.h"
#include "ui/IScreenComponent.h"
#include "ui/texts/TextUniversal.h"

namespace game {

/// Writes a text letter by letter. Tags count for nothing and are there as soon as the letter before them is.
class TextTypewriterEffect : public Component, public IScreenComponent {
  FIELDS(TextTypewriterEffect, Component, _text, _defaultCharsDelay)
 public:
  /// Follows every new text of its own accord; a new text is there as a whole until somebody hides it.
  void Show() override;
  void Hide() override;

  TextUniversal* TextComponent() const { return _text; }
  bool HasText() const { return !_targetText.empty(); }
  int TotalSymbolsCount() const { return _totalSymbolsCount; }
  int VisibleCount() const { return VisibleSymbolsCount.Value(); }
  float DefaultCharsDelay() const { return _defaultCharsDelay; }
  float Progress() const;
  void SetProgress(float progress);
  void SetVisibleCount(int count);
  void ForceShowText() { SetVisibleCount(_totalSymbolsCount); }
  void ForceHideText() { SetVisibleCount(0); }

  ChangeableValue<int> VisibleSymbolsCount;

 private:
  struct TagInfo {
    int SymbolIndex;  // letters before it, less one
    size_t Size;
  };
  void CaptureText();
  void ShowVisible(int count);

  Ref<TextUniversal> _text;          // its own object's, when unset
  float _defaultCharsDelay = 0.01f;  // seconds for a letter

  std::vector<TagInfo> _tagInfos;
  std::string _targetText;
  std::vector<size_t> _symbolEnds;  // without tags, in bytes
  int _totalSymbolsCount = 0;
  bool _isUpdatingText = false;
};

struct TextTypewriterUtils {
  static float CharsDuration(const TextTypewriterEffect& effect) {
    return CharsDuration(effect, effect.DefaultCharsDelay());
  }
  static float CharsDuration(const TextTypewriterEffect& effect, float delayBetweenChar) {
    return float(effect.TotalSymbolsCount()) * delayBetweenChar;
  }
  /// -1 lets each letter take its own time.
  static Tween DoProgress(TextTypewriterEffect& effect, float target, float duration);
};

}  // namespace game
