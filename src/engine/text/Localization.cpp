/*
 * Keeps the current language and answers with its texts and its way of writing numbers. Most
 * questions go through Loaded, which lists the languages and chooses one when none is held; Use
 * then sets the language, its name and its number rules together. Translations fall back to the
 * term itself, so a game without languages still shows something. A change by SetCurrentLanguage
 * is stored first and then announced.
 */
#include "engine/text/Localization.h"

#include <unicode/dcfmtsym.h>
#include <unicode/decimfmt.h>

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"

namespace engine {

REGISTER(Language)

namespace {

constexpr std::string_view kFolder = "languages";
constexpr const char* kChoice = "Language";

// Everything but changed is filled by Loaded and Use. The two flags are worked out once per
// language, so that writing a number need not ask ICU.
struct State {
  std::vector<std::string> names;
  Ref<Language> current;
  std::string currentName;
  bool hasDecimalComma = false;
  bool hasCurrencyBehind = false;
  Event<> changed;
};

State& The() {
  static State& state = *new State;
  return state;
}

Language* FindLanguage(std::string_view name) { return Assets::TryLoad<Language>(fmt::format("{}/{}", kFolder, name)); }

Language& LanguageOf(std::string_view name) {
  if (Language* language = FindLanguage(name)) return *language;
  throw std::invalid_argument(fmt::format("the game does not speak \"{}\"", name));
}

/// What the player chose, else what the system speaks, else the default.
Language* ChooseFirst() {
  // Reads names from The() and not from Loaded(), which would call this function again because
  // current is still empty.
  if (Language* chosen = FindLanguage(Preferences::OfGame().GetText(kChoice))) return chosen;
  const std::string code = Device::SystemLocale().language;
  for (const std::string& name : The().names)
    if (Language& language = LanguageOf(name); language.Code() == code) return &language;
  // The default language stands at the front. Loaded calls this only when there is at least one
  // name.
  return FindLanguage(The().names[0]);
}

/// Numbers are written with the digits 0 to 9 in every language.
bool HasDecimalComma(const std::string& code) {
  UErrorCode status = U_ZERO_ERROR;
  // The keyword asks ICU for Latin digits, so the separator is the one that goes with 0 to 9. An
  // ICU error counts as no comma.
  const icu::DecimalFormatSymbols symbols(icu::Locale((code + "@numbers=latn").c_str()), status);
  return U_SUCCESS(status) && symbols.getConstSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol) == u',';
}

bool HasCurrencyBehind(const std::string& code) {
  UErrorCode status = U_ZERO_ERROR;
  const std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createCurrencyInstance(code.c_str(), status));
  const auto* decimal = dynamic_cast<const icu::DecimalFormat*>(format.get());
  icu::UnicodeString pattern;
  return decimal && decimal->toPattern(pattern).indexOf(u'0') < pattern.indexOf(u'¤');
}

void Use(Language* language) {
  The().current = language;
  The().currentName = language->Name();
  The().hasDecimalComma = HasDecimalComma(language->Code());
  The().hasCurrencyBehind = HasCurrencyBehind(language->Code());
}

/// Languages end with all other assets, and are found again when next asked for.
State& Loaded() {
  State& state = The();
  if (state.current) return state;
  state.names.clear();
  for (const std::string& path : Assets::List(kFolder)) {
    Language& language = Assets::Load<Language>(path);
    // Puts the default language in front and the others behind in the order of the list.
    state.names.insert(language.IsDefault() ? state.names.begin() : state.names.end(), language.Name());
  }
  state.currentName.clear();
  if (!state.names.empty()) Use(ChooseFirst());
  return state;
}

std::string TranslateBy(const Language* language, std::string_view term) {
  // Without a language, or without this term in it, the term comes back unchanged.
  const std::string* text = language ? language->Find(term) : nullptr;
  return text ? *text : std::string(term);
}

}  // namespace

const std::string* Language::Find(std::string_view term) const {
  const auto found = _texts.find(term);
  return found == _texts.end() ? nullptr : &found->second;
}

std::string Localization::Translate(std::string_view term) { return TranslateBy(Loaded().current, term); }
std::string Localization::Translate(std::string_view term, std::string_view language) {
  return TranslateBy(&LanguageOf(language), term);
}

std::string Localization::WriteNumber(std::string text) {
  if (!Loaded().hasDecimalComma) return text;
  const auto isDigit = [&](size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
  // Swaps "." and "," only between two digits: "1,234.5" becomes "1.234,5", while the full stop in
  // "Level 3." stays. Each position is visited once, so nothing is swapped back. Starting at 1
  // keeps at - 1 inside the text.
  for (size_t at = 1; at < text.size(); ++at)
    if ((text[at] == '.' || text[at] == ',') && isDigit(at - 1) && isDigit(at + 1))
      text[at] = text[at] == '.' ? ',' : '.';
  return text;
}

std::string Localization::WritePrice(std::string text) {
  constexpr std::string_view kSign = "$";
  // "$2.99" first becomes "2.99 $" with a space that does not break the line, then WriteNumber
  // makes it "2,99 $". A text that does not begin with the sign keeps its order.
  if (Loaded().hasCurrencyBehind && text.starts_with(kSign)) text = fmt::format("{}\u00a0{}", text.substr(1), kSign);
  return WriteNumber(std::move(text));
}

const std::vector<std::string>& Localization::Languages() { return Loaded().names; }
const std::string& Localization::CurrentLanguage() { return Loaded().currentName; }

void Localization::SetCurrentLanguage(std::string_view name) {
  if (Loaded().currentName == name) return;
  // LanguageOf throws for an unknown name before anything has changed. Listeners are called last,
  // so they already find the new language.
  Use(&LanguageOf(name));
  Preferences::OfGame().SetText(kChoice, The().currentName);
  The().changed();
}

const std::string& Localization::CodeOf(std::string_view language) { return LanguageOf(language).Code(); }

bool Localization::IsRightToLeft() {
  const Language* language = Loaded().current;
  return language && language->IsRightToLeft();
}

// Takes The() because listening needs no language to be loaded.
Event<>& Localization::LanguageChanged() { return The().changed; }

}  // namespace engine
