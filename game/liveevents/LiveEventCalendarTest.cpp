// Whether the calendar that comes with the game keeps its player company all year round.

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/Csv.h"
#include "engine/scene/Content.h"
#include "game/tables/ConfigDate.h"
#include "platform/backend/EventCalendar.h"

namespace game {
namespace {

using engine::DateTime;
using engine::TimeSpan;

struct Event {
  std::string name;
  DateTime start;
  DateTime end;
};

// Those of three years, by their dates.
std::vector<Event> EventsAround(DateTime day) {
  const std::string csv = platform::RepeatEveryYear(engine::Content::Read("tables/LiveEventConfig.csv"), day);
  const auto records = engine::ReadCsv(csv);
  std::vector<Event> events;
  for (size_t i = 1; i < records->size(); ++i) {
    const auto& fields = (*records)[i].fields;
    events.push_back({fields[2], ParseStringToDateTime(fields[3], {}), ParseStringToDateTime(fields[4], {})});
  }
  std::ranges::sort(events, {}, &Event::start);
  return events;
}

// Until there is an event; none while one is on.
TimeSpan WaitOn(DateTime time) {
  const std::vector<Event> events = EventsAround(time);
  const auto next = std::ranges::find_if(events, [=](const Event& event) { return event.start > time; });
  return time <= std::prev(next)->end ? TimeSpan() : next->start - time;
}

TEST(LiveEventCalendar, HasAnEventOnMoreOftenThanNotAndNobodyWaitsForLong) {
  constexpr double kThreeWeeks = 21;
  for (const char* newYear : {"2027-01-01 12:00", "2028-01-01 12:00", "2040-01-01 12:00"}) {
    int daysOn = 0;
    for (int day = 0; day < 366; ++day) {
      const DateTime time = ParseStringToDateTime(newYear, {}) + TimeSpan::FromDays(day);
      const TimeSpan wait = WaitOn(time);
      daysOn += wait == TimeSpan() ? 1 : 0;
      EXPECT_LE(wait.TotalDays(), kThreeWeeks) << time.Format();
    }
    EXPECT_GT(daysOn, 366 / 2);
  }
}

// Whoever has built up its store wants to see another one, and not two at once.
TEST(LiveEventCalendar, NeverBringsTheSameEventTwiceRunning) {
  const std::vector<Event> events = EventsAround(ParseStringToDateTime("2027-06-01", {}));
  for (size_t i = 1; i < events.size(); ++i) {
    EXPECT_NE(events[i - 1].name, events[i].name) << events[i].start.Format();
    EXPECT_LT(events[i - 1].end, events[i].start);
  }
}

}  // namespace
}  // namespace game
