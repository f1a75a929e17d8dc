#include "game/tables/ConfigDate.h"

#include "framework/StringApi.h"

namespace game {

engine::DateTime ParseStringToDateTime(const std::string& dateTimeString, engine::DateTime defaultValue) {
  if (dateTimeString.empty()) return defaultValue;
  const auto parts = engine::Split(dateTimeString, ' ');
  if (parts.size() > 2) return defaultValue;
  const auto date = framework::StringApi::SplitToList<int>(parts[0], '-');
  auto time = parts.size() > 1 ? framework::StringApi::SplitToList<int>(parts[1], ':') : std::vector<int>();
  if (date.size() != 3 || time.size() > 3) return defaultValue;
  time.resize(3);
  const auto moment = engine::DateTime::FromParts({.year = date[0],
                                                   .month = date[1],
                                                   .day = date[2],
                                                   .hour = time[0],
                                                   .minute = time[1],
                                                   .second = time[2]},
                                                  engine::DateTime::Zone::Utc);
  if (!moment) throw engine::FormatError("\"" + dateTimeString + "\" is no date");
  return *moment;
}

}  // namespace game
