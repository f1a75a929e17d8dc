/*
 * Checks texts, UTF conversion and URL escaping against literals written out in full, or by
 * turning a value there and back. The tests share only the two small types at the top. Bad input
 * is held to two rules: a wrong pattern must raise, while broken bytes and escapes must still give
 * a result.
 */
#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "engine/base/Errors.h"
#include "engine/base/Text.h"
#include "engine/base/Url.h"

namespace engine {
namespace {

enum class Fruit { Apple, Corn };

struct Version {
  int major;
};
// Found through the namespace of its argument, and preferred to the template in Text.h because it
// is no template itself.
void AppendText(std::string& text, const Version& version, std::string_view format) {
  text += 'v';
  AppendNumber(text, version.major, format);
}

TEST(Text, FormatFillsInValues) {
  EXPECT_EQ(Format("{1}{0}{1}", 1, "b"), "b1b");
  EXPECT_EQ(Format("[{0,4}][{0,-4}][{1,3}]", 12, "\u00e9t\u00e9 long"), "[  12][12  ][\u00e9t\u00e9 long]");
  // The first of the three closing brackets ends the placeholder, the other two make one bracket;
  // 12.3 is then padded to six places.
  EXPECT_EQ(Format("{{{0:X8}}}{1,6:F1}%", 255, 12.34), "{000000FF}  12.3%");
  EXPECT_EQ(Format("{0} {1} {2} {3} {4}", true, Fruit::Corn, std::optional<int>(), u'\u00e9', 'c'),
            "True Corn  \u00e9 c");
  // With a format an enumeration is written as its number, not its name: Corn is 1, so "00" gives
  // 01.
  EXPECT_EQ(Format("{0:D2} {1:00}", Version{7}, Fruit::Corn), "v07 01");
  EXPECT_EQ(Format("{0:yyyy-MM-dd HH:mm:ss.fff}", DateTime(630822816001230000)), "2000-01-01 00:00:00.123");
  for (const auto pattern : {"{", "}", "{0", "{}", "{a}", "{1}", "{-1}", "{0,x}", "{0,99999999}", "{0}}"}) {
    EXPECT_THROW(Format(pattern, 1), FormatError) << pattern;
  }
}

TEST(Text, IsTakenApartAndPutTogether) {
  using Parts = std::vector<std::string_view>;
  EXPECT_EQ(Split("a,,b,", ','), (Parts{"a", "", "b", ""}));
  EXPECT_EQ(Split(",a,,b,", ',', EmptyParts::Drop), (Parts{"a", "b"}));
  EXPECT_EQ(Split("", ','), Parts{""});
  EXPECT_EQ(Join(std::vector{1, 2, 3}, ", "), "1, 2, 3");
  EXPECT_EQ(Trim("\u3000 \n\u00e9 x\u00a0\t"), "\u00e9 x");
  EXPECT_EQ(Trim(" \t "), "");
  EXPECT_EQ(Replace("aaa", "aa", "b"), "ba");
  EXPECT_EQ(Replace("a", "", "b"), "a");
}

TEST(Utf, TurnsEveryCodePointThereAndBack) {
  std::u32string all;
  // Each code point up to 0x1000, then steps of 251 to keep the text short; surrogates are left
  // out because UTF-8 has no form for them.
  for (char32_t codePoint = 0; codePoint <= 0x10FFFF; codePoint += codePoint < 0x1000 ? 1 : 251) {
    if (codePoint < 0xD800 || codePoint >= 0xE000) all += codePoint;
  }
  const std::string text = ToUtf8(all);
  EXPECT_EQ(ToCodePoints(text), all);
  EXPECT_EQ(ToUtf8(ToUtf16(text)), text);
  EXPECT_EQ(ToUtf16("\U0001F34E"), u"\U0001F34E");
}

TEST(Utf, ReadsWhatIsNoTextAsReplacements) {
  // Bytes without a beginning, cut off, longer than needed, half a pair, beyond the last code point.
  const std::string_view broken[] = {"\x80",         "\xE2\x82",         "\xC0\xAF",
                                     "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xFF"};
  // One replacement for each byte, not for each broken sequence: "\xE2\x82" gives two.
  for (const auto bytes : broken) EXPECT_EQ(ToCodePoints(bytes), std::u32string(bytes.size(), kReplacement));
  EXPECT_EQ(ToUtf8(std::u16string{0xDC00, 'a', 0xD800}), "\uFFFDa\uFFFD");
}

TEST(Url, EncodesTextsAndForms) {
  EXPECT_EQ(PercentEncode("a-b_c.d~e f/\u00e9"), "a-b_c.d~e%20f%2F%C3%A9");
  EXPECT_EQ(PercentDecode("100%25+%C3%A9%2f%4"), "100%+\u00e9/%4");
  EXPECT_EQ(PercentDecode("%-1%+1% 1"), "%-1%+1% 1");
  const OrderedMap<std::string, std::string> fields{{"name", "A & B=C+D"}, {"empty", ""}, {"\u00e9", "1%20"}};
  EXPECT_EQ(FormEncode(fields), "name=A+%26+B%3DC%2BD&empty=&%C3%A9=1%2520");
  EXPECT_EQ(FormDecode(FormEncode(fields)), fields);
  // The empty piece before the first "&" gives no field, and only the first "=" parts a name from
  // its value.
  EXPECT_EQ(FormDecode("&a&b=1=2"), (OrderedMap<std::string, std::string>{{"a", ""}, {"b", "1=2"}}));
}

}  // namespace
}  // namespace engine
