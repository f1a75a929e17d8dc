#pragma once

namespace game {

// Notifications that call the player back while he is away.
class Reminders {
 public:
  // Those of the coming week, when the player leaves.
  static void ScheduleWeek() {}
  static void Cancel() {}
  // Leads to where the notification points that he has tapped, if he has.
  static void FollowTap(bool /*hasReturned*/) {}
};

}  // namespace game
