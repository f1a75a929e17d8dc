#include "analytics/LogQueue.h"

#include <algorithm>

#include "analytics/QRTClientException.h"
#include "analytics/Schema.h"
#include "analytics/ZephraCloud.h"
#include "core/Filesystem.h"
#include "core/JsonAuthority.h"
#include "core/Tonsole.h"
#include "core/device/GeoIP.h"
#include "engine/base/Clock.h"
#include "engine/net/Reachability.h"

namespace analytics {
namespace {

using core::JsonAuthority;
using engine::Value;

// How long posts wait for older logs that are still being read.
constexpr double kMostLoadingSeconds = 5;

size_t HashOf(const Log& log) {
  const auto* id = log["uuid"].As<std::string>();
  return id ? std::hash<std::string>()(*id) : 0;
}

// By their time. What comes from the disk was there before what is made in the same millisecond.
std::pair<int64_t, bool> PlaceOf(const Log& log) {
  const auto* millis = log["at_millis"].As<int64_t>();
  return {millis ? *millis : 0, !log.WasReadBack()};
}

// What was found since the start stays, also where each start is to find it anew.
void RequestCountry() {
  const ZephraCloud* settings = ZephraCloud::Current();
  if (!settings) return;
  const core::TimeInterval sinceStart(engine::Clock::RealTime() + engine::TimeSpan::FromSeconds(1));
  Schema::RequestGeoIP(std::max(settings->m_GeoIPRequestInterval, sinceStart));
}

void Report(const std::exception& failure) {
  core::Tonsole::NFE(failure, ZephraCloud::Current());
}

}  // namespace

LogQueue::LogQueue() : spilled_(ZephraCloud::DataDirectory() + "/logs") {}

LogQueue::~LogQueue() {
  for (const Post& post : posts_) engine::Http::Abort(post.request);
}

bool LogQueue::CanSendFreely() const {
  return CanPostFreely && engine::IsOnline();
}

size_t LogQueue::CountWaiting() const {
  size_t count = queued_.size();
  for (const Post& post : posts_) count += post.logs.size();
  return count;
}

// ---- intake

void LogQueue::Receive(Log log) {
  const size_t hash = HashOf(log);
  if (hash == 0 || deduper_.insert(hash).second) Enqueue(std::move(log));
}

void LogQueue::ReceiveBatch(const Value::List& items) {
  for (const Value& item : items) {
    if (const auto* fields = item.As<Value::Map>()) {
      Receive(Log(*fields));
    } else if (const auto* text = item.As<std::string>()) {
      if (const auto read = JsonAuthority::ReadDictionary(*text)) Receive(Log(*read));
    } else {
      Report(QRTClientException::In<LogQueue>("ReceiveBatch"));
    }
  }
}

void LogQueue::Enqueue(Log log) {
  queued_.push_back(std::move(log));
  if (QueueCap <= 0 || static_cast<int>(queued_.size()) < QueueCap) return;
  auto policy = EgressFailurePolicy::OffloadToDisk;
  if (hasFullDisk_) {
    policy = hasLowMemory_ ? EgressFailurePolicy::ReleaseFromQueue : EgressFailurePolicy::KeepInQueue;
  }
  // A backend that has just failed is left alone until the interval is over. It may be out of reach for days,
  // so what waits for it doesn't pile up here.
  if (!CanSendFreely() || isFailing_) {
    ExplicitEgressFailed(policy);
  } else if (posting_) {
    isExpedited_ = true;
  } else {
    PostQueueNow(ZephraCloud::CurrentEndpoints(), policy);
  }
}

void LogQueue::RemapBaseValue(std::string_view key, const Value& value) {
  for (Log& log : queued_) {
    if (log.Contains(key)) log.Set(key, value);
  }
}

// ---- posts

// The country belongs to every log, and older logs go first.
bool LogQueue::ShallWait() const {
  return core::DeviceSpy::GeoIP::IsFetching() || (loading_ && CanLoad());
}

void LogQueue::PostQueueNow(const Endpoints& endpoints, EgressFailurePolicy policy) {
  if (queued_.empty()) return;
  if (ShallWait()) {
    StartTask(PostQueueSoon(endpoints, policy));
  } else if (!TryPost(endpoints, policy)) {
    ExplicitEgressFailed(policy);
  }
}

engine::FrameTask LogQueue::PostQueueSoon(Endpoints endpoints, EgressFailurePolicy policy) {
  co_await engine::RealSeconds(0.02);
  if (!queued_.empty() && !TryPost(endpoints, policy)) ExplicitEgressFailed(policy);
}

void LogQueue::StartPostingQueue(const Endpoints& endpoints) {
  isFailing_ = false;
  if (!posting_) StartTask(posting_, PostQueueRoutine(endpoints));
}

engine::FrameTask LogQueue::PostQueueRoutine(Endpoints endpoints) {
  // Not among everything else that happens at the start.
  co_await engine::Frames(6);
  if (!engine::IsOnline()) co_await engine::Until(&engine::IsOnline);
  RequestCountry();
  const engine::Wait patience = engine::RealSeconds(kMostLoadingSeconds);
  co_await engine::Until([this, &patience] {
    return !ShallWait() || (patience.IsOver() && !core::DeviceSpy::GeoIP::IsFetching());
  });
  while (ZephraCloud::IsCollecting()) {
    isExpedited_ = false;
    if (queued_.empty()) {
      isFailing_ = false;  // what could find out whether it still does may lie on the disk
    } else {
      TryPost(endpoints, EgressFailurePolicy::KeepInQueue);
    }
    co_await engine::Until([this] { return isExpedited_ || posts_.empty(); });
    const engine::Wait interval = PostInterval.Yield();
    co_await engine::Until([this, &interval] { return isExpedited_ || interval.IsOver(); });
    if (engine::IsOnline()) RequestCountry();  // the last time may have been a bad moment
  }
}

// False when it can't be sent now. What makes no request at all is given up.
bool LogQueue::TryPost(const Endpoints& endpoints, EgressFailurePolicy policy) {
  if (!ZephraCloud::IsReadyToUpload() || !endpoints.CanSend() || !engine::IsOnline()) return false;
  if (Schema::HasBeaverIssues()) Schema::InitBaseLog();
  std::ranges::stable_sort(queued_, {}, &PlaceOf);
  const int number = ++postNumber_;
  const auto done = [self = engine::Ref(this), number](const engine::Http::Reply& reply) {
    if (self) self->OnReply(number, reply.IsSuccess());
  };
  engine::Http::Id request = 0;
  if (queued_.size() == 1) {
    request = endpoints.SendLog(queued_.front().ToJson(), done);
  } else {
    std::string batch;
    for (const Log& log : queued_) batch.append(batch.empty() ? R"({"data":[)" : ",").append(log.ToJson());
    request = endpoints.SendBatch(batch + "]}", done);
  }
  std::vector<Log> logs = std::exchange(queued_, {});
  if (request == 0) {
    Report(QRTClientException::In<LogQueue>("PostQueueNow"));
  } else {
    posts_.push_back({number, request, std::move(logs), policy});
  }
  return true;
}

void LogQueue::OnReply(int number, bool isSuccess) {
  const auto found = std::ranges::find(posts_, number, &Post::number);
  if (found == posts_.end()) return;
  Post post = std::move(*found);
  posts_.erase(found);
  isFailing_ = !isSuccess;
  if (isSuccess) {
    sent_ += static_cast<int>(post.logs.size());
    if (CountWaiting() == 0) spilled_.DeleteRead();
    ZephraCloud::NotifyLogsSent();
  } else {
    std::ranges::move(post.logs, std::back_inserter(queued_));
    ExplicitEgressFailed(post.policy);
  }
}

void LogQueue::ExplicitEgressFailed(EgressFailurePolicy policy) {
  switch (policy) {
    case EgressFailurePolicy::KeepInQueue: return;
    case EgressFailurePolicy::BlitToDisk: return BlitToDisk(false);
    case EgressFailurePolicy::OffloadToDisk: return BlitToDisk(true);
    case EgressFailurePolicy::ReleaseFromQueue: return queued_.clear();
  }
}

// ---- the disk

Value::List LogQueue::JoinAll() const {
  Value::List all;
  for (const Post& post : posts_) {
    for (const Log& log : post.logs) all.push_back(log.Join());
  }
  for (const Log& log : queued_) all.push_back(log.Join());
  return all;
}

void LogQueue::BlitToDisk(bool clear) {
  if (CountWaiting() == 0) return;
  if (Schema::HasBeaverIssues()) Schema::InitBaseLog();
  if (!spilled_.TryWrite(JoinAll(), clear)) {
    hasFullDisk_ = core::Filesystem::GetLastIOResult() == core::IOResult::DiskFull;
    isExpedited_ = hasFullDisk_ && CanSendFreely();
    return;
  }
  hasFullDisk_ = false;
  if (!clear) return;
  // They will come back from there as if they were new.
  for (const Log& log : queued_) deduper_.erase(HashOf(log));
  queued_.clear();
}

void LogQueue::StartLoadingFromDisk() {
  isFailing_ = false;
  spilled_.Find();
  if (!loading_) StartTask(loading_, LoadFilesRoutine());
}

// Only what can be sent soon is worth the memory.
bool LogQueue::CanLoad() const {
  const bool hasRoom = QueueCap <= 0 || static_cast<int>(queued_.size()) < QueueCap;
  return spilled_.HasUnread() && hasRoom && !isFailing_ && posts_.empty() && CanSendFreely();
}

// Reading, taking apart and taking in are a frame each. What can't be read by anybody counts as read.
engine::FrameTask LogQueue::LoadFilesRoutine() {
  for (;;) {
    co_await engine::Until([this] { return CanLoad(); });
    const auto text = spilled_.ReadNext();
    if (!text) continue;
    co_await engine::NextFrame();
    const auto logs = JsonAuthority::ReadArray(*text);
    co_await engine::NextFrame();
    if (logs) ReceiveBatch(*logs);
    spilled_.NoteRead();
    if (CountWaiting() == 0) spilled_.DeleteRead();
  }
}

// ---- ends

void LogQueue::OnLowMemory() {
  StopLoadingFromDisk();
  hasLowMemory_ = true;
}

void LogQueue::Drop() {
  StopAllTasks();
  for (const Post& post : posts_) engine::Http::Abort(post.request);
  posts_.clear();
  queued_.clear();
  deduper_.clear();
  spilled_.DeleteAll();
}

}  // namespace analytics
