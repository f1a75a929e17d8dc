#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/base/Object.h"
#include "engine/scene/FrameTask.h"

namespace core {

// What a frame task belongs to, so that it can be found again: an object, with which it ends, or a text. One
// without a key belongs to the runner.
class TaskKey {
 public:
  TaskKey() = default;
  TaskKey(const engine::Object* object) : key_(object ? object->GetId() : engine::Object::Id()) {}
  TaskKey(std::string text) : key_(std::move(text)) {}
  TaskKey(const char* text) : key_(std::string(text)) {}

  // Made of an object that there never was.
  bool IsMissing() const {
    const auto* object = std::get_if<engine::Object::Id>(&key_);
    return object && !*object;
  }
  // False once its object is gone, or when it is missing.
  bool IsAlive() const {
    const auto* object = std::get_if<engine::Object::Id>(&key_);
    return !object || (*object && engine::Object::IsAlive(*object));
  }
  bool operator==(const TaskKey&) const = default;

 private:
  std::variant<std::monostate, engine::Object::Id, std::string> key_;
};

// Runs frame tasks for those who are no components.
//
//   key_ = ActiveScene::FrameTasks().RunKeyed(PostLogs());
//   ActiveScene::FrameTasks().Halt(key_);
class IFrameTaskRunner {
 public:
  virtual ~IFrameTaskRunner() = default;

  // False when the task was refused: its object is gone, or the application is quitting.
  bool Run(engine::FrameTask task, TaskKey key = {});
  // Under a key of its own, which is empty when the task was refused.
  std::string RunKeyed(engine::FrameTask task);

  // Whether tasks with that key run, or wait for their start.
  virtual bool IsRunning(const TaskKey& key) const = 0;
  // Ends them all; false when there were none.
  virtual bool Halt(const TaskKey& key) = 0;
  // Those of every key.
  virtual void HaltAll() = 0;

 protected:
  virtual bool Start(engine::FrameTask task, TaskKey key) = 0;
};

// Keeps tasks for a runner that is not there yet.
class FrameTaskRunnerBuffer : public IFrameTaskRunner {
 public:
  bool IsRunning(const TaskKey& key) const override;
  bool Halt(const TaskKey& key) override;
  void HaltAll() override { queue_.clear(); }
  size_t Count() const { return queue_.size(); }

  // Hands everything over, in the order in which it came.
  void MoveTo(IFrameTaskRunner& runner);
  void Adopt(FrameTaskRunnerBuffer& other) {
    if (&other != this) other.MoveTo(*this);
  }

 protected:
  bool Start(engine::FrameTask task, TaskKey key) override;

 private:
  struct Queued {
    engine::FrameTask task;
    TaskKey key;
  };
  std::vector<Queued> queue_;
};

}  // namespace core
