#include "core/utils/StringUtils.h"
#include "engine/objects/Method.h"

namespace game {

/// For developers: shows how a short number text is read.
class StringConverter : public Component {
  FIELDS(StringConverter, Component, _str)
 public:
  void StringToDouble() {
    const double value = StringUtils::BigStringToNumber(_str);
    log::Info("{}\nTest:{}", ToText(value), StringUtils::BigNumberToString(value, 3, true));
    log::Info("{}", FormatNumber(value, "F0"));
  }

 private:
  std::string _str;
};
REGISTER(StringConverter)
METHOD(StringConverter, StringToDouble)

}  // namespace game
