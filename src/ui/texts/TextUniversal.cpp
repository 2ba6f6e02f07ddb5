#include "ui/texts/TextUniversal.h"

#include "engine/text/Font.h"
#include "engine/text/Localization.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(TextUniversal)
REGISTER(AutoSizeText)

TextColorInfo TextColorInfo::From(const engine::Text& text) {
  return {text.GetColor(),       text.BottomColor(),        text.HasGradient(), text.Gradient(),
          text.GradientPreset(), text.OverridesColorTags(), text.TintsSprites()};
}

void TextColorInfo::Apply(engine::Text& text) const {
  text.SetColor(Color);
  text.SetBottomColor(BottomColor);
  text.SetHasGradient(EnableVertexGradient);
  text.SetGradient(ColorGradient);
  text.SetGradientPreset(ColorGradientPreset);
  text.SetOverridesColorTags(OverrideColorTags);
  text.SetTintsSprites(TintAllSprites);
}

namespace {

/// "1,079", "+1.5K"; but no version ("0.1.0") and no time.
bool IsNumber(std::string_view text) {
  return text.find_first_of("0123456789") != text.npos && text.find_first_not_of("0123456789.,+-KMBT%") == text.npos &&
         std::ranges::count(text, '.') <= 1;
}

std::string InPlayersLanguage(const std::string& text) {
  return IsNumber(text) ? Localization::WriteNumber(text) : Localization::Translate(text);
}

}  // namespace

void TextUniversal::TryInitialize() {
  if (std::exchange(_isInitialized, true)) return;
  if (!_text && _textsGroup.empty()) _text = Owner().Get<engine::Text>();
  _currentText = Text();  // what the asset says is a term, too
  Localization::LanguageChanged().Add(this, &TextUniversal::OnLanguageChanged);
  if (!_defaultText.empty())
    Refresh();
  else if (_text)
    SetTerm(_currentText, {});
  else  // the members of a group speak for themselves until it has something to say
    _isTranslate = false;
}

void TextUniversal::SetPlainText(const std::string& text, bool useLocalization) {
  TryInitialize();
  _formatValues.clear();
  _currentText = text;
  _isTranslate = useLocalization;
  SetFinalText(useLocalization ? InPlayersLanguage(text) : text);
}

void TextUniversal::SetText(const std::string& term, const std::vector<std::string>& values) {
  std::vector<Value> terms;
  for (const std::string& value : values) terms.push_back(Value::Of(value));
  SetTerm(term, std::move(terms));
}

void TextUniversal::SetTerm(const std::string& term, std::vector<Value> values) {
  TryInitialize();
  _formatValues = std::move(values);
  _currentText = term;
  _isTranslate = true;
  std::vector<std::string> texts;
  for (const Value& value : _formatValues)
    texts.push_back(value.isTerm || IsNumber(value.text) ? InPlayersLanguage(value.text) : value.text);
  const std::string text = InPlayersLanguage(term);
  SetFinalText(texts.empty() ? text : FillPlaces(text, texts));
}

void TextUniversal::ShowInstead(const std::string& text) { SetFinalText(text); }

void TextUniversal::SetFinalText(const std::string& text) {
  ApplyDirection();
  if (_text) _text->SetText(text);
  for (const auto& member : _textsGroup)
    if (member) {
      member->TryInitialize();
      member->_isTranslate = false;  // it follows the group from now on
      member->SetFinalText(text);
    }
  RefreshSize();
  OnTextReset();
}

// The letters find their own direction; the paragraph and its side of the rectangle need to be told.
void TextUniversal::ApplyDirection() {
  if (!_isUseRTL || !_text) return;
  const bool wasRightToLeft = _text->IsRightToLeft(), isRightToLeft = Localization::IsRightToLeft();
  // Somebody else may have aligned the text meanwhile, as it should stand in the language that was shown.
  if (_shownAlignment != _text->Alignment())
    _leftToRightAlignment = _shownAlignment && wasRightToLeft ? Mirrored(_text->Alignment()) : _text->Alignment();
  _text->SetAlignment(isRightToLeft ? Mirrored(_leftToRightAlignment) : _leftToRightAlignment);
  _text->SetRightToLeft(isRightToLeft);
  _shownAlignment = _text->Alignment();
}

void TextUniversal::OnLanguageChanged() {
  if (!_isTranslate) return ApplyDirection();
  SetTerm(_currentText, _formatValues);
  Refresh();
}

void TextUniversal::Refresh() {
  if (!_defaultText.empty()) SetPlainText(_defaultText, true);
}

void TextUniversal::RefreshSize() {
  for (const auto& rect : _languageSizeFitters)
    if (rect) rect->ForceRefresh();
}

std::string TextUniversal::Text() const {
  TryInitialize();
  if (_text) return _text->GetText();
  return _textsGroup.empty() || !_textsGroup.front() ? "" : _textsGroup.front()->Text();
}

engine::Color TextUniversal::Color() const { return ColorInfo().Color; }

void TextUniversal::SetColor(const engine::Color& color) {
  TryInitialize();
  if (_text) _text->SetColor(color);
  for (const auto& member : _textsGroup)
    if (member) member->SetColor(color);
}

TextColorInfo TextUniversal::ColorInfo() const {
  TryInitialize();
  if (_text) return TextColorInfo::From(*_text);
  return _textsGroup.empty() || !_textsGroup.front() ? TextColorInfo() : _textsGroup.front()->ColorInfo();
}

void TextUniversal::SetColorInfo(const TextColorInfo& info) {
  TryInitialize();
  if (_text) info.Apply(*_text);
  for (const auto& member : _textsGroup)
    if (member) member->SetColorInfo(info);
}

float TextUniversal::Width() const {
  TryInitialize();
  if (_text) return _text->PreferredWidth();
  return _textsGroup.empty() || !_textsGroup.front() ? 0 : _textsGroup.front()->Width();
}

RectTransform& TextUniversal::Rect() const { return OwnRect(*this); }

void TextUniversal::SetStrikeThrough(bool isStruck) {
  TryInitialize();
  if (_text) _text->SetStruck(isStruck);
}

void TextUniversal::SetFont(Font* font) {
  if (_text && font) _text->SetFont(font);
}

void AutoSizeText::OnCreated() {
  if (_text) _text->OnTextReset.Add(this, &AutoSizeText::Refresh);
}

void AutoSizeText::Refresh() {
  if (_resizeRect && _text) _resizeRect->SetSizeDelta({_text->Width(), _resizeRect->SizeDelta().y});
}

}  // namespace game
