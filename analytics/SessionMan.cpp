/*
 * Runs the life of sessions and saves them in a ring of four in a JSON file. Start reads the file
 * once per run, then resumes the current session or moves on to the next slot; Pause and Close
 * need a Start before them. The event count, the session count and the birthday live in the same
 * record. On a fresh start the birthday is taken from the preferences or set to now, and the
 * backend may correct it later.
 */
#include "analytics/SessionMan.h"

#include <algorithm>
#include <cmath>

#include "analytics/QRTClientException.h"
#include "analytics/Schema.h"
#include "analytics/ZephraCloud.h"
#include "core/DateTimes.h"
#include "core/Filesystem.h"
#include "core/Tonsole.h"
#include "core/device/DeviceSpy.h"
#include "engine/base/Clock.h"

namespace analytics {
namespace {

using core::DateTimes;
using core::Tonsole;

int64_t Now() {
  return engine::Clock::UtcNow().Ticks();
}

}  // namespace

std::string SessionMan::FilePath() {
  return ZephraCloud::DataDirectory() + "/sm";
}

Session SessionMan::At(int index) const {
  if (kept_.m_Sessions.empty()) return {};
  // Wraps around, so Previous() needs no special case: for index 0 it asks for 0 + 4 - 1, slot 3.
  return kept_.m_Sessions[static_cast<size_t>(index) % kept_.m_Sessions.size()];
}

bool SessionMan::BornToday() const {
  return DateTimes::IsToday(kept_.m_BirthDay);
}

int SessionMan::IncrementEventCounter() {
  // Before the first Start the count is fetched from the file alone, so that numbers go on: 40 in
  // the file makes this event 41.
  if (!wasRead_ && kept_.m_EventCount == 0) {
    if (const auto earlier = core::Filesystem::TryReadJson<Kept>(FilePath())) {
      kept_.m_EventCount = earlier->m_EventCount;
    }
  }
  return ++kept_.m_EventCount;
}

SessionMan::Change SessionMan::Start() {
  const int64_t now = Now();
  Change change;
  if (!TryDeserialize()) {
    DoFreshStart(now);
    change.now = Current();
  } else if (!alreadyStarted_ || CurrentRef().IsClosedOrExpired(now)) {
    // Has to come before the copy, so that change.before carries the time of its close.
    CurrentRef().TryCloseAtPause(now);
    change.before = Current();
    // The next slot holds the oldest session, which is overwritten.
    kept_.m_Index = (kept_.m_Index + 1) % MAX_RETAINED_SESSIONS;
    CurrentRef() = Session(now, kept_.m_SessionCount++, change.before.ID);
    change.now = Current();
  } else {
    if (!CurrentRef().TryResume(now)) {
      Tonsole::Error<ZephraCloud>("(state error) QRT tried to double Start() a session.");
    }
    change = {Current(), Current()};
  }
  alreadyStarted_ = true;
  // Should the program be killed before the next pause, the next run must know of this session.
  Serialize("Start");
  return change;
}

void SessionMan::Pause(bool serialize) {
  // CurrentRef() would index an empty list without this check.
  if (DetectInitError()) return;
  if (!CurrentRef().TryPause(Now())) {
    return Tonsole::Error<ZephraCloud>("(state error) QRT tried to double Pause() a session.");
  }
  if (serialize) Serialize("Pause");
}

std::optional<SessionMan::Change> SessionMan::Close() {
  if (DetectInitError()) return std::nullopt;
  if (!CurrentRef().TryClose(Now())) {
    // Only reported: the session is still saved and returned, with the time of its first close.
    Tonsole::Error<ZephraCloud>("(state error) QRT tried to double Close() a session.");
  }
  Serialize("Close");
  return Change{Current(), Previous()};
}

bool SessionMan::DetectInitError() const {
  if (!IsEmpty()) return false;
  Tonsole::Error<ZephraCloud>("(init error) we're still seeing the code stripping issue...");
  return true;
}

bool SessionMan::TryDeserialize() {
  if (wasRead_) return true;
  auto read = core::Filesystem::TryReadJson<Kept>(FilePath());
  // A file without sessions counts as none, and Start then begins afresh.
  if (!read || read->m_Sessions.empty()) return false;
  // Events counted before this read must not be lost: with 40 in the file and 41 here, 41 stays.
  read->m_EventCount = std::max(read->m_EventCount, kept_.m_EventCount);
  kept_ = std::move(*read);
  // Other versions may have kept more or fewer sessions; the latest ones are of use.
  std::vector<Session>& sessions = kept_.m_Sessions;
  const auto count = static_cast<int>(sessions.size());
  // Brings any index into the list, a negative one too: -1 of 4 becomes 3.
  kept_.m_Index = (kept_.m_Index % count + count) % count;
  if (kept_.m_Index >= MAX_RETAINED_SESSIONS) {
    // With six sessions and index 5, slots 4 and 5 move to 0 and 1 and the index becomes 1. Going
    // back from there gives the old 5, 4, 3 and 2.
    for (int i = 0; i <= kept_.m_Index - MAX_RETAINED_SESSIONS; ++i) {
      sessions[static_cast<size_t>(i)] = sessions[static_cast<size_t>(i + MAX_RETAINED_SESSIONS)];
    }
    kept_.m_Index %= MAX_RETAINED_SESSIONS;
  }
  // Cuts the rest off or fills up with empty sessions; the index arithmetic relies on exactly this
  // size.
  sessions.resize(MAX_RETAINED_SESSIONS);
  return wasRead_ = true;
}

bool SessionMan::TrySerialize() {
  kept_.m_SerializedWith = ZephraCloud::ClientVersion().ToString();
  return core::Filesystem::TryWriteJson(FilePath(), kept_, false);
}

void SessionMan::Serialize(std::string_view moment) {
  if (TrySerialize()) return;
  Tonsole::Error<ZephraCloud>(
      engine::Format("(on {0}) QRT failed to serialize sessions via Tessel.Filesystem :(", moment));
}

void SessionMan::DoFreshStart(int64_t now) {
  // Kept apart from the session file, so the birthday outlives the loss of that file.
  auto birthDay = DateTimes::TryGetPlayerPref(PREFKEY_BIRTHDAY);
  if (!birthDay) {
    birthDay = engine::DateTime(now, engine::DateTime::Zone::Utc);
    DateTimes::SetPlayerPref(*birthDay, PREFKEY_BIRTHDAY);
  }
  kept_.m_BirthDay = birthDay->Ticks();
  kept_.m_Index = 0;
  kept_.m_Sessions.assign(MAX_RETAINED_SESSIONS, {});
  CurrentRef() = Session(now, kept_.m_SessionCount++, std::nullopt);
  // Memory is now ahead of the file, so a later Start must not read it again.
  wasRead_ = true;

  const Endpoints& endpoints = ZephraCloud::CurrentEndpoints();
  if (!endpoints.CanSend()) return;
  ZephraCloud::Run(AwaitBirthdate(endpoints.GetUserBirthdate(
      core::DeviceSpy::UDID(), std::llround(DateTimes::ToUnixSeconds(*birthDay)))));
}

engine::FrameTask SessionMan::AwaitBirthdate(core::Promise<std::string> reply) {
  co_await reply;
  // After a failed request the local birthday stays.
  if (reply.IsSucceeded()) ReceiveBirthdate(reply.Value());
}

void SessionMan::ReceiveBirthdate(const std::string& response) {
  const auto reply = core::JsonAuthority::ReadDictionary(response);
  const engine::Value* date = reply ? reply->Find("birth_date") : nullptr;
  // Only a whole number is accepted; other types end in the exception below, before anything has
  // been changed.
  const auto* seconds = date ? date->As<int64_t>() : nullptr;
  if (!seconds) {
    throw QRTClientException::In<SessionMan>("ReceiveBirthdate(): response did not contain \"birth_date\"!");
  }
  const engine::DateTime birthDay = engine::DateTime::FromUnixSeconds(static_cast<double>(*seconds));
  DateTimes::SetPlayerPref(birthDay, PREFKEY_BIRTHDAY);
  // Must be set before BornToday() is asked below, which reads it.
  kept_.m_BirthDay = birthDay.Ticks();
  Schema::OverrideBase("birth_date", *seconds);
  Schema::OverrideBase("device_new", BornToday());
}

}  // namespace analytics
