/*
 * Tests patterns by what they find and replace, from named groups and characters of several bytes
 * to error messages and the limit on hasty ones. The helper Compile unwraps the result for
 * patterns that must be good; the test of a bad one calls Pattern::Compile itself.
 */
#include <gtest/gtest.h>

#include "engine/base/Pattern.h"

namespace engine {
namespace {

Pattern Compile(std::string_view text, Pattern::Options options = {}) {
  auto pattern = Pattern::Compile(text, options);
  // After a failure here the next line throws, since the result holds no pattern.
  EXPECT_TRUE(pattern);
  return *pattern;
}

TEST(Pattern, FindsNamedGroups) {
  const Pattern pattern = Compile("timestamp=(?<time>\\d+)(,x)?;;;");
  const std::string body = "a=1;;;timestamp=1700000000;;;";
  const auto match = pattern.Find(body);
  ASSERT_TRUE(match);
  EXPECT_EQ(match->Start(), 6u);
  EXPECT_EQ(match->Group("time"), "1700000000");
  // The optional group took no part and "none" doesn't exist; both read as no value.
  EXPECT_FALSE(match->Group(2));
  EXPECT_FALSE(match->Group("none"));
  EXPECT_FALSE(pattern.Find("timestamp=;;;"));
}

TEST(Pattern, WorksOnCharactersNotBytes) {
  EXPECT_EQ(Compile("[^a-z¥]").Replace("a¥€é!", ""), "a¥");
  EXPECT_EQ(Compile("É", {.ignoreCase = true}).Replace("été", "*"), "*t*");
  EXPECT_EQ(Compile("\\bбар\\b").Replace("бар барин", "x"), "x барин");
  EXPECT_EQ(Compile("").Replace("é¥", "-"), "-é-¥-");
  EXPECT_TRUE(Compile("b").IsIn("a\xff\xfe b"));
}

TEST(Pattern, ReplacesByWhatWasFound) {
  const Pattern bad = Compile("bad\\s?word|bad", {.ignoreCase = true});
  // One star for each byte: "BAD word" gives eight, as the longer alternative is tried first.
  const auto stars = [](const Pattern::Match& match) { return std::string(match.Text().size(), '*'); };
  EXPECT_EQ(bad.Replace("A BAD word, bad!", stars), "A ********, ***!");
}

TEST(Pattern, SaysWhatIsWrongWithIt) {
  const auto pattern = Pattern::Compile("a(b");
  ASSERT_FALSE(pattern);
  EXPECT_EQ(pattern.Reason(), "missing closing parenthesis at character 4 of \"a(b\"");
}

TEST(Pattern, AHastyOneGivesUp) {
  // The "!" keeps `$` from matching, and the 60 letters can be split among the repeated group in
  // 2^59 ways, far more than the step limit allows.
  const std::string text = "ad " + std::string(60, 'w') + "!";
  const Pattern hasty = Compile("ad (\\w+\\s?)*$", {.isHasty = true});
  const auto start = std::chrono::steady_clock::now();
  EXPECT_FALSE(hasty.IsIn(text));
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(50));
  EXPECT_TRUE(hasty.IsIn("ad wwwww"));
}

}  // namespace
}  // namespace engine
