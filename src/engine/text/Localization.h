#pragma once
#include "engine/assets/Asset.h"
#include "engine/assets/Assets.h"
#include "engine/objects/Event.h"

namespace engine {

/// What the game says in one language: a file in `assets/languages`, named like the language in English.
class Language : public Asset {
  FIELDS(Language, Asset, _code, _rightToLeft, _default, _texts)
 public:
  /// "en"
  const std::string& Code() const { return _code; }
  bool IsRightToLeft() const { return _rightToLeft; }
  /// For players whose own language the game does not speak.
  bool IsDefault() const { return _default; }
  /// None for an unknown term.
  const std::string* Find(std::string_view term) const;
  const std::map<std::string, std::string, std::less<>>& Texts() const { return _texts; }

 private:
  std::string _code;
  bool _rightToLeft = false;
  bool _default = false;
  std::map<std::string, std::string, std::less<>> _texts;  // by term
};

/// The languages of the game and the one in use: at first that of the system, then what the player chose. Texts are
/// kept in the order in which they are read; whoever draws them turns what runs from right to left.
class Localization {
 public:
  /// In the current language. What is no term is given back, so ready texts and numbers may be passed, too.
  static std::string Translate(std::string_view term);
  static std::string Translate(std::string_view term, std::string_view language);
  /// A number, given as "1,234.5", as the current language writes it: "1.234,5".
  static std::string WriteNumber(std::string text);
  /// The same for a price with the sign of its currency: "$2.99" becomes "2,99 $".
  static std::string WritePrice(std::string text);
  /// For terms whose translation is the path of an asset, such as a flag; none when there is no such asset.
  template <class T>
  static T* FindAsset(std::string_view term) {
    return Assets::TryLoad<T>(Translate(term));
  }

  /// The default one first.
  static const std::vector<std::string>& Languages();
  static const std::string& CurrentLanguage();
  /// Kept for the next start. Throws when the game does not speak it.
  static void SetCurrentLanguage(std::string_view language);
  static const std::string& Code() { return CodeOf(CurrentLanguage()); }
  static const std::string& CodeOf(std::string_view language);
  static bool IsRightToLeft();
  static Event<>& LanguageChanged();
};

}  // namespace engine
