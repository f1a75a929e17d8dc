#pragma once

#include <unordered_set>

#include "analytics/EgressFailurePolicy.h"
#include "analytics/Endpoints.h"
#include "analytics/Log.h"
#include "analytics/SpilledLogs.h"
#include "core/TimeInterval.h"
#include "engine/scene/Component.h"

namespace analytics {

// Holds the logs until the backend has them: posts them from time to time, several at once, and keeps on the
// disk what can't be sent. A log that it has seen is not taken again.
class LogQueue : public engine::Component {
 public:
  static engine::FieldList<LogQueue> Fields() { return {}; }

  LogQueue();
  ~LogQueue() override;

  core::TimeInterval PostInterval;
  int QueueCap = 0;  // with so many it posts at once; 0 for never
  bool CanPostFreely = false;
  // That, and a network.
  bool CanSendFreely() const;

  void Receive(Log log);
  // As a spill file holds them: objects, or texts of objects.
  void ReceiveBatch(const engine::Value::List& items);

  const std::vector<Log>& Logs() const { return queued_; }
  // With those that are on their way.
  size_t CountWaiting() const;
  int CountSent() const { return sent_; }

  void PostQueueNow(const Endpoints& endpoints, EgressFailurePolicy policy);
  // Posts at once, and then after each interval.
  void StartPostingQueue(const Endpoints& endpoints);
  void StopPostingQueue() { StopTask(posting_); }

  // Writes down everything that waits. A failure leaves the queue as it is.
  void BlitToDisk(bool clear);
  // Takes back what lies on the disk, a file at a time, as soon as it can be sent.
  void StartLoadingFromDisk();
  void StopLoadingFromDisk() { StopTask(loading_); }

  void OnLowMemory();
  // Forgets all logs, also those on their way and on the disk.
  void Drop();
  void RemapBaseValue(std::string_view key, const engine::Value& value);

 private:
  // A request under way, with the logs that it carries.
  struct Post {
    int number;
    engine::Http::Id request;
    std::vector<Log> logs;
    EgressFailurePolicy policy;
  };

  void Enqueue(Log log);
  bool ShallWait() const;
  void ExplicitEgressFailed(EgressFailurePolicy policy);
  bool TryPost(const Endpoints& endpoints, EgressFailurePolicy policy);
  void OnReply(int number, bool isSuccess);
  bool CanLoad() const;
  engine::Value::List JoinAll() const;

  engine::FrameTask PostQueueSoon(Endpoints endpoints, EgressFailurePolicy policy);
  engine::FrameTask PostQueueRoutine(Endpoints endpoints);
  engine::FrameTask LoadFilesRoutine();

  std::vector<Log> queued_;
  std::vector<Post> posts_;
  std::unordered_set<size_t> deduper_;  // hashes of the ids of all logs that were seen
  SpilledLogs spilled_;
  engine::TaskHandle posting_;
  engine::TaskHandle loading_;
  int postNumber_ = 0;
  int sent_ = 0;
  bool isExpedited_ = false;  // the posting task shall not wait any longer
  bool isFailing_ = false;    // the last post has come back
  bool hasFullDisk_ = false;
  bool hasLowMemory_ = false;
};

}  // namespace analytics
