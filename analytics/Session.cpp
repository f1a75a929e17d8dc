/*
 * Keeps a session as matching lists of starts and pauses, from which follow whether it is paused,
 * when it expires and how long was played. The Try methods check the state first and change
 * nothing when they return false.
 */
#include "analytics/Session.h"

#include <algorithm>

#include "analytics/Advanced.h"
#include "core/Strings.h"

namespace analytics {

using engine::TimeSpan;

Session::Session(int64_t now, int32_t index, std::optional<std::string> previousID)
    : ID(core::Strings::MakeGUID()),
      PreviousID(std::move(previousID)),
      Index(index),
      Starts(std::vector{now}),
      Pauses(std::vector<int64_t>()),
      Updated(now),
      Expiry(CalcExpiry(now)) {}

int64_t Session::CalcExpiry(int64_t now) {
  const int64_t graceEnd = now + ZephraCloud::Advanced::MultitaskGraceInterval().WithSystemTicks().Ticks();
  const int64_t midnight = now - now % TimeSpan::kPerDay + TimeSpan::kPerDay;
  // With five minutes of grace, 12:00 gives 12:05, but 23:58 gives midnight. An interval that ends
  // before now also gives midnight.
  return now <= graceEnd && graceEnd < midnight ? graceEnd : midnight;
}

bool Session::TryResume(int64_t now) {
  if (!Starts || !IsPaused()) return false;
  Starts->push_back(now);
  Updated = now;
  Expiry = CalcExpiry(now);
  return true;
}

bool Session::TryPause(int64_t now) {
  const size_t starts = CountOf(Starts);
  // There must be as many pauses as starts, or one fewer. Pausing twice moves the last pause to
  // now.
  if (starts == 0 || !Pauses || Pauses->size() > starts || Pauses->size() + 1 < starts) return false;
  Pauses->resize(starts);
  Pauses->back() = now;
  Updated = now;
  Expiry = CalcExpiry(now);
  return true;
}

bool Session::TryClose(int64_t now) {
  if (Closed != 0) return false;
  Closed = Updated = now;
  return true;
}

bool Session::TryCloseAtPause(int64_t now) {
  if (Closed != 0 || CountOf(Pauses) == 0) return false;
  Closed = Pauses->back();
  Updated = now;
  return true;
}

TimeSpan Session::CalcDuration(int64_t now) const {
  const size_t starts = CountOf(Starts);
  if (starts == 0) return {};
  const int64_t end = Closed < 1 ? now : Closed;
  if (CountOf(Pauses) == 0) return TimeSpan(end - FirstStart());
  int64_t played = 0;
  for (size_t i = 0; i < starts; ++i) {
    // The last stretch may lack a pause and then runs to the end: starts at 0 and 100, a pause at
    // 60 and a close at 130 make 60 + 30 = 90.
    const int64_t stretchEnd = i < Pauses->size() ? (*Pauses)[i] : end;
    // A clock that was set back counts as nothing.
    played += std::max<int64_t>(stretchEnd - (*Starts)[i], 0);
  }
  return TimeSpan(std::min(played, TimeSpan::kPerDay));
}

}  // namespace analytics
