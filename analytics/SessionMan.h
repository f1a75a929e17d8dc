#pragma once

#include <array>

#include "analytics/Session.h"
#include "core/Promise.h"
#include "engine/base/Object.h"

namespace analytics {

// Begins, pauses and ends sessions, and keeps the last ones in a file, so that the next run can say how they
// ended.
class SessionMan : public engine::Object {
 public:
  static constexpr int MAX_RETAINED_SESSIONS = 4;
  static constexpr std::string_view PREFKEY_BIRTHDAY = "QRT.BirthDay";

  // Empty ones where there is none.
  Session Current() const { return At(kept_.m_Index); }
  Session Previous() const { return At(kept_.m_Index + MAX_RETAINED_SESSIONS - 1); }
  // When the game was installed.
  engine::DateTime BirthDay() const {
    return engine::DateTime(kept_.m_BirthDay, engine::DateTime::Zone::Utc);
  }
  bool BornToday() const;

  // Goes on over all runs, also for what is logged before the first session of this one.
  int IncrementEventCounter();

  struct Change {
    Session now;
    Session before;
  };
  // Nobody has played yet.
  bool IsEmpty() const { return kept_.m_Sessions.empty(); }
  // Goes on with the current session, which is then both, or begins a new one. A new run always begins one.
  Change Start();
  void Pause(bool serialize = true);
  // None when there is no session.
  std::optional<Change> Close();
  // For the next run; the others do it by themselves. The moment is for the log.
  void Serialize(std::string_view moment);

 private:
  // As the file holds it.
  struct Kept {
    std::string m_SerializedWith;  // the client's version
    int64_t m_BirthDay = 0;
    int32_t m_EventCount = 0;
    int32_t m_SessionCount = 0;
    int32_t m_Index = 0;  // of the current session
    std::vector<Session> m_Sessions;
    static auto Fields() {
      return engine::Fields<&Kept::m_SerializedWith, &Kept::m_BirthDay, &Kept::m_EventCount,
                            &Kept::m_SessionCount, &Kept::m_Index, &Kept::m_Sessions>();
    }
  };

  static std::string FilePath();

  Session At(int index) const;
  bool DetectInitError() const;
  Session& CurrentRef() { return kept_.m_Sessions[static_cast<size_t>(kept_.m_Index)]; }

  bool TryDeserialize();
  bool TrySerialize();
  void DoFreshStart(int64_t now);
  engine::FrameTask AwaitBirthdate(core::Promise<std::string> reply);
  void ReceiveBirthdate(const std::string& response);

  Kept kept_;
  bool wasRead_ = false;
  bool alreadyStarted_ = false;
};

}  // namespace analytics
