#pragma once

#include <vector>

#include "engine/base/DateTime.h"

namespace game {

// A notification that calls the player back to a feature while he is away, on some days of the week. Each
// stands in the room of its feature:
//
//   const Reminder spinReminder{{.tag = "DailySpin",
//                                .text = "DailySpin_PushNotification",
//                                .days = {kWednesday, kSaturday},
//                                .isDue = &WillSpinBeFree,
//                                .follow = &OpenSpin}};
enum Weekday { kSunday, kMonday, kTuesday, kWednesday, kThursday, kFriday, kSaturday };

struct ReminderSetup {
  const char* tag;
  const char* text;  // the key of its texts, which end in "_Title" and "_Text"
  std::vector<int> days;
  // Whether there will be something to come back for at that time, by the device's clock.
  bool (*isDue)(engine::DateTime time);
  // He has tapped it. He was away, or has only now started the game.
  void (*follow)(bool hasReturned);
};

class Reminder {
 public:
  explicit Reminder(ReminderSetup setup) { All().push_back(std::move(setup)); }

  static std::vector<ReminderSetup>& All();
};

// What the device is told of them.
class Reminders {
 public:
  // Those of the coming week, when the player leaves. Where others stand in the way, it says nothing.
  static void ScheduleWeek();
  static void Cancel();
  // Leads to where the notification points that he has tapped, if he has.
  static void FollowTap(bool hasReturned);
};

}  // namespace game
