/*
 * Holds the text helpers to exact results, mostly at the edges of their rules. Each test takes one
 * group of helpers, and the longer ones run through tables of input and expected output. No test
 * shares state with another, so the order doesn't matter.
 */
#include <gtest/gtest.h>

#include "core/Strings.h"
#include "engine/base/Errors.h"

namespace core {
namespace {

TEST(Strings, NumbersReadBackAsTheSame) {
  // A float is written by its own precision; widened to double first, it would show the digits of
  // its rounding error. The double below needs 17 digits to read back.
  EXPECT_EQ(Strings::ToInvariant(0.1f), "0.1");
  EXPECT_EQ(Strings::ToInvariant(1 / 3.0), "0.33333333333333331");
  EXPECT_EQ(Strings::ToInvariant(true), "True");
}

TEST(Strings, ChangeTheirFormAndBack) {
  EXPECT_EQ(Strings::ToInvariantLower("ÄB\u0397"), "äb\u03b7");
  EXPECT_EQ(Strings::ToInvariantUpper("äb1"), "ÄB1");
  EXPECT_EQ(Strings::ToInvariantLower(true), "true");
  // A bool keeps its usual form instead of becoming "TRUE".
  EXPECT_EQ(Strings::ToInvariantUpper(true), "True");
  EXPECT_EQ(Strings::ToBytes("é"), (std::vector<uint8_t>{0xC3, 0xA9}));
  EXPECT_EQ(Strings::FromBytes(Strings::ToBytes("é")), "é");
  EXPECT_EQ(Strings::FromBase64(Strings::ToBase64("é")), "é");
  EXPECT_THROW(Strings::FromBase64("?"), engine::FormatError);
  // The empty text turns into a missing one and back.
  EXPECT_EQ(Strings::Coerce(Strings::NullCoerce("")), "");
}

TEST(Strings, BytesAreCountedForPeople) {
  EXPECT_EQ(Strings::FormatBytesKibi(4096), "4096 B");
  // 5000 / 1024 = 4.88, rounded to 4.9; one byte less would still be shown in "B".
  EXPECT_EQ(Strings::FormatBytesKibi(5000), "4.9 KiB");
  EXPECT_EQ(Strings::FormatBytesKibi(1'199'999), "1171.9 KiB");
  // 3,000,000,000 / 1024³ = 2.79, which "0" rounds to 3, and without a space in the format none is
  // written.
  EXPECT_EQ(Strings::FormatBytesKibi(3'000'000'000, "0"), "3GiB");
  EXPECT_EQ(Strings::FormatBytesSI(1'500'000), "1.5 MB");
}

TEST(Strings, ZonesAndLanguagesHaveTheirCodes) {
  EXPECT_EQ(Strings::MakeISOTimezone(-engine::TimeSpan::FromHours(5.5)), "-0530");
  EXPECT_EQ(Strings::MakeISOTimezone({}), "+0000");
  // 41 is the last place in the list; 42 and -1 lie outside it on either side.
  const std::pair<int, const char*> cases[] = {{0, "AF"},     {10, "EN"}, {31, "SH"},
                                               {41, "ZH-TW"}, {42, ""},   {-1, ""}};
  for (const auto& [language, code] : cases) EXPECT_EQ(Strings::MakeISO6391(language), code);
}

TEST(Strings, CompareWithoutWhatIsIgnored) {
  EXPECT_TRUE(Strings::AreEqualIgnoreWhitespace(" a b", "ab "));
  EXPECT_TRUE(Strings::AreEqualIgnoreWhitespace("", " \n"));
  // "ab" is the beginning of "abc" once the space is ignored, and the shorter one comes first.
  EXPECT_TRUE(Strings::CompareIgnoreWhitespace("ab", "a bc") < 0);
  // The first byte of "é" is 0xC3, above the 0x7A of "z" as long as bytes compare unsigned.
  EXPECT_TRUE(Strings::CompareIgnoreWhitespace("\u00e9", "z") > 0);
}

TEST(Strings, KnowTheirCharacters) {
  // Nothing in an empty text can break the rule.
  EXPECT_TRUE(Strings::ContainsOnly("", ""));
  EXPECT_FALSE(Strings::ContainsOnly("12a", Strings::DIGITS));
  EXPECT_EQ(Strings::CountDigits("a1b23"), 3);
  // The first two are Arabic-Indic digits of two bytes each, so this fails if bytes are counted
  // instead of code points.
  EXPECT_EQ(Strings::CountDigits("\u0661\u0662 \u00e9"), 2);
  // The runs are "12", "3.4.56" and "7" with 2, 4 and 1 digits.
  EXPECT_EQ(Strings::CountContiguousDigits("12 3.4.56 7"), 4);
}

TEST(Strings, NamesOfFieldsBecomeWords) {
  // Covers both kinds of prefix, capitals in a row, and names too short to lose anything.
  const std::pair<const char*, const char*> cases[] = {{"myValue2Go", "My Value2 Go"},
                                                       {"m_playerName", "Player Name"},
                                                       {"kMaxCount", "Max Count"},
                                                       {"max_count", "Max count"},
                                                       {"theURL", "The URL"},
                                                       {"m_", "m_"},
                                                       {"x", "x"},
                                                       {"", ""}};
  for (const auto& [name, words] : cases) EXPECT_EQ(Strings::ExpandCamelCase(name), words);
}

TEST(Strings, TagsCanBeTakenOff) {
  // Besides plain pairs, these are content over two lines, nested tags, and brackets that form no
  // pair and so stay.
  const std::pair<const char*, const char*> cases[] = {
      {"<color=\"orange\">[Tonsole]</color>", "[Tonsole]"},
      {"1 <b>2\n</b> 3 <i>4</i>", "1 2\n 3 4"},
      {"<b><i>both</i></b>", "<i>both</b>"},
      {"a < b", "a < b"},
      {"a</b> c", "a</b> c"},
      {"1 <b>open", "1 <b>open"},
  };
  for (const auto& [text, plain] : cases) EXPECT_EQ(Strings::RemoveHypertextTags(text), plain);
}

}  // namespace
}  // namespace core
