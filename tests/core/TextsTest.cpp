/*
 * Pins down the exact texts and rounding of numbers, big numbers, names, dates and time spans.
 * Most tests walk a table of inputs and expected results, and the values that are stored as text
 * are also read back and compared. Where a text cannot be read, the parsers return false, while
 * the reader of big numbers throws. The date tests set a local time zone first, because offsets
 * and local hours depend on it.
 */
#include "core/time/DateTime.h"
#include "core/utils/MathUtils.h"
#include "core/utils/StringUtils.h"
#include "tests/Fixture.h"

using namespace game;

namespace {

TEST(NumberTextTest, GeneralTextsHaveAsManyDigitsAsTheyNeed) {
  // A double gets as many digits as it needs to be told from its neighbours, up to 17. Plain
  // notation holds from 0.0001 up to 1e14; 0.00001 and 1e15 are written with an exponent. Negative
  // zero loses its sign.
  const std::pair<double, const char*> doubles[] = {
      {0, "0"},
      {-0.0, "0"},
      {0.1, "0.1"},
      {-5.5, "-5.5"},
      {1500, "1500"},
      {0.0001, "0.0001"},
      {0.00001, "1E-05"},
      {1e14, "100000000000000"},
      {1e15, "1E+15"},
      {-1.25e20, "-1.25E+20"},
      {1 / 3.0, "0.3333333333333333"},
      {123456789012345678, "1.2345678901234568E+17"},
      {INFINITY, "Infinity"},
  };
  for (const auto& [value, text] : doubles) EXPECT_EQ(ToText(value), text);
  // For floats a round 1e7 already gets an exponent, while the larger 16777216 stays plain because
  // all its eight digits count.
  const std::pair<float, const char*> floats[] = {
      {0.1f, "0.1"}, {16777216, "16777216"}, {1e7f, "1E+07"}, {1e6f, "1000000"}, {-0.5f, "-0.5"}};
  for (const auto& [value, text] : floats) EXPECT_EQ(ToText(value), text);
}

TEST(NumberTextTest, FollowsItsPattern) {
  // Halves go away from zero: 2.5 gives 3, -2.5 gives -3 and 0.125 gives 0.13. A result of zero
  // has no minus, as for -0.4. In a pattern, "0" forces a digit and "#" drops it if it is not
  // needed, so "00" turns 7 into 07 and "#,##0.##" writes one decimal for 1234.5.
  const std::tuple<double, const char*, const char*> cases[] = {
      {2.5, "F0", "3"},
      {-2.5, "F0", "-3"},
      {0.125, "F2", "0.13"},
      {1.5, "F2", "1.50"},
      {-0.4, "F0", "0"},
      {1234567.891, "N0", "1,234,568"},
      {999, "N0", "999"},
      {1234.5, "N2", "1,234.50"},
      {7, "00", "07"},
      {107, "00", "107"},
      {4.999, "0.00", "5.00"},
      {0.05, "0.00", "0.05"},
      {1234.5, "#,##0.##", "1,234.5"},
      {1e21, "F0", "1000000000000000000000"},
      {1.5, "", "1.5"},
  };
  for (const auto& [value, pattern, text] : cases) EXPECT_EQ(FormatNumber(value, pattern), text) << value << pattern;
}

TEST(NumberTextTest, DecimalsKeepWhatWasWritten) {
  // The last of these has 18 significant digits, more than a double can keep, so the text survives
  // only because no double lies in between.
  for (const char* text : {"4.99", "0", "-0.01", "1000000", "12345678901234567.8", "0.234719718605234578"}) {
    Decimal value;
    EXPECT_TRUE(Decimal::Parse(text, value));
    EXPECT_EQ(value.ToText(), text);
  }
  // Exponents, grouping commas and a number of 20 digits are refused instead of being rounded.
  Decimal value;
  for (const char* text : {"", "-", ".", "1.2.3", "1e5", "1,5", "12345678901234567890"})
    EXPECT_FALSE(Decimal::Parse(text, value)) << text;
  // The arguments are the digits and a power of ten: -1239 and -3 make -1.239. Floored goes
  // towards minus infinity, hence -1.24 and not -1.23.
  EXPECT_EQ(Decimal(-1239, -3).Floored(2).ToText(), "-1.24");
  EXPECT_EQ(Decimal(1235, -3).Rounded(2).ToText(), "1.24");
  EXPECT_EQ(Decimal(499, -2).ToDouble(), 4.99);
}

TEST(BigNumberTest, IsShortAndNeverTooLarge) {
  // With a suffix the amount counts significant digits, and the rest is cut off and not rounded,
  // so 999999 is 999K and never 1000K. The cut goes down, which makes -1234 read -1.24K. Without a
  // suffix the amount counts decimals, unless a whole number is asked for. From 1e15 on the suffix
  // is a pair of letters, one step for each factor of 1000: 1e93 is step (93 - 15) / 3 = 26, which
  // is "ba" after the 26 pairs from "aa" to "az".
  const std::tuple<double, int, bool, const char*> cases[] = {
      {999.9, 3, true, "999"},       {1000, 3, true, "1K"},      {1234, 3, true, "1.23K"},   {1500, 3, true, "1.5K"},
      {12345, 3, true, "12.3K"},     {999999, 3, true, "999K"},  {1000000, 3, true, "1M"},   {2.5e15, 3, true, "2.5aa"},
      {12.3456, 3, false, "12.345"}, {12.3456, 3, true, "12"},   {0, 3, true, "0"},          {-5.5, 3, false, "-5.5"},
      {123456, 1, true, "123.456K"}, {1234, -1, true, "1.23K"},  {-1234, 3, true, "-1.24K"}, {1e12, 3, true, "1T"},
      {1e15, 3, true, "1aa"},        {1e18, 3, true, "1ab"},     {1e27, 3, true, "1ae"},     {1e93, 3, true, "1ba"},
      {1e300, 3, true, "1dr"},       {1.5e30, 3, true, "1.5af"},
  };
  for (const auto& [value, amount, isInt, text] : cases)
    EXPECT_EQ(StringUtils::BigNumberToString(value, amount, isInt), text) << value;
}

TEST(BigNumberTest, ReadsItsTextsBack) {
  // The case of a suffix does not matter. An unknown suffix, or one behind a blank, is ignored:
  // "7x" is 7 and "1.5 K" is 1.5.
  const std::pair<const char*, double> cases[] = {{"1.5k", 1500}, {"2aa", 2e15},  {"2AB", 2e18}, {"1,500", 1500},
                                                  {"7x", 7},      {"1.5 K", 1.5}, {"-3M", -3e6}};
  for (const auto& [text, value] : cases) EXPECT_DOUBLE_EQ(StringUtils::BigStringToNumber(text), value) << text;
  for (const char* text : {"", "1,5k", "1.2.3", "K", "1-2"})
    EXPECT_THROW(StringUtils::BigStringToNumber(text), std::invalid_argument) << text;
}

TEST(StringUtilsTest, SplitsNamesIntoWords) {
  // In a run of capitals the last one before a small letter begins a new word: "UIScreen" splits
  // before "Sc", and by the same rule "IDs" becomes "i_ds". Digits begin no word, and an
  // underscore that is there is not doubled.
  const std::pair<const char*, const char*> cases[] = {{"SaveDataProxy", "save_data_proxy"},
                                                       {"UIScreen", "ui_screen"},
                                                       {"LoadingUI", "loading_ui"},
                                                       {"Level2Config", "level2_config"},
                                                       {"my asset", "my_asset"},
                                                       {"_Name", "_name"},
                                                       {"ABC", "abc"},
                                                       {"IDs", "i_ds"},
                                                       {"", ""}};
  for (const auto& [name, words] : cases) EXPECT_EQ(StringUtils::ToSnakeCase(name), words);
  // Upper case can be longer than its source: "ß" becomes "SS".
  EXPECT_EQ(StringUtils::ToCase("größe", StringCaseType::Upper), "GRÖSSE");
  // The stroke follows each character and not each byte; "ö" takes two bytes in UTF-8.
  EXPECT_EQ(StringUtils::StrikeThrough("aö"), "a\u0336ö\u0336");
  // Doubled braces become single ones. A placeholder without an argument and a lone brace stay as
  // they are.
  EXPECT_EQ(FormatText("{0}/{1} {{x}} {2} {", 1, true), "1/True {x} {2} {");
}

TEST(MathUtilsTest, RoundsByItsModes) {
  using enum ValueRoundType;
  // Round sends halves to the even neighbour: 2.5 gives 2 and 3.5 gives 4, unlike the number
  // formats. None leaves the value alone, and its whole number is cut towards zero. Whole numbers
  // beyond the range of int stop at its ends.
  const std::tuple<double, ValueRoundType, double, int> cases[] = {
      {2.5, Round, 2, 2},           {3.5, Round, 4, 4},
      {-2.5, Round, -2, -2},        {2.4999, Round, 2, 2},
      {2.7, None, 2.7, 2},          {-2.7, None, -2.7, -2},
      {2.1, RoundUp, 3, 3},         {-2.1, RoundDown, -3, -3},
      {3e9, Round, 3e9, INT32_MAX}, {-3e9, RoundUp, -3e9, INT32_MIN}};
  for (const auto& [value, mode, rounded, whole] : cases) {
    EXPECT_EQ(MathUtils::Round(value, mode), rounded);
    EXPECT_EQ(MathUtils::RoundToInt(value, mode), whole);
  }
  // The float overload rounds here, where the double one above cuts 2.7 to 2.
  EXPECT_EQ(MathUtils::RoundToInt(2.7f, None), 3);
  EXPECT_EQ(MathUtils::Floor(1.239, 2), 1.23);
  // A negative count of digits leaves the value unchanged in Floor, but makes Ceil go up to the
  // next ten.
  EXPECT_EQ(MathUtils::Floor(1.239, -1), 1.239);
  EXPECT_EQ(MathUtils::Ceil(12.3, -1), 20);
  // -17 goes to -15 and 17 to 20, upwards both times. A step of 0 gives 0 instead of a division by
  // zero.
  EXPECT_EQ(MathUtils::RoundToNearestDigit(-17, 5), -15);
  EXPECT_EQ(MathUtils::RoundToNearestDigit(17.f, 5), 20);
  EXPECT_EQ(MathUtils::RoundToNearestDigit(17, 0), 0);
  EXPECT_EQ(MathUtils::Sing(-0.0011f), -1);
  EXPECT_EQ(MathUtils::CompareFloat(1, 1.0009f), 0);
  EXPECT_EQ(InStringRoundInfo::Down().Round(3.97), "3");
}

// ---- Dates

class DateTest : public EngineTest {
 protected:
  // The zone is static state and outlasts the fixture, so the destructor sets it again. Toronto is
  // five hours behind UTC in winter and four in summer.
  DateTest() { DateTime::SetLocalZone("America/Toronto"); }
  ~DateTest() override { DateTime::SetLocalZone(""); }
};

TEST_F(DateTest, StoredTextsComeBackAsTheSameMoment) {
  // A tick is 100 nanoseconds, so these ticks are 0.4169731 seconds.
  const DateTime local = DateTime(2025, 3, 1, 18, 22, 5, DateTime::Kind::Local) + TimeSpan::FromTicks(4169731);
  // The ending tells the kind: an offset for local, "Z" for UTC and nothing for unspecified. Zeros
  // at the end of the fraction are dropped, as in ".5".
  const std::pair<DateTime, const char*> cases[] = {
      {{}, "0001-01-01T00:00:00"},
      {local, "2025-03-01T18:22:05.4169731-05:00"},
      {DateTime(2025, 7, 1, 0, 0, 0, DateTime::Kind::Local), "2025-07-01T00:00:00-04:00"},
      {DateTime(2024, 2, 29, 23, 59, 59, DateTime::Kind::Utc) + TimeSpan(0, 0, 0, 0, 500), "2024-02-29T23:59:59.5Z"},
      {DateTime::Maximum(), "9999-12-31T23:59:59.9999999"},
  };
  for (const auto& [date, text] : cases) {
    EXPECT_EQ(date.ToText(), text);
    DateTime read;
    ASSERT_TRUE(DateTime::Parse(text, read)) << text;
    EXPECT_EQ(read.Ticks(), date.Ticks()) << text;
    EXPECT_EQ(read.GetKind(), date.GetKind()) << text;
  }
  DateTime elsewhere;
  // 01:00 at +09:00 is 16:00 UTC of the day before, which is 11:00 at -05:00.
  ASSERT_TRUE(DateTime::Parse("2025-03-02T01:00:00+09:00", elsewhere));
  EXPECT_EQ(elsewhere.ToText(), "2025-03-01T11:00:00-05:00");
  for (const char* text : {"", "2025-02-29T00:00:00", "2025-03-01", "2025-03-01T25:00:00", "2025-03-01T00:00:00+1",
                           "2025-03-01T00:00:00x", "0000-01-01T00:00:00", "2025-3-01T00:00:00"})
    EXPECT_FALSE(DateTime::Parse(text, elsewhere)) << text;
}

TEST_F(DateTest, CountsByTheCalendar) {
  const DateTime date(2026, 6, 15, 14, 3, 27);
  EXPECT_EQ(date.ToString(), "06/15/2026 14:03:27");
  EXPECT_EQ(date.Format("MMMM yyyy"), "June 2026");
  EXPECT_EQ(date.DayOfWeek(), DayOfWeek::Monday);
  EXPECT_EQ(date.Date(), DateTime(2026, 6, 15));
  // A day that the target month does not have becomes its last day.
  EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
  EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(-2), DateTime(2023, 11, 30));
  EXPECT_EQ((DateTime(2024, 3, 1) - DateTime(2024, 2, 1)).TotalDays(), 29);
  EXPECT_EQ(DateTime() - TimeSpan(1, 0, 0, 0), DateTime::Minimum()) << "no date lies before the first";
  EXPECT_EQ(DateTime::Maximum() + TimeSpan::Maximum(), DateTime::Maximum());
}

