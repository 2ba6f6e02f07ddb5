#pragma once
#include "core/Engine.h"

namespace game {

/// Everything about consents is found in the log under one name.
struct ConsentLog {
  template <class... A>
  static void Info(fmt::format_string<A...> text, A&&... values) {
    log::Info("{}{}", kPrefix, fmt::format(text, std::forward<A>(values)...));
  }
  template <class... A>
  static void Warning(fmt::format_string<A...> text, A&&... values) {
    log::Warning("{}{}", kPrefix, fmt::format(text, std::forward<A>(values)...));
  }
  template <class... A>
  static void Error(fmt::format_string<A...> text, A&&... values) {
    log::Error("{}{}", kPrefix, fmt::format(text, std::forward<A>(values)...));
  }

 private:
  static constexpr const char* kPrefix = "[Velor User Consent Manager] ";
};

}  // namespace game
