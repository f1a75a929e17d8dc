/*
 * Pins down how numbers are written and read. Writing is checked against a table for each kind of
 * format, and the exact form also against the C library on many random numbers. Reading is checked
 * for accepted texts, for malformed ones and for values just beyond a type's range, with the two
 * kinds of failure kept apart by their exceptions.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <random>

#include "engine/base/Errors.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

TEST(Number, IsWrittenAsItsFormatSays) {
  // The rows favour the edges: where the exponent form begins, halves, carries through nines,
  // signs that rounding removes, and the lowest int64_t.
  const std::pair<std::string, std::string> cases[] = {
      {ToText(0.1f), "0.1"},
      {ToText(1234567.9f), "1234568"},
      {ToText(12345678.f), "1.234568E+07"},
      {ToText(0.1 + 0.2), "0.3"},
      {ToText(1e15), "1E+15"},
      {ToText(123456789012345.0), "123456789012345"},
      {ToText(-0.00001), "-1E-05"},
      {ToText(-0.0), "0"},
      {ToText(std::nan("")), "NaN"},
      {ToText(-INFINITY), "-Infinity"},
      {ToText(0.1f, "R"), "0.1"},
      {ToText(28.499998f, "R"), "28.499998"},
      {ToText(2.675, "F2"), "2.68"},
      {ToText(-2.5, "F0"), "-3"},
      {ToText(-0.004, "F2"), "0.00"},
      {ToText(9.995, "F2"), "10.00"},
      {ToText(0.05, "F1"), "0.1"},
      {ToText(7, "F1"), "7.0"},
      {ToText(1234567.5, "N0"), "1,234,568"},
      {ToText(-999, "N0"), "-999"},
      {ToText(INT64_MIN, "N2"), "-9,223,372,036,854,775,808.00"},
      {ToText(0.125, "P1"), "12.5 %"},
      {ToText(0.0, "P0"), "0 %"},
      {ToText(7, "D2"), "07"},
      {ToText(-7, "d4"), "-0007"},
      {ToText(48879, "X8"), "0000BEEF"},
      {ToText(-1, "x"), "ffffffff"},
      {ToText(int8_t{-1}, "X4"), "00FF"},
      {ToText(12.5f, "0.##"), "12.5"},
      {ToText(12.0f, "0.##"), "12"},
      {ToText(0.005, "0.##"), "0.01"},
      {ToText(0.004, "0.##"), "0"},
      {ToText(1.5, "0.00"), "1.50"},
      {ToText(4.88, "0.# "), "4.9 "},
      {ToText(7, "00"), "07"},
      {ToText(123, "00"), "123"},
      {ToText(0, "#"), ""},
      {ToText(1234567.891, "#,##0.0#"), "1,234,567.89"},
      {ToText(0.25, "0%"), "25%"},
      {ToText(-1230, "00:00"), "-12:30"},
  };
  for (const auto& [written, expected] : cases) EXPECT_EQ(written, expected);
  // D is for integers only, so a double has to refuse it.
  EXPECT_THROW(ToText(1.5, "D2"), FormatError);
  EXPECT_THROW(ToText(1, "F100"), FormatError);
}

// Peers compare these texts, so they are exactly those.
TEST(Number, TheExactFormReadsBackAsTheSameNumber) {
  const std::pair<double, std::string_view> cases[] = {
      {5, "5"},
      {0.5, "0.5"},
      {0.0001, "0.0001"},
      {1e-5, "1E-05"},
      {1e15, "1E+15"},
      {0.1, "0.1"},
      {0.1f, "0.10000000149011612"},
      {0.1 + 0.2, "0.30000000000000004"},
      {1234567890123456, "1234567890123456"},
      {-1.7976931348623157e308, "-1.7976931348623157E+308"},
  };
  for (const auto& [number, expected] : cases) EXPECT_EQ(ToText(number, "R"), expected);

  // The reference: 15 digits if they read back as the same number, otherwise 17, the same rule as
  // in AppendExactNumber.
  const auto print = [](double number) {
    std::array<char, 64> text;
    std::snprintf(text.data(), text.size(), "%.15G", number);
    if (std::strtod(text.data(), nullptr) != number) std::snprintf(text.data(), text.size(), "%.17G", number);
    return std::string(text.data());
  };
  // The fixed seed gives the same numbers in every run, so a failure can be repeated.
  std::mt19937_64 random(1);
  for (int i = 0; i < 20'000; ++i) {
    const auto any = std::bit_cast<double>(random());
    // Shifting by 0 to 59 bits spreads the magnitudes from a few thousandths up to about 9.2e15,
    // with at most three decimals before rounding to a double.
    const auto usual = static_cast<double>(static_cast<int64_t>(random()) >> random() % 60) / 1000;
    const auto narrow = std::bit_cast<float>(static_cast<uint32_t>(random()));
    ASSERT_EQ(ToText(usual, "R"), print(usual));
    // Random bits also form NaN, which equals nothing, not even itself. For `any`, zeros,
    // infinities and subnormal numbers are left out as well.
    if (!std::isnormal(any) || std::isnan(narrow)) continue;
    ASSERT_EQ(ToText(any, "R"), print(any));
    ASSERT_EQ(ToNumber<float>(ToText(narrow, "R")), narrow);
  }
}

TEST(Number, IsReadStrictly) {
  EXPECT_EQ(ToNumber<int>("\t+12 "), 12);
  EXPECT_EQ(ToNumber<int8_t>("-128"), -128);
  EXPECT_EQ(ToNumber<int64_t>("-9223372036854775808"), INT64_MIN);
  EXPECT_EQ(ToNumber<uint64_t>("18446744073709551615"), UINT64_MAX);
  EXPECT_EQ(ToNumber<float>("1.5"), 1.5f);
  // The comma is no decimal sign but is dropped as a separator, wherever it stands among the
  // digits before the point.
  EXPECT_EQ(ToNumber<float>("1,5"), 15);
  EXPECT_EQ(ToNumber<double>("-1,234.5e-1"), -123.45);
  // Too small is no failure: it becomes 0, unlike the too great values below.
  EXPECT_EQ(ToNumber<double>("1e-999"), 0);
  EXPECT_EQ(ToNumber<double>("-Infinity"), -INFINITY);

  // Whole numbers take neither a point nor commas, not even "1.0" or "1,000".
  for (const auto text : {"", "-", "1.0", "1,000", "0x1", "1 2", "--1", "+-1"}) {
    EXPECT_THROW(ToNumber<int>(text), FormatError) << text;
  }
  // Each breaks another rule, such as a comma in front of the first digit, behind the point or in
  // the exponent, or an exponent without digits.
  for (const auto text : {"", ".", ",5", "1.2.3", "1e", "inf", "0x1p3", "1.5,0", "1e1,0"}) {
    EXPECT_THROW(ToNumber<double>(text), FormatError) << text;
  }
  // 128 is one more than an int8_t holds; -128 above is still accepted.
  EXPECT_THROW(ToNumber<int8_t>("128"), OverflowError);
  EXPECT_THROW(ToNumber<uint8_t>("-1"), OverflowError);
  EXPECT_THROW(ToNumber<int64_t>("99999999999999999999999999999"), OverflowError);
  EXPECT_THROW(ToNumber<float>("1e39"), OverflowError);
  EXPECT_THROW(ToNumber<double>("1e309"), OverflowError);
}

}  // namespace
}  // namespace engine
