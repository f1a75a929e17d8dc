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

void RunUntil(Session& session, const std::string& what, bool (*isDone)()) {
  constexpr double kPatience = 60;
  for (double time = 0; !isDone(); time += Session::kFrame) {
    if (time > kPatience) throw std::runtime_error(what + TellPlace());
    session.RunFrame();
  }
}

bool IsThere() {
  return engine::Facts::Get("loading") == "no" && engine::Facts::Get("nodes");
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
  RunUntil(session, "no event begins",
           [] { return IsThere() && engine::Facts::Get("event").value_or("none") != "none"; });
  game::LiveEventAccessManager::ChangeMap();
  RunUntil(session, "the event's store doesn't open",
           [] { return IsThere() && engine::Facts::Get("scene") == engine::Facts::Get("event"); });
}

}  // namespace app
