#pragma once

#include "core/IFrameTaskRunner.h"
#include "core/Tomponent.h"

namespace core {

// A component that runs frame tasks for others. While it is disabled, it keeps what it is given for later.
// Its own tasks are those without a key.
class FrameTaskRunner : public Tomponent, public IFrameTaskRunner {
 public:
  static constexpr bool kOnlyOne = true;

  // With so many at once, each further one is worth a warning; 0 for none.
  int FrameTaskWarnThreshold = 16;
  // Otherwise it refuses tasks while it is disabled.
  bool QueueFrameTasksWhileDisabled = true;
  static auto Fields() {
    return engine::Fields<&FrameTaskRunner::FrameTaskWarnThreshold,
                          &FrameTaskRunner::QueueFrameTasksWhileDisabled>();
  }

  using engine::Component::IsRunning;
  using IFrameTaskRunner::Run;
  bool IsRunning(const TaskKey& key) const override;
  bool Halt(const TaskKey& key) override;
  void HaltAll() override;
  // Takes over what waits there; false when it can't.
  bool AdoptAndRun(FrameTaskRunnerBuffer& buffer);

  int ActiveFrameTaskCount() const { return engine::FrameTasks::CountOf(*this); }
  int QueuedFrameTaskCount() const { return static_cast<int>(buffer_.Count()); }

  void OnEnabled() override { AdoptAndRun(buffer_); }
  void OnDisabled() override;

 protected:
  bool Start(engine::FrameTask task, TaskKey key) override;

 private:
  struct Running {
    TaskKey key;
    engine::TaskHandle handle;
  };

  static engine::FrameTask Follow(engine::FrameTask task, TaskKey key);
  TaskKey Known(const TaskKey& key) const { return key == TaskKey(this) ? TaskKey() : key; }

  std::vector<Running> running_;  // and some that have ended since
  FrameTaskRunnerBuffer buffer_;
};

}  // namespace core
