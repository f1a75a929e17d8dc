#include "app/session/EventArrival.h"

#include <algorithm>

#include "app/session/Session.h"
#include "engine/base/Csv.h"
#include "engine/scene/Content.h"
#include "engine/scene/Facts.h"
#include "game/liveevents/LiveEventAccessManager.h"

namespace app {
namespace {

std::string TellPlace() {
  std::string place;
  for (const char* fact : {"scene", "loading", "popup", "event"}) {
    place += std::string(place.empty() ? "; " : ", ") + fact + " = " + engine::Facts::Get(fact).value_or("?");
  }
  return place;
}

bool RunUntil(Session& session, double patience, bool (*isDone)()) {
  for (double time = 0; !isDone() && time <= patience; time += Session::kFrame) session.RunFrame();
  return isDone();
}

bool IsThere() {
  return engine::Facts::Get("loading") == "no" && engine::Facts::Get("nodes");
}
bool HasBegun() {
  return IsThere() && engine::Facts::Get("event").value_or("none") != "none";
}
bool HasArrived() {
  return IsThere() && engine::Facts::Get("scene") == engine::Facts::Get("event");
}

}  // namespace

std::optional<engine::DateTime> FindEventStart(const std::string& eventName) {
  const auto records = engine::ReadCsv(engine::Content::Read("tables/LiveEventConfig.csv"));
  const auto& columns = records->front().fields;
  const auto place = [&](const char* column) {
    return static_cast<size_t>(std::ranges::find(columns, column) - columns.begin());
  };
  for (const engine::CsvRecord& event : *records) {
    if (event.fields[place("event_name")] == eventName) {
      return engine::DateTime::Parse(event.fields[place("start_date")]);
    }
  }
  return {};
}

void GoToEvent(Session& session) {
  constexpr double kPatience = 60;
  constexpr int kMostTries = 3;  // who has set out for another store arrives there first
  if (!RunUntil(session, kPatience, &HasBegun)) throw std::runtime_error("no event begins" + TellPlace());
  for (int i = 0; i < kMostTries; ++i) {
    game::LiveEventAccessManager::ChangeMap();
    if (RunUntil(session, kPatience, &HasArrived)) return;
  }
  throw std::runtime_error("the event's store doesn't open" + TellPlace());
}

}  // namespace app
