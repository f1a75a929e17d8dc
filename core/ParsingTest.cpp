/*
 * Checks each reader of Parsing against tables of text and expected result, where {} stands for an
 * empty optional. The tables mix ordinary input with the edges: the largest values, leftover
 * characters, missing brackets and empty text. The text is streamed into the table checks, so a
 * failing row names itself.
 */
#include <gtest/gtest.h>

#include "core/Parsing.h"

namespace core {
namespace {

// Goes through int32_t for the most part, which also exercises the int64_t reader and its detour
// over double.
TEST(Parsing, TakesNumbersAsPeopleWriteThem) {
  // "1e3" and "12.0" aren't plain integers and are accepted only because their double is whole.
  // "12.5" fails that test, "1e99" is whole but beyond 2^63, and "3000000000" fits int64_t but not
  // int32_t.
  const std::pair<const char*, std::optional<int32_t>> cases[] = {{" (1,000) ", -1000},
                                                                  {"1e3", 1000},
                                                                  {"5-", -5},
                                                                  {" -7 ", -7},
                                                                  {"2147483647", INT32_MAX},
                                                                  {"12.0", 12},
                                                                  {"12.5", {}},
                                                                  {"3000000000", {}},
                                                                  {"", {}},
                                                                  {"(-5)", {}},
                                                                  {"x", {}},
                                                                  {"1e99", {}},
                                                                  {"Infinity", {}}};
  for (const auto& [text, number] : cases) EXPECT_EQ(Parsing::TryParse<int32_t>(text), number) << text;
  // This is 2^53; the commas must not end the number early.
  EXPECT_EQ(Parsing::TryParse<int64_t>("9,007,199,254,740,992"), 9007199254740992);
  // Passes only while the integer is tried before the double, which can't hold this value exactly.
  EXPECT_EQ(Parsing::TryParse<int64_t>("9223372036854775807"), INT64_MAX);
  EXPECT_EQ(Parsing::TryParse<float>("(1,000.5)"), -1000.5f);
}

// The digits are taken as a bit pattern, so the highest bit may make the result negative.
TEST(Parsing, HexadecimalDigitsMayFillTheWholeNumber) {
  // The limit for int32_t is eight characters after trimming, so a ninth is refused even if it is
  // a leading zero. Neither a prefix nor a minus is accepted.
  const std::pair<const char*, std::optional<int32_t>> cases[] = {
      {" fF ", 255}, {"FFFFFFFF", -1}, {"0FFFFFFFF", {}}, {"0xFF", {}}, {"-1", {}}, {"", {}}};
  for (const auto& [text, number] : cases) EXPECT_EQ(Parsing::TryParseHex<int32_t>(text), number) << text;
  // Sixteen digits set all 64 bits, which is -1.
  EXPECT_EQ(Parsing::TryParseHex<int64_t>("FFFFFFFFFFFFFFFF"), -1);
  EXPECT_EQ(Parsing::TryParseHexByte('f', '0'), 0xF0);
  // One good digit isn't enough.
  EXPECT_FALSE(Parsing::TryParseHexByte('f', 'g'));
}

TEST(Parsing, FindsTheIndexInAName) {
  struct Case {
    const char* text;
    int next;
    int last;
  };
  // In "Items[12" the forward search finds no "]", while the backward one takes the "2" for the
  // closing bracket and reads 1. In "a[1].b" the backward one is left with "1].", which is no
  // number.
  for (const auto& [text, next, last] : {Case{"Items[12]", 12, 12},
                                         {"a[1]b[ 2 ]", 1, 2},
                                         {"Items[12", -1, 1},
                                         {"a[1].b", 1, -1},
                                         {"[]", -1, -1},
                                         {"[-1]", -1, -1},
                                         {"[", -1, -1},
                                         {"", -1, -1}}) {
    // -1 can stand for none, as negative indexes are never returned.
    const auto indexOf = [](const auto& found) { return found ? found->index : -1; };
    EXPECT_EQ(indexOf(Parsing::TryParseNextIndex(text)), next) << text;
    EXPECT_EQ(indexOf(Parsing::TryParseLastIndex(text)), last) << text;
  }
  // The position is counted from the start of the whole text.
  EXPECT_EQ(Parsing::TryParseLastIndex("a[1]b[2]")->bracket, 5u);
}

TEST(Parsing, FindsTheOffsetOfATimeZone) {
  // The fractions are halves and quarters, which a float holds exactly, so comparing with EQ
  // works. "+05:75" keeps its hours and drops the minutes, but "24:00" has no valid hour and gives
  // none at all.
  const std::pair<const char*, std::optional<float>> cases[] = {
      {"UTC-05:30", -5.5f}, {"GMT+0800", 8.f}, {"+5", 5.f}, {"+05:75", 5.f}, {"(UTC+05:45) K", 5.75f},
      {"24:00", {}},        {"-x5", {}},       {"UTC", {}}, {"", {}}};
  for (const auto& [text, hours] : cases) EXPECT_EQ(Parsing::TryParseTimezoneOffset(text), hours) << text;
}

TEST(Parsing, ReadsColoursAsFarAsTheyGo) {
  // "#F80" doubles each digit, so 8 becomes 0x88, or 136; "FF8" has no mark and is read in pairs,
  // leaving a lone 8 that is dropped. "#GG" is long enough to count as a colour and stays black,
  // whereas "#" and "0xF" are too short.
  const std::pair<const char*, std::optional<Color32>> cases[] = {{"#FF8000", {{255, 128, 0, 255}}},
                                                                  {"#F80", {{255, 136, 0, 255}}},
                                                                  {"#F808", {{255, 136, 0, 136}}},
                                                                  {"0xff800040", {{255, 128, 0, 64}}},
                                                                  {"FF8", {{255, 0, 0, 255}}},
                                                                  {"#GG", {{0, 0, 0, 255}}},
                                                                  {"#", {}},
                                                                  {"0xF", {}},
                                                                  {"", {}}};
  for (const auto& [text, color] : cases) EXPECT_EQ(Parsing::TryParseColor32(text), color) << text;
}

TEST(Parsing, FindsALine) {
  const auto isLong = [](std::string_view line) { return line.size() > 1; };
  // Only "\n" divides lines, so the "\r" stays and counts towards the length.
  EXPECT_EQ(Parsing::FindLine("a\nbc\r\ndef", isLong), "bc\r");
  EXPECT_FALSE(Parsing::FindLine("a\nb", isLong));
  // Empty text has no lines, even for a predicate that takes everything.
  EXPECT_FALSE(Parsing::FindLine("", [](std::string_view) { return true; }));
}

}  // namespace
}  // namespace core
