/*
 * Holds the reader and the writer of JSON to what their header promises. Tables pair texts with
 * the values or faults expected of the strict and the lenient grammar; further tests cover the
 * place named in a failure, containers made by the caller, the exact form of written text and the
 * limit on levels. Where a text is read differently by the two grammars, both tables show it, so a
 * change in one reader should be checked against both.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/Errors.h"
#include "engine/base/Json.h"

namespace engine {
namespace {

using List = Value::List;
using Map = Value::Map;

TEST(Json, ReadsTheStandardGrammar) {
  // An integer too great for 64 bits becomes a double, 1e-999 sinks to 0.0, and half of a
  // surrogate pair without its other half becomes U+FFFD.
  const std::pair<std::string_view, Value> cases[] = {
      {" null ", nullptr},
      {"true", true},
      {"-0", 0},
      {"12", 12},
      {"12.0", 12.0},
      {"1e3", 1000.0},
      {"-1.5E-2", -0.015},
      {"9223372036854775807", INT64_MAX},
      {"18446744073709551615", UINT64_MAX},
      {"100000000000000000000", 1e20},
      {"1e-999", 0.0},
      {R"("a\"\\\/\b\f\n\r\t")", "a\"\\/\b\f\n\r\t"},
      {R"("\u00e9 \ud83c\udf4e \uD83Cx \udf4e")", "\u00e9 \U0001F34E \uFFFDx \uFFFD"},
      {"\"\u00e9\x7f\xff\"", "\u00e9\x7f\uFFFD"},
      {"[]", List{}},
      {"\t[ 1 ,\r\n[ ] , \"a\" ]\n", List{1, List{}, "a"}},
      {"{ }", Map{}},
      {R"({"a":{"b":[1,2]},"a":3,"":null})", Map{{"a", 3}, {"", nullptr}}},
  };
  for (const auto& [text, expected] : cases) {
    const auto value = ReadJson(text);
    // Stops the test here, because the lines below look into the value.
    ASSERT_TRUE(value) << text << ": " << value.Reason();
    EXPECT_EQ(*value, expected) << text;
    // The kind is compared as well, so that "12.0" must come back as a double and "12" must not.
    EXPECT_EQ(value->GetKind() == Kind::Double, expected.GetKind() == Kind::Double) << text;
  }
}

TEST(Json, RefusesEverythingElseAndSaysWhere) {
  // Among them are forms that common number parsers let through, such as "+1", "0x1", ".5" and
  // "NaN".
  for (const std::string_view text :
       {"",          " ",           "{",           "[1",     "[1 2]", "[1,]", "[,1]",
        "{\"a\"}",   "{\"a\":}",    "{\"a\":1,}",  "{a:1}",  "{1:1}", "1 2",  "nul",
        "True",      "NaN",         "+1",          "01",     "1.",    ".5",   "-",
        "1e",        "1e+",         "0x1",         "1e999",  "\"",    "\"\\", "\"\\x\"",
        "\"\\u12\"", "\"\\u12G4\"", "\"\\u+123\"", "\"\n\"", "'a'",   "]",    "// a\n1"}) {
    EXPECT_FALSE(ReadJson(text)) << text;
  }
  JsonFault fault;
  const auto value = ReadJson("{\n  \"\u00e9\": [1, 2\n}", {.fault = &fault});
  EXPECT_EQ(value.Reason(), "line 3, column 1: a comma or a closing bracket belongs here");
  EXPECT_EQ(fault.position, 16u);
  // The "x" stands behind seven bytes but six characters, hence column 7.
  EXPECT_EQ(ReadJson("[\"\u00e9\", x]").Reason(), "line 1, column 7: a value belongs here");
}

TEST(Json, TheLenientGrammarGoesOnWhereverItCan) {
  // "-Infinity" begins like a number and so gives 0, while "NaN" is an unknown word and gives
  // none. In the text with "\x" the unknown escape vanishes, the bare line break stays, and the
  // closing quote may be missing.
  const std::pair<std::string_view, Value> cases[] = {
      {"", nullptr},
      {" ", nullptr},
      {"1 2", 1},
      {"[1 2,,3,]", List{1, 2, 3}},
      {"{\"a\":1 \"b\":2,,\"a\":3,}", Map{{"a", 3}, {"b", 2}}},
      {"\u3000[\u00a01\u2028]", List{1}},
      {"[12345678901234567890123456789, 12x, -]", List{0, 0, 0}},
      {"[1E+15, 1.5e3, 1.2.3]", List{1e15, 1500.0, 0.0}},
      {"[trues]", nullptr},
      {"NaN", nullptr},
      {"-Infinity", 0},
      {"// note\n1", nullptr},
      {"{\"a\":oops,\"b\":1}", Map{{"a", nullptr}, {"b", 1}}},
      {"{a:1}", nullptr},
      {"[{\"a\" 1},5]", List{nullptr, 1, nullptr, 5}},  // read on inside the map that failed
      {"\"a\\x\\/\nb", "a/\nb"},
      {"\"a\\", "a"},
  };
  for (const auto& [text, expected] : cases) {
    const auto value = ReadJson(text, {.isLenient = true});
    ASSERT_TRUE(value) << text << ": " << value.Reason();
    EXPECT_EQ(*value, expected) << text;
  }
  using Reason = JsonFault::Reason;
  // What even the lenient grammar refuses.
  const std::pair<std::string_view, Reason> faults[] = {
      {"{\"a\":1", Reason::EndOfText},    {"[1", Reason::EndOfText}, {"\"\\u12", Reason::EndOfText},
      {"\"\\u12G4\"", Reason::BadEscape}, {"[:", Reason::Malformed},
  };
  for (const auto& [text, reason] : faults) {
    JsonFault fault;
    EXPECT_FALSE(ReadJson(text, {.isLenient = true, .fault = &fault})) << text;
    EXPECT_EQ(fault.reason, reason) << text;
  }
}

TEST(Json, TakesContainersFromWhoeverHandsThemOut) {
  int maps = 0, lists = 0;
  const JsonReading how{.makeMap =
                            [&] {
                              return ++maps, Map{{"type", "used"}};
                            },
                        .makeList = [&] { return ++lists, List(); }};
  // "{}" names no members, so what the maker put into the map must still be there.
  EXPECT_EQ(*ReadJson("[{},[{}]]", how), (List{Map{{"type", "used"}}, List{Map{{"type", "used"}}}}));
  EXPECT_EQ(maps, 2);
  EXPECT_EQ(lists, 2);
}

TEST(Json, WritesCompactOrLineByLine) {
  const Value value = Map{{"a", 1}, {"b", List{}}, {"c", List{true, nullptr}}};
  EXPECT_EQ(WriteJson(value), R"({"a":1,"b":[],"c":[true,null]})");
  // An empty list, too, is broken into lines, with an empty one between its brackets.
  EXPECT_EQ(WriteJson(value, 2),
            "{\n  \"a\": 1,\n  \"b\": [\n\n  ],\n  \"c\": [\n    true,\n    null\n  ]\n}");
  // 0.1f must not show the further digits it would get as a double; NAN and INFINITY have no form
  // in JSON and become null.
  EXPECT_EQ(
      WriteJson(List{1234.0, 0.1, 0.1f, -5, 1e-5, 1e20, NAN, -INFINITY, INT64_MIN, UINT64_MAX, DateTime(7),
                     u'\u00e9'}),
      "[1234,0.1,0.1,-5,1E-05,1E+20,null,null,-9223372036854775808,18446744073709551615,7,\"\\u00e9\"]");
  // The slash stays bare, but 0x7F is escaped although it is ASCII. U+1F34E less 0x10000 is
  // 0xF34E, whose upper bits 0x3C and lower ten 0x34E give d83c and df4e.
  EXPECT_EQ(WriteJson("/\"\\\b\f\n\r\t\x01\x7f\u00e9\U0001F34E\xFF"),
            R"("/\"\\\b\f\n\r\t\u0001\u007f\u00e9\ud83c\udf4e\ufffd")");
}

TEST(Json, RefusesToGoTooDeep) {
  const auto nested = [](int levels) { return std::string(levels, '[') + std::string(levels, ']'); };
  Value value = *ReadJson(nested(kMostJsonLevels));
  EXPECT_EQ(WriteJson(value), nested(kMostJsonLevels));
  EXPECT_FALSE(ReadJson(nested(kMostJsonLevels + 1)));
  // A million levels would exhaust the stack if the reader didn't stop at the 257th.
  EXPECT_FALSE(ReadJson(std::string(1'000'000, '['), {.isLenient = true}));
  // One level more than the reader would give, so that the writer's own limit is met.
  value = List{value};
  EXPECT_THROW(WriteJson(value), OverflowError);
}

}  // namespace
}  // namespace engine
