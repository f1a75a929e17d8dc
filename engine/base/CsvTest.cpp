/*
 * Checks ReadCsv on one text that joins the awkward cases, and on one with open quotes.
 */
#include <gtest/gtest.h>

#include "engine/base/Csv.h"

namespace engine {
namespace {

TEST(Csv, FieldsMayHoldWhateverIsQuoted) {
  const auto records =
      ReadCsv("\xEF\xBB\xBFkey,English\r\n\r\n\"a,b\",\"two\nlines \"\"here\"\"\"\n\"\"\n,\nlast,x");
  ASSERT_TRUE(records);
  using Fields = std::vector<std::string>;
  const std::pair<int, Fields> expected[] = {{1, {"key", "English"}},
                                             {3, {"a,b", "two\nlines \"here\""}},
                                             {5, {""}},
                                             {6, {"", ""}},
                                             {7, {"last", "x"}}};
  // The loop indexes both lists, so their sizes must match first.
  ASSERT_EQ(records->size(), std::size(expected));
  for (size_t i = 0; i < records->size(); ++i) {
    EXPECT_EQ((*records)[i].line, expected[i].first);
    EXPECT_EQ((*records)[i].fields, expected[i].second);
  }
  EXPECT_TRUE(ReadCsv("")->empty());
}

TEST(Csv, SaysWhereQuotesAreLeftOpen) {
  const auto records = ReadCsv("a\nb,\"c\nd");
  ASSERT_FALSE(records);
  EXPECT_EQ(records.Reason(), "line 2: the quotes are never closed");
}

}  // namespace
}  // namespace engine
