/*
 * Repeats a small plan on several days and reads the result back as CSV, to see that each copy is
 * whole and distinct, and that each day has an event behind it and one ahead.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/base/Csv.h"
#include "platform/backend/EventCalendar.h"

namespace platform {
namespace {

using engine::DateTime;

TEST(EventCalendarTest, RepeatsTheEventsSoThatThereIsAlwaysOneToCome) {
  // Holds the two hard cases: gems with a comma inside, and an event that ends in the year after
  // it began.
  const std::string plan =
      "pk_key,event_name,start_date,end_date,gems,stage_num\n"
      "1,Spring,2024-03-01,2024-03-08 12:00,\"500,300\",1000\n"
      "2,Winter,2024-12-20,2025-01-04,9,1001\n";
  for (const char* day : {"2024-01-01", "2026-03-04", "2026-12-31", "2031-07-09"}) {
    const DateTime today = *DateTime::Parse(day);
    const auto events = engine::ReadCsv(RepeatEveryYear(plan, today));
    ASSERT_TRUE(events);
    // The heading and two events in each of three years.
    ASSERT_EQ(events->size(), 7u);
    std::set<std::string> keys;
    std::set<std::string> stages;
    bool isOver = false;
    bool isToCome = false;
    for (size_t i = 1; i < events->size(); ++i) {
      const auto& fields = (*events)[i].fields;
      const auto start = DateTime::Parse(fields[2]);
      const auto end = DateTime::Parse(fields[3]);
      ASSERT_TRUE(start && end) << fields[2] << " " << fields[3];
      EXPECT_LT(*start, *end);
      // Years come one after another, each in the order of the plan, so odd rows are Spring.
      EXPECT_EQ(fields[4], i % 2 == 1 ? "500,300" : "9");
      keys.insert(fields[0]);
      stages.insert(fields[5]);
      isOver = isOver || *end < today;
      isToCome = isToCome || *start > today;
    }
    EXPECT_EQ(keys.size(), 6u);
    EXPECT_EQ(stages.size(), 6u);
    // On 2026-12-31 the Winter of 2025 is over, that of 2026 is running, and the Spring of 2027 is
    // to come.
    EXPECT_TRUE(isOver && isToCome) << day;
  }
}

}  // namespace
}  // namespace platform
