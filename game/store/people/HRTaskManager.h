#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "framework/Singleton.h"
#include "game/store/people/WorkerTask.h"

namespace game {

class FoodProcessor;
class HRWorkerController;
class ResourceProcessor;
class Shelf;

// A job as it stands now, for whoever looks for a bug.
struct HRTaskWeightEntry {
  std::string taskId;
  WorkerTaskKind kind{};
  std::string dropOffNodeName;
  int itemId = -1;
  bool isAssigned = false;
  bool isValid = false;
  float weight = -1;  // of a valid one

  static HRTaskWeightEntry FromTask(const WorkerTask& task, bool isAssigned);
};

// The jobs of a store's hired workers. Each is either open or held by one of them, and comes back when he is
// done with it or gone.
class HRTaskManager : public framework::Singleton<HRTaskManager> {
 public:
  using Task = std::shared_ptr<WorkerTask>;

  void RegisterWorker(engine::Ref<HRWorkerController> worker) { workers.push_back(worker); }

  // Those that are there already stay.
  void RegisterTask(Task task);
  void RegisterStallTask(Shelf& shelf);
  void RegisterProductionInputTasks(FoodProcessor& processor);

  // Hands out the job that matters most, any of them when several do; none when nothing can be done.
  Task TryAssignHighestPriorityTask();
  void ReturnTaskToList(const Task& task);
  // Takes back what is held by nobody.
  void ReconcileOrphanedActiveTasks();

  int PendingCount() const { return static_cast<int>(pendingTasks.size()); }
  int ActiveCount() const { return static_cast<int>(activeTasksById.size()); }
  void FillInspectorWeightEntries(std::vector<HRTaskWeightEntry>& entries) const;

 protected:
  void Initialize() override;

 private:
  void OnSceneLoaded();
  Task GetHighestPriorityTask() const;
  bool IsPending(const std::string& taskId) const;

  std::vector<Task> pendingTasks;
  engine::OrderedMap<std::string, Task> activeTasksById;
  std::vector<engine::Ref<HRWorkerController>> workers;
};

}  // namespace game
