#include <gtest/gtest.h>

#include "accounts/consent/window/UnicodeToKruti.h"

namespace {

TEST(Kruti, DrawsHindiWithLatinLetters) {
  const std::pair<const char*, const char*> words[] = {
      {"किताब", "fdrkc"},   // the short i stands in front
      {"धर्म", "/keZ"},      // the r stands above the end
      {"स्थिति", "fLFkfr"},  // in front of the whole group
      {"र्धर्म", "j~/kj~e"},  // nothing moves after an r at the start
      {"क़िला", "fdyk"},    {"फ़", "Q"}, {"१२", "ƒ„"}, {"'''", "^*^"}, {"क्षत्रज्ञश्र", "{k=KJ"},
  };
  for (const auto& [hindi, letters] : words) EXPECT_EQ(game::UnicodeToKruti::Convert(hindi), letters) << hindi;
}

}  // namespace
