#include "ui/texts/TextTypewriterEffect.h"

#include "core/utils/MathUtils.h"

namespace game {

REGISTER(TextTypewriterEffect)

void TextTypewriterEffect::Show() {
  if (!BindOwn(_text)) return;
  _shown.Hear(_text->OnTextReset, this, &TextTypewriterEffect::CaptureText);
  _shown.Hear(VisibleSymbolsCount.OnValueChangedEvent, this, &TextTypewriterEffect::ShowVisible);
  if (!_text->Text().empty()) CaptureText();
}

void TextTypewriterEffect::Hide() {
  if (!_text) return;
  // A text that was cut off when its screen closed is whole again at the next show.
  ForceShowText();
  _shown.End();
  VisibleSymbolsCount.SetValue(0);
}

void TextTypewriterEffect::CaptureText() {
  if (_isUpdatingText) return;
  _targetText = _text->Text();
  _tagInfos.clear();
  _symbolEnds.clear();
  size_t plain = 0;
  for (size_t i = 0; i < _targetText.size();) {
    const size_t end = _targetText[i] == '<' ? _targetText.find('>', i) : _targetText.npos;
    if (end != _targetText.npos) {
      _tagInfos.push_back({int(_symbolEnds.size()) - 1, end - i + 1});
      i = end + 1;
      continue;
    }
    do ++i, ++plain;
    while (i < _targetText.size() && (_targetText[i] & 0xc0) == 0x80);  // the rest of a letter of several bytes
    _symbolEnds.push_back(plain);
  }
  _totalSymbolsCount = int(_symbolEnds.size());
  ForceShowText();
}

void TextTypewriterEffect::ShowVisible(int count) {
  if (_targetText.empty()) return;
  size_t length = count > 0 ? _symbolEnds[size_t(count) - 1] : 0;
  for (const TagInfo& tag : _tagInfos)
    if (tag.SymbolIndex < count) length += tag.Size;
  _isUpdatingText = true;
  _text->ShowInstead(_targetText.substr(0, length));
  _isUpdatingText = false;
}

float TextTypewriterEffect::Progress() const {
  return _totalSymbolsCount <= 0 ? 1 : float(VisibleCount()) / float(_totalSymbolsCount);
}

void TextTypewriterEffect::SetProgress(float progress) {
  SetVisibleCount(
      MathUtils::RoundToInt(std::clamp(progress, 0.f, 1.f) * float(_totalSymbolsCount), ValueRoundType::Round));
}

void TextTypewriterEffect::SetVisibleCount(int count) {
  VisibleSymbolsCount.SetValue(std::clamp(count, 0, _totalSymbolsCount));
}

Tween TextTypewriterUtils::DoProgress(TextTypewriterEffect& effect, float target, float duration) {
  if (std::abs(duration + 1) <= 0.001f) duration = CharsDuration(effect);
  return Tween::To(&effect, &TextTypewriterEffect::Progress, &TextTypewriterEffect::SetProgress, target, duration);
}

}  // namespace game
