/*
 * Gives a host manual control of the analytics client: its intervals, its logs on disk, its
 * uploads, its sessions and its end. Settings go to the instance behind Current(), while the
 * queue, the sessions and the flags live in the shared Globals. The queue is tested before it is
 * used, as DisableLocalCollection() destroys it and leaves the handle empty. Uploading needs
 * isReadyToUpload, which ManualInitialize() clears before it sets things up anew.
 */
#include "analytics/Advanced.h"

#include "analytics/Globals.h"
#include "analytics/QRTClientException.h"
#include "core/Filesystem.h"

namespace analytics {

using core::TimeInterval;
using core::Tonsole;
using Advanced = ZephraCloud::Advanced;

TimeInterval Advanced::Setting(TimeInterval ZephraCloud::*interval) {
  // Answers while no instance is alive, so the getters work at that time too. Change() doesn't
  // write to it.
  static engine::PerRun<ZephraCloud> usual;
  return (Current() ? *Current() : *usual).*interval;
}

void Advanced::Change(std::string_view name, TimeInterval ZephraCloud::*interval, TimeInterval value) {
  if (Current()) {
    Current()->*interval = value;
  } else {
    Tonsole::Warn<ZephraCloud>(engine::Format("Could not set {0} - No Instance is alive!", name));
  }
}

void Advanced::SetMultitaskGraceInterval(TimeInterval interval) {
  Change("MultitaskGraceInterval", &ZephraCloud::m_MultitaskGraceInterval, interval);
}

void Advanced::SetGeoIPRequestInterval(TimeInterval interval) {
  Change("GeoIPRequestInterval", &ZephraCloud::m_GeoIPRequestInterval, interval);
}

void Advanced::SetBatchedPerfEventInterval(TimeInterval interval) {
  // An equal value returns here, so the perf events aren't started again for nothing. Without an
  // instance the call goes on, so that Change() gives its warning.
  if (Current() && BatchedPerfEventInterval() == interval) return;
  Change("BatchedPerfEventInterval", &ZephraCloud::m_BatchedPerfEventInterval, interval);
  if (Current()) Globals::Get().StartPerfEvents(interval);
}

void Advanced::AddLogsSentListener(engine::Callback<> listener) {
  if (Current()) Current()->m_OnLogsSent.AddListener(std::move(listener));
}

void Advanced::RemoveLogsSentListener(const engine::Callback<>& listener) {
  if (Current()) Current()->m_OnLogsSent.RemoveListener(listener);
}

void Advanced::ManualInitialize(const std::string& appBundleID, const std::string& apiKey) {
  // Cleared before the checks: if one of them gives up, StartPeriodicUploading() stays without
  // effect.
  Globals::Get().isReadyToUpload = false;
  if (!IsCollecting()) {
    return Tonsole::Warn(
        "ZephraCloud: You're trying to manually initialize even though local collection is disabled.");
  }
  if (!Current()) return Tonsole::Error("ZephraCloud.Instance failed to make itself!");
  if (!appBundleID.empty()) Current()->m_AppBundleID = appBundleID;
  if (!apiKey.empty()) Current()->m_APIKey = apiKey;
  SetupAPIRequirements();
}

void Advanced::SendLogsToDisk(bool turnover) {
  if (!IsCollecting()) return;
  Globals& globals = Globals::Get();
  if (!turnover) {
    // Without a turnover the session is paused and started again, not closed, and no session event
    // is queued.
    globals.sessions.Pause();
    globals.sessions.Start();
    if (globals.queue) globals.queue->BlitToDisk(true);
    return;
  }
  // The close event is queued before the blit and the start event after it. So the end of the old
  // session goes out with its own logs, and the new start doesn't land among them.
  const auto closed = globals.sessions.Close();
  if (closed && globals.queue) globals.queue->Receive(Schema::MakeSessionClose(closed->now, closed->before));
  const Session started = globals.sessions.Start().now;
  if (!globals.queue) return;
  globals.queue->BlitToDisk(true);
  globals.queue->Receive(Schema::MakeSessionStart(started, closed ? closed->now : Session()));
}

void Advanced::TurnoverSession() {
  if (!IsCollecting()) return;
  Globals& globals = Globals::Get();
  const auto closed = globals.sessions.Close();
  // Without an open session nothing is started either, unlike in SendLogsToDisk(true), which
  // starts one regardless.
  if (!closed) return;
  if (globals.queue) globals.queue->Receive(Schema::MakeSessionClose(closed->now, closed->before));
  const Session started = globals.sessions.Start().now;
  if (globals.queue) globals.queue->Receive(Schema::MakeSessionStart(started, closed->now));
}

void Advanced::LoadLogsOnDisk() {
  if (IsCollecting() && Globals::Get().queue) Globals::Get().queue->StartLoadingFromDisk();
}

void Advanced::StartPeriodicUploading() {
  const Globals& globals = Globals::Get();
  if (!IsCollecting() || !globals.isReadyToUpload || !globals.queue) return;
  // HaltBackgroundProcesses() clears this flag, so it has to be set again before posting starts.
  globals.queue->CanPostFreely = true;
  globals.queue->StartPostingQueue(globals.endpoints);
}

void Advanced::StartPeriodicUploading(TimeInterval period) {
  // The period is stored even if the start below is refused.
  if (Globals::Get().queue) Globals::Get().queue->PostInterval = period;
  StartPeriodicUploading();
}

void Advanced::OverrideSchemaValue(Schema::Base key, engine::Value value, bool backfill) {
  const std::string name = engine::EnumText(key);
  // Has to come before the move below, which gives the value away. The waiting logs get what it
  // evaluates to now, while the override receives it as it was passed in.
  if (backfill) BackFillSchemaValue(name, Getter::Evaluate(name, value));
  Schema::OverrideBase(name, std::move(value));
}

void Advanced::HaltBackgroundProcesses() {
  LogQueue* queue = Globals::Get().queue.Get();
  if (!queue) return;
  // The queue itself stays alive, so StartPeriodicUploading() and LoadLogsOnDisk() can take up the
  // work again.
  queue->CanPostFreely = false;
  queue->StopLoadingFromDisk();
  queue->StopPostingQueue();
}

void Advanced::DisableLocalCollection() {
  Globals& globals = Globals::Get();
  globals.isCollectionDisabled = true;
  Schema::Dimensions().Clear();
  Schema::StrikeDeviceSpyListener();
  globals.templates.clear();
  // The object is destroyed while the handle still leads to it. Emptying the handle afterwards is
  // what makes the queue checks in the other methods stop there.
  if (globals.queue) engine::SceneObject::Destroy(*globals.queue);
  globals.queue = {};
  InternalPools::Clear();
}

void Advanced::ClearDataOnDisk() {
  core::Filesystem::TryDeletePath(DataDirectory());
}

void Advanced::Panic(bool throws) {
  // The queue must drop its logs before the next call destroys it. The exception comes last, so
  // the shutdown is done by the time the caller sees it.
  if (Globals::Get().queue) Globals::Get().queue->Drop();
  DisableLocalCollection();
  if (throws) throw QRTClientException("PANIC!");
}

}  // namespace analytics
