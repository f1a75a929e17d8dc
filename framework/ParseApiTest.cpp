/*
 * Pins down how loose values, packed texts and times are read, above all at the edges: what is
 * forgiven, what gives a default and what raises. Each test calls static functions with small
 * literals; only the one for times sets up a state, a fake clock that lasts as long as the test.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "framework/ParseApi.h"
#include "framework/StringApi.h"
#include "framework/TimeApi.h"

namespace framework {
namespace {

using engine::Value;

TEST(ParseApi, ReadsCellsAndDecodedValues) {
  EXPECT_EQ(ParseApi::ParseObject<int>(" +12 "), 12);
  EXPECT_EQ(ParseApi::ParseObject<int>(2.5), 2);
  // No value at all reads as 0, while the empty text below raises.
  EXPECT_EQ(ParseApi::ParseObject<int>(Value()), 0);
  // For a float the comma is skipped, not read as a decimal point; for an int, "1,000" raises.
  EXPECT_EQ(ParseApi::ParseObject<float>("1,5"), 15);
  EXPECT_TRUE(ParseApi::ParseObject<bool>("1"));
  EXPECT_TRUE(ParseApi::ParseObject<bool>(" TRUE "));
  EXPECT_TRUE(ParseApi::ParseObject<bool>(int64_t{7}));
  EXPECT_EQ(ParseApi::ParseObject<engine::DateTime>("2024-06-08").Year(), 2024);
  // 1 << 40 is a proper number but too large for 32 bits.
  for (const Value& wrong : {Value("12.0"), Value("1,000"), Value(""), Value(int64_t{1} << 40)}) {
    EXPECT_THROW(ParseApi::ParseObject<int>(wrong), engine::ConversionError) << wrong.Format();
  }
  for (const Value& wrong : {Value("2"), Value("yes"), Value(int64_t{1} << 40)}) {
    EXPECT_THROW(ParseApi::ParseObject<bool>(wrong), engine::ConversionError) << wrong.Format();
  }
  EXPECT_THROW(ParseApi::ParseObject<std::string>(12), engine::CastError);

  // "b" is there but holds nothing, so it gets the default. In "c" the names "01" and "1" both
  // turn into the key 1, which raises.
  const Value data = Value::Map{{"a", "5"}, {"b", nullptr}, {"c", Value::Map{{"01", 1}, {"1", 2}}}};
  EXPECT_EQ(ParseApi::ParseDict(data, "a", 1), 5);
  EXPECT_EQ(ParseApi::ParseDict(data, "b", 1), 1);
  // The inner parentheses keep the macro from splitting its argument at the comma in <int, int>.
  EXPECT_THROW((ParseApi::ParseDict<int, int>(data, "c")), engine::ConversionError);
}

TEST(ParseApi, CutsATextBetweenTwoMarks) {
  EXPECT_EQ(ParseApi::ExtractString("a[b]c]", "[", "]", false), "b");
  // The last "]" is at 5 and is kept, so the cut runs from 2 up to 6.
  EXPECT_EQ(ParseApi::ExtractString("a[b]c]", "[", "]", true, true), "b]c]");
  EXPECT_EQ(ParseApi::ExtractString("a[b", "[", "]", false), std::nullopt);
  // The only "]" is at 0, in front of the cut's start at 3.
  EXPECT_THROW(ParseApi::ExtractString("]a[b", "[", "]", false, true), std::out_of_range);
}

TEST(StringApi, PacksValuesIntoOneText) {
  EXPECT_EQ(StringApi::SplitToList<int>(" 1,2,3 ", ','), (std::vector{1, 2, 3}));
  EXPECT_EQ(StringApi::SplitToList<int>("1,,2", ',', engine::EmptyParts::Drop), (std::vector{1, 2}));
  // Unless empty parts are dropped, the one between the commas is parsed like the others, and an
  // empty text is no int.
  EXPECT_THROW(StringApi::SplitToList<int>("1,,2", ','), engine::ConversionError);
  // The space before "b" stays, as texts aren't trimmed; the numbers above forgive it.
  EXPECT_EQ(StringApi::SplitToArray<std::string>("a, b", ','), (std::vector<std::string>{"a", " b"}));
  EXPECT_EQ(StringApi::SerializeList(std::vector{1, 2}, ";", "[", "]"), "[1;2]");
  EXPECT_EQ(StringApi::SerializeDictionary(engine::OrderedMap<int, int>{{1, 10}, {2, 20}}, ","),
            "{1:10},{2:20}");
  // A third number is ignored.
  EXPECT_EQ(StringApi::SplitToVector2("1.5;2;3", ';'), glm::vec2(1.5, 2));
  EXPECT_EQ(StringApi::SerializeVector3({1, 2.5, 3}, ";"), "1;2.5;3");
  // Groups are counted from the front, so the short one comes last; a text that divides evenly
  // gets no separator at its end.
  EXPECT_EQ(StringApi::FormatWithSeparator("1234567", 3, ","), "123,456,7");
  EXPECT_EQ(StringApi::FormatWithSeparator("123456", 3, ","), "123,456");
}

TEST(TimeApi, CountsFrom1970) {
  // The clock stands at 90.5 seconds after the epoch, in a zone one hour ahead.
  const engine::FakeClock clock(engine::DateTime::UnixEpoch() + engine::TimeSpan::FromSeconds(90.5),
                                engine::TimeSpan::FromHours(1));
  EXPECT_EQ(TimeApi::GetCurrentUnixTimeStamp(), 90);
  EXPECT_EQ(TimeApi::GetCurrentUnixTimeStamp(true), 90500);
  const auto before = engine::DateTime::UnixEpoch() - engine::TimeSpan::FromSeconds(1.5);
  // Half seconds are cut towards zero: -1.5 gives -1, not -2.
  EXPECT_EQ(TimeApi::DateTimeToUnixTimeStamp(before), -1);
  // The result is in local time, hence 01 instead of 00.
  EXPECT_EQ(TimeApi::UnixTimeStampToDateTime(0).Format("HH"), "01");
  EXPECT_EQ(TimeApi::ParseDateTime("2024-6-8 12:00").Format("yyyy-MM-dd HH:mm:ssK"), "2024-06-08 12:00:00Z");
  EXPECT_EQ(TimeApi::ParseDateTime("2024-6-8 1:2:3:4").TimeOfDay().Seconds(), 0);
  // A text of the wrong shape, here even one space too many, gives the earliest date; one of the
  // right shape with an impossible month raises.
  for (const char* unfit : {"", "2024-6", "2024-6-8  1:2"}) {
    EXPECT_EQ(TimeApi::ParseDateTime(unfit), engine::DateTime::Min()) << unfit;
  }
  EXPECT_THROW(TimeApi::ParseDateTime("2024-13-1"), engine::ConversionError);
}

}  // namespace
}  // namespace framework
