#pragma once

#include <optional>
#include <string>

#include "engine/base/DateTime.h"

namespace app {

class Session;

// When a live event of that name begins for the first time in the year of the calendar; none when there is no
// such event.
std::optional<engine::DateTime> FindEventStart(const std::string& eventName);

// Takes the player from his store to that of the event that is on. Throws a std::runtime_error when he
// doesn't get there.
void GoToEvent(Session& session);

}  // namespace app