TEST_F(DateTest, TheLocalClockFollowsTheSeason) {
  // 2026-05-28 20:26:40 UTC
  EXPECT_EQ(DateTime::UtcNow().ToString(), "05/28/2026 20:26:40");
  EXPECT_EQ(DateTime::Now().ToString(), "05/28/2026 16:26:40");
  EXPECT_EQ(DateTime::Now().ToUtc(), DateTime::UtcNow());
  // Midnight UTC in January is 19:00 of the previous day, five hours back, while the clock in May
  // is only four hours back.
  EXPECT_EQ(DateTime(2026, 1, 1, 0, 0, 0, DateTime::Kind::Utc).ToLocal().Hour(), 19);
}

TEST(TimeSpanTest, TextsComeBackAsTheSameLength) {
  // Unlike in dates, a fraction is written with all seven digits, and days appear only if there
  // are any.
  const std::pair<TimeSpan, const char*> cases[] = {
      {{}, "00:00:00"},
      {TimeSpan::FromSeconds(0.5), "00:00:00.5000000"},
      {TimeSpan(1, 2, 3, 4, 500), "1.02:03:04.5000000"},
      {-TimeSpan(0, 0, 0, 5), "-00:00:05"},
      {TimeSpan(400, 0, 0, 0), "400.00:00:00"},
  };
  for (const auto& [span, text] : cases) {
    EXPECT_EQ(span.ToText(), text);
    TimeSpan read;
    ASSERT_TRUE(TimeSpan::Parse(text, read)) << text;
    EXPECT_EQ(read, span);
  }
  TimeSpan span;
  // Hours end at 23 and minutes at 59, even behind a count of days; longer spans have to be
  // written with days.
  for (const char* text :
       {"", "5", "00:60:00", "24:00:00", "1.24:00:00", "00:00", "00:00:00.", "00:00:00.12345678", "0:0:0x"})
    EXPECT_FALSE(TimeSpan::Parse(text, span)) << text;
  // A length beyond the range stops at the largest span instead of overflowing.
  EXPECT_EQ(TimeSpan::FromDays(1e30), TimeSpan::Maximum());
}

}  // namespace
