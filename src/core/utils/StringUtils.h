#pragma once
#include "core/utils/TextFormat.h"

namespace game {

enum class StringCaseType : int32_t { None = 0, Lower = 1, Upper = 2 };
ENUM(StringCaseType, None, Lower, Upper)

struct StringUtils {
  /// "1.23K", "12.3M", "4aa": the short text of a balance, price or reward, never more than the number itself.
  /// `amountNumbers` counts the digits of a shortened number, but the decimals of one below 1000; below 0 it means two
  /// decimals. `shouldUseInt` drops the fraction below 1000.
  static std::string BigNumberToString(double target, int amountNumbers, bool shouldUseInt);
  static std::string BigNumberToString(float target, int amountNumbers) {
    return BigNumberToString(double(target), amountNumbers, true);
  }
  static std::string BigNumberToString(int target, int amountNumbers) {
    return BigNumberToString(float(target), amountNumbers);
  }
  /// Back from such a text, or from a plain number. Throws when it is neither.
  static double BigStringToNumber(std::string_view str);
  /// 1000 for "K"; 1 for what is no suffix.
  static double GetMultiplier(std::string_view suffix);

  /// The double is cut after so many decimals, the float rounded.
  static std::string FloatingToString(double target, int amountNumbers, std::string_view format = "");
  static std::string FloatingToString(float target, int amountNumbers, std::string_view format = "");
  static std::string DecimalFloatingToString(const Decimal& target, int amountNumbers, std::string_view format = "");

  /// "SaveDataProxy" to "save_data_proxy", "UIScreen" to "ui_screen".
  static std::string ToSnakeCase(std::string_view str);
  static std::string ToCase(std::string_view str, StringCaseType caseType);
  /// Without the blanks around it.
  static std::string Trim(std::string_view s);
  /// With a line through every letter.
  static std::string StrikeThrough(std::string_view s);
};

}  // namespace game
