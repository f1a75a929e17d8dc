#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Type.h"

namespace analytics {

// A stretch of play, from a start to a close. Whoever leaves the game pauses it, and goes on with it when he
// is back in time. All times are ticks of the date in UTC.
class Session {
 public:
  using Times = std::optional<std::vector<int64_t>>;

  std::optional<std::string> ID;
  std::optional<std::string> PreviousID;
  int32_t Index = 0;
  Times Starts;  // the first one, and every return
  Times Pauses;
  int64_t Closed = 0;   // 0 while it is open
  int64_t Updated = 0;  // 0 when there never was a session here
  int64_t Expiry = 0;   // from then on nobody goes on with it
  static auto Fields() {
    return engine::Fields<&Session::ID, &Session::PreviousID, &Session::Index, &Session::Starts,
                          &Session::Pauses, &Session::Closed, &Session::Updated, &Session::Expiry>();
  }

  Session() = default;
  Session(int64_t now, int32_t index, std::optional<std::string> previousID);

  // After the grace interval, and at the latest at the next midnight.
  static int64_t CalcExpiry(int64_t now);

  explicit operator bool() const { return Updated > 0; }
  bool operator==(const Session& other) const { return Updated == other.Updated && ID == other.ID; }
  // 0 for a session that never started.
  int64_t FirstStart() const { return Starts && !Starts->empty() ? Starts->front() : 0; }
  bool IsPaused() const { return CountOf(Pauses) == CountOf(Starts); }
  bool IsClosedOrExpired(int64_t now) const { return Closed > 0 || now >= Expiry; }

  // These tell whether they changed anything.
  bool TryResume(int64_t now);
  bool TryPause(int64_t now);
  bool TryClose(int64_t now);
  // For one that was left and never taken up again: it was over when it was left.
  bool TryCloseAtPause(int64_t now);

  // Without the pauses; a day at most when there were any.
  engine::TimeSpan CalcDuration(int64_t now) const;

 private:
  static size_t CountOf(const Times& times) { return times ? times->size() : 0; }
};

}  // namespace analytics
