/*
 * Runs the analytics client from its settings. The static functions work on one shared Globals
 * object, which holds the queue, the sessions, the event templates and the state of the upload. A
 * logged event arrives in ReceiveLogEvent(), which numbers it and gives it to the queue. The
 * settings have to be loaded before SetupStaticEvents(); gaining focus then starts or continues a
 * session and sets loading and posting going. Losing focus pauses the session and saves the logs,
 * and quitting closes the session and ends the collecting.
 */
#include "analytics/ZephraCloud.h"

#include "analytics/Advanced.h"
#include "analytics/ApplicationEvents.h"
#include "analytics/Globals.h"
#include "analytics/Schema.h"
#include "core/ActiveScene.h"
#include "core/TInvoke.h"
#include "core/device/DeviceSpy.h"
#include "engine/base/Device.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Facts.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"

namespace analytics {

using core::Tonsole;
using engine::Callback;

ZephraCloud::Globals& ZephraCloud::Globals::Get() {
  static engine::PerRun<Globals> globals;
  return *globals;
}

// Made on first use. The queue and the event batcher are components of this object, so it has to
// outlive the scenes.
engine::SceneObject& ZephraCloud::Globals::Host() {
  auto& host = Get().host;
  if (!host) {
    host = &engine::SceneObject::Create("QRT");
    host->SurviveSceneLoads();
  }
  return *host;
}

// Replaces a batcher that is already running. An interval of zero or less only removes it, so that
// there is none afterwards.
void ZephraCloud::Globals::StartPerfEvents(core::TimeInterval interval) {
  if (perfEvents) engine::SceneObject::DestroyNow(*perfEvents);
  if (interval.Ticks() <= 0) return;
  perfEvents = &Host().Add<PerfEventBatcher>([&](PerfEventBatcher& events) { events.Interval = interval; });
}

// ---- events

void ZephraCloud::LogEvent(const std::string& eventName, Attributes attributes) {
  if (!IsCollecting()) return;
  const EventBuilder* known = Globals::Get().templates.Find(eventName);
  if (!known) return EventBuilder(eventName, std::move(attributes)).LogNow();
  if (attributes.empty()) return known->LogNow();
  // Builds a separate event, so the additions don't stay in the template. The caller's attributes
  // come last and win over those of the same name: a template with level 2 and a call with more
  // give both, a call with level 7 gives 7.
  EventBuilder event(eventName, known->Attributes());
  for (const auto& [name, value] : known->Dimensions()) event.Dimension(name, value);
  for (const auto& [name, value] : attributes) event.Attribute(name, value);
  event.LogNow();
}

EventBuilder ZephraCloud::BuildEvent(std::string eventName, std::string_view basedOn) {
  const EventBuilder* known = Globals::Get().templates.Find(basedOn);
  return known ? known->MakeClone(std::move(eventName)) : EventBuilder(std::move(eventName));
}

EventBuilder ZephraCloud::BuildEvent(std::string eventName, const EventBuilder& basedOn) {
  // A builder without a name counts as no template at all.
  return basedOn.EventName().empty() ? EventBuilder(std::move(eventName))
                                     : basedOn.MakeClone(std::move(eventName));
}

EventBuilder ZephraCloud::GetEventTemplate(const std::string& eventName) {
  const EventBuilder* known = Globals::Get().templates.Find(eventName);
  return known ? *known : EventBuilder(eventName).SetAsTemplate();
}

bool ZephraCloud::DeleteEventTemplate(std::string_view eventName) {
  return Globals::Get().templates.Remove(eventName);
}

void ZephraCloud::ReceiveEventTemplate(const EventBuilder& event) {
  if (!IsCollecting()) return;
  auto& templates = Globals::Get().templates;
  const EventBuilder* known = templates.Find(event.EventName());
  // A builder that shares its pieces with the stored one is the same template handed in again.
  // Only a different one of that name loses something and earns the warning.
  if (known && !known->SharesPiecesWith(event)) {
    Tonsole::Warn(
        engine::Format("Clobbering previous \"{0}\" event template containing {1} attributes and {2} "
                       "dimension values.",
                       event.EventName(), known->Attributes().size(), known->Dimensions().size()),
        Current());
  }
  templates[event.EventName()] = event;
}

void ZephraCloud::ReceiveLogEvent(const EventBuilder& event, bool isRetry) {
  if (!IsCollecting()) return;
  Globals& globals = Globals::Get();
  if (globals.queue) {
    // The number is taken only when there is a queue to receive the event, so an event that is
    // dropped leaves no gap in the count.
    globals.queue->Receive(Schema::MakeEvent(event, globals.sessions.IncrementEventCounter()));
  } else if (!isRetry) {
    // Without a queue the event gets one more chance in the next frame and is then dropped. The
    // lambda holds its own copy, as the caller's builder may be gone by then.
    core::TInvoke::NextFrame([event] { ReceiveLogEvent(event, true); }, Current());
  }
}

DimensionMap& ZephraCloud::Dimensions() {
  return Schema::Dimensions();
}

void ZephraCloud::NotifyPushPreference(PushDeliveryStyle style) {
  Globals::Get().pushStyle = style;
}

void ZephraCloud::SendLogsNow(EgressFailurePolicy policy) {
  Globals& globals = Globals::Get();
  if (!IsCollecting() || !globals.queue) return;
  globals.queue->PostQueueNow(globals.endpoints, policy);
  if (policy != EgressFailurePolicy::BlitToDisk && policy != EgressFailurePolicy::OffloadToDisk) return;
  // Whoever is in a hurry may be gone before he hears of a failure.
  globals.queue->BlitToDisk(false);
  // The event counter lives with the sessions. It has to reach the disk along with the logs, or
  // the run after a kill would give out the same numbers again.
  globals.sessions.Serialize("SendLogsNow");
}

void ZephraCloud::NotifyLogsSent() {
  if (const ZephraCloud* settings = Current()) settings->m_OnLogsSent.TryInvoke();
}

void ZephraCloud::BackFillSchemaValue(std::string_view key, const engine::Value& value) {
  if (IsCollecting() && Globals::Get().queue) Globals::Get().queue->RemapBaseValue(key, value);
}

// ---- the start

void ZephraCloud::OnEnabled() {
  if (m_AutoInitialize) SetupAPIRequirements();
}

void ZephraCloud::SetupStaticEvents() {
  const ZephraCloud* settings = Current();
  // Without settings no queue is made, so events logged later are dropped after their one retry.
  if (!settings) return Schema::RequestGeoIP(core::TimeInterval::OfDays(30));
  if (!settings->m_OverrideApplicationEvents) {
    Globals::Host().Add<ApplicationEvents>();
    engine::Device::OnLowMemory() += Callback<>::To<&ZephraCloud::OnLowMemory>();
  }
  framework::EventCenter::RegisterEvent<framework::OnOptOutEvent>(Callback<>::To<&ZephraCloud::OnOptOut>());
  Schema::SetupDeviceSpyListener();
  if (settings->m_AutoInitialize) {
    // The settings may have done this already in OnEnabled(), so a second pass is expected here
    // and stays quiet.
    SetupAPIRequirements(true);
  } else {
    // Even when the upload is left to the caller there has to be a queue, so that events can wait
    // in it.
    RefreshLogQueueConfig();
  }
  if (IsCollecting()) Schema::RequestGeoIP(settings->m_GeoIPRequestInterval);
}

// Can be called again at any time: the queue takes over the current settings, but the ID,
// endpoints and key are settled only until the client is ready. After quitting it does no more
// than take the readiness back.
void ZephraCloud::SetupAPIRequirements(bool squelch) {
  Globals& globals = Globals::Get();
  ZephraCloud* settings = Current();
  if (globals.isCollectionDisabled) {
    globals.isReadyToUpload = false;
    return;
  }
  // Comes before the checks below, because refuse() needs the queue and changed settings should
  // reach it even when the client is ready.
  RefreshLogQueueConfig();
  if (globals.isReadyToUpload) {
    if (!squelch) Tonsole::Warn("SDK is already initialized.", settings);
    return;
  }
  // An ID like "com.example.game" is taken as it is; an empty one or "-com.example.game" gives way
  // to the program's own.
  const bool hasOwnId = !settings->m_AppBundleID.empty() && !settings->m_AppBundleID.starts_with('-');
  globals.appBundleID = hasOwnId ? settings->m_AppBundleID : engine::Device::Current().applicationId;
  globals.endpoints = settings->m_Endpoints;
  globals.endpoints.APIKey = settings->m_APIKey.empty()
                                 ? framework::GlobalContext::Environment().CurrentPlatform().zephraCloudApiKey
                                 : settings->m_APIKey;
  // A refusal stops the free posting but not the collecting. isReadyToUpload is still false here,
  // so the logs wait until a later run has what was missing.
  const auto refuse = [&](std::string_view what, const std::string& value) {
    Tonsole::Error(engine::Format("{0} \"{1}\" is invalid!", what, value), settings);
    globals.queue->CanPostFreely = false;
  };
  if (globals.appBundleID.empty()) return refuse("App bundle ID", globals.appBundleID);
  if (globals.endpoints.APIKey.empty()) return refuse("API key", globals.endpoints.APIKey);
  globals.isReadyToUpload = globals.endpoints.CanSend();
}

// Makes the queue once, then copies the settings into it on every call. That also sets
// CanPostFreely anew, which is why a refusal has to come after it. There must be settings, as
// Current() is used unchecked.
void ZephraCloud::RefreshLogQueueConfig() {
  Globals& globals = Globals::Get();
  if (!globals.queue) {
    globals.queue = &Globals::Host().Add<LogQueue>();
    engine::Facts::Add("logs_waiting", *globals.queue,
                       [&queue = *globals.queue] { return std::to_string(queue.CountWaiting()); });
    engine::Facts::Add("logs_sent", *globals.queue,
                       [&queue = *globals.queue] { return std::to_string(queue.CountSent()); });
  }
  const ZephraCloud& settings = *Current();
  globals.queue->PostInterval = settings.m_RuntimeUploadInterval;
  globals.queue->QueueCap = settings.m_LogQueueCapacity;
  globals.queue->CanPostFreely = settings.m_AutoStartRuntimeUploading;
}

// ---- what happens to the program

void ZephraCloud::OnFocusChanged(bool isFocused) {
  if (!IsCollecting()) return;
  if (isFocused) {
    AfterMultitaskIn();
  } else {
    BeforeMultitaskOut();
  }
}

void ZephraCloud::AfterMultitaskIn() {
  Globals& globals = Globals::Get();
  // Has to be read before Start() moves the sessions on: the close of a session is made with the
  // one before it.
  const Session predecessor = globals.sessions.Previous();
  const auto [started, previous] = globals.sessions.Start();
  const ZephraCloud* settings = Current();
  if (!settings) {
    return Tonsole::Warn("No ZephraCloud.asset instance! Was it removed from preloaded assets?");
  }
  // A batcher that is there already stays, so a changed interval doesn't reach it here.
  if (!globals.perfEvents) globals.StartPerfEvents(settings->m_BatchedPerfEventInterval);
  if (Schema::HasBeaverIssues()) Schema::InitBaseLog();
  if (settings->m_AutoInitialize) SetupAPIRequirements(true);
  if (!globals.queue) return;
  if (globals.isReadyToUpload) {
    if (settings->m_AutoLoadLogsFromDisk) globals.queue->StartLoadingFromDisk();
    if (settings->m_AutoStartRuntimeUploading) globals.queue->StartPostingQueue(globals.endpoints);
  }
  // Both are equal when the player was back in time and his session goes on. Then there is nothing
  // to tell.
  if (started == previous) return;
  // Closed is 0 when the end of the session isn't known, as after a kill in the foreground. Then
  // only the new start is told.
  if (previous.Closed > 0) globals.queue->Receive(Schema::MakeSessionClose(previous, predecessor));
  globals.queue->Receive(Schema::MakeSessionStart(started, previous));
}

void ZephraCloud::BeforeMultitaskOut() {
  Globals& globals = Globals::Get();
  // If the process dies in the background, the next run closes the session at this pause.
  if (!globals.sessions.IsEmpty()) globals.sessions.Pause();
  if (globals.queue) globals.queue->BlitToDisk(false);
}

void ZephraCloud::OnLowMemory() {
  // The system's warning alone isn't enough: the memory must really be low, and on the way out
  // there is nothing to gain.
  if (core::ActiveScene::IsQuitting() || !core::DeviceSpy::IsRAMLow()) return;
  if (Globals::Get().queue) Globals::Get().queue->OnLowMemory();
  InternalPools::Clear();
}

void ZephraCloud::OnQuitting() {
  // The order matters: the session is closed while collecting is still on, the tasks stop before
  // the last logs are written, and only then does the queue go. The flag comes last because
  // IsCollecting() reads it. The close itself is told by the next run.
  Globals& globals = Globals::Get();
  if (IsCollecting()) {
    if (!globals.sessions.IsEmpty()) globals.sessions.Close();
    if (globals.queue) {
      globals.queue->StopAllTasks();
      globals.queue->BlitToDisk(false);
    }
  }
  globals.queue = {};
  globals.isCollectionDisabled = true;
}

// The player takes back what has not been sent yet.
void ZephraCloud::OnOptOut() {
  if (Globals::Get().queue) Globals::Get().queue->Drop();
  Advanced::ClearDataOnDisk();
}

// ---- its state

bool ZephraCloud::IsCollecting() {
  // Asked anew on each call, so an opt-out takes effect at once, even for an event waiting for its
  // retry.
  return !Globals::Get().isCollectionDisabled && !framework::PrivacyHelper::Instance().IsOptOut();
}
bool ZephraCloud::IsReadyToUpload() {
  return Globals::Get().isReadyToUpload;
}
const std::string& ZephraCloud::AppBundleID() {
  return Globals::Get().appBundleID;
}
core::SerialVersion ZephraCloud::ClientVersion() {
  return Current() ? Current()->m_ClientVersion : core::SerialVersion::None;
}
std::string ZephraCloud::DataDirectory() {
  return engine::Folders::Data() + "/qrt";
}
PushDeliveryStyle ZephraCloud::PushStyle() {
  return Globals::Get().pushStyle;
}
const Endpoints& ZephraCloud::CurrentEndpoints() {
  return Globals::Get().endpoints;
}
SessionMan& ZephraCloud::Sessions() {
  return Globals::Get().sessions;
}

void ZephraCloud::Run(engine::FrameTask task) {
  // Without a queue the task is never started.
  if (Globals::Get().queue) Globals::Get().queue->StartTask(std::move(task));
}

}  // namespace analytics
