#pragma once
#include "core/utils/TextFormat.h"
#include "engine/maths/Color.h"
#include "engine/ui/graphics/Text.h"
#include "ui/layout/CustomResizableRect.h"

namespace game {

/// The colours of a text.
struct TextColorInfo {
  VALUE(TextColorInfo, Color, BottomColor, EnableVertexGradient, ColorGradient, ColorGradientPreset, OverrideColorTags,
        TintAllSprites)
  engine::Color Color;
  engine::Color BottomColor{0, 0, 0, 0};
  bool EnableVertexGradient = false;
  TextGradient ColorGradient;
  Ref<GradientPreset> ColorGradientPreset;
  bool OverrideColorTags = false;
  bool TintAllSprites = false;

  static TextColorInfo From(const engine::Text& text);
  void Apply(engine::Text& text) const;
};

struct TextUtils {
  static void CopyColor(const engine::Text& from, engine::Text& to) { TextColorInfo::From(from).Apply(to); }
};

/// A text in the player's language: it gets terms, and follows when the language changes. Ready texts pass through as
/// they are, numbers as the language writes them. It speaks for its object's `Text`, unless another or a group is
/// named.
///
///   title.SetText("Level {0}", 12);
class TextUniversal : public Component {
  FIELDS(TextUniversal, Component, _defaultText, _text, _textsGroup, _isUseRTL, _languageSizeFitters)
 public:
  /// After every new text.
  Event<> OnTextReset;

  /// As it is, or as a term.
  void SetPlainText(const std::string& text, bool useLocalization = false);
  /// Translated, then filled with the values; texts among them are terms, too.
  template <class... A>
  void SetText(const std::string& term, const A&... values) {
    SetTerm(term, {Value::Of(values)...});
  }
  void SetText(const std::string& term, const std::vector<std::string>& values);
  /// Shows another text for now: the kept one comes back with the next change.
  void ShowInstead(const std::string& text);

  std::string Text() const;
  engine::Color Color() const;
  void SetColor(const engine::Color& color);
  TextColorInfo ColorInfo() const;
  void SetColorInfo(const TextColorInfo& info);
  float Width() const;
  RectTransform& Rect() const;
  void SetStrikeThrough(bool isStruck);
  void SetFont(Font* font);
  /// The default text, when there is one.
  void Refresh();
  void RefreshSize();

  void OnCreated() override { TryInitialize(); }

 private:
  struct Value {
    std::string text;
    bool isTerm;
    template <class T>
    static Value Of(const T& value) {
      return {ToText(value), std::is_convertible_v<T, std::string_view>};
    }
  };

  void TryInitialize();
  /// Who reads a text that was never active finds it as it will be shown.
  void TryInitialize() const { const_cast<TextUniversal*>(this)->TryInitialize(); }
  void SetTerm(const std::string& term, std::vector<Value> values);
  void SetFinalText(const std::string& text);
  void ApplyDirection();
  void OnLanguageChanged();

  std::string _defaultText;
  Ref<engine::Text> _text;
  std::vector<Ref<TextUniversal>> _textsGroup;
  bool _isUseRTL = true;
  std::vector<Ref<CustomResizableRect>> _languageSizeFitters;

  bool _isInitialized = false;
  std::string _currentText;
  std::vector<Value> _formatValues;
  bool _isTranslate = true;
  std::optional<Alignment> _shownAlignment;  // as it was set here last
  Alignment _leftToRightAlignment = Alignment::Center;
};

/// Keeps a rectangle as wide as a text.
class AutoSizeText : public Component {
  FIELDS(AutoSizeText, Component, _resizeRect, _text)
 public:
  void OnCreated() override;
  void Refresh();

 private:
  Ref<RectTransform> _resizeRect;
  Ref<TextUniversal> _text;
};

}  // namespace game
