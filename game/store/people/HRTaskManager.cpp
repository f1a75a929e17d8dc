/*
 * Keeps the jobs of the hired workers in two places: a list of open ones, and a map by id of those
 * handed out. Stations register jobs, an assignment moves one of the weightiest to the map, and
 * its return moves it back to the list. An id is in one place at most, which registering and
 * returning both check. Jobs aren't used up by being done; they stay until another scene is
 * loaded.
 */
#include "game/store/people/HRTaskManager.h"

#include <algorithm>
#include <limits>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/stage/StageEvents.h"
#include "game/store/people/HRWorkerController.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/Shelf.h"

namespace game {

HRTaskWeightEntry HRTaskWeightEntry::FromTask(const WorkerTask& task, bool isAssigned) {
  // An invalid job isn't asked for its weight and shows -1 instead.
  const bool isValid = task.IsValid();
  return {.taskId = task.TaskId,
          .kind = task.Kind,
          .dropOffNodeName = task.DropOffNode ? task.DropOffNode->Owner().Name : "-",
          .itemId = task.ItemId,
          .isAssigned = isAssigned,
          .isValid = isValid,
          .weight = isValid ? task.GetWeight() : -1};
}

void HRTaskManager::Initialize() {
  framework::EventCenter::RegisterEvent<OnSceneLoadedEvent, &HRTaskManager::OnSceneLoaded>(this);
  engine::Facts::Add("jobs", *this, [this] {
    std::vector<HRTaskWeightEntry> entries;
    FillInspectorWeightEntries(entries);
    std::string text;
    for (const auto& job : entries) {
      text += engine::Format("\n{0} @ {1}: {2:F2}{3}", job.taskId, job.dropOffNodeName, job.weight,
                             job.isAssigned ? " taken" : "");
    }
    return text;
  });
}

// The stations and workers of the new one make themselves known.
void HRTaskManager::OnSceneLoaded() {
  pendingTasks.clear();
  activeTasksById.clear();
  workers.clear();
}

// ---- jobs come

bool HRTaskManager::IsPending(const std::string& taskId) const {
  return std::ranges::any_of(pendingTasks, [&](const Task& task) { return task->TaskId == taskId; });
}

void HRTaskManager::RegisterTask(Task task) {
  // Known ids are ignored whether open or taken, so a station can register the same job again
  // without doubling it.
  if (!task || IsPending(task->TaskId) || activeTasksById.Contains(task->TaskId)) return;
  pendingTasks.push_back(std::move(task));
}

void HRTaskManager::RegisterStallTask(Shelf& shelf) {
  RegisterTask(WorkerTask::CreateStallTask(shelf));
}

void HRTaskManager::RegisterProductionInputTasks(FoodProcessor& processor) {
  // One job for each good: a processor that consumes two of them gets two, which different workers
  // can hold.
  for (const int itemId : processor.GetConsumeTypes()) {
    RegisterTask(WorkerTask::CreateProductionInputTask(processor, itemId));
  }
}

// ---- go to a worker

HRTaskManager::Task HRTaskManager::GetHighestPriorityTask() const {
  constexpr float kAsGood = 0.001f;
  std::vector<std::pair<float, Task>> candidates;
  float highest = std::numeric_limits<float>::lowest();
  for (const Task& task : pendingTasks) {
    const float weight = task->GetWeight();
    // The lowest float marks a job that can't be done now. Any other weight must come with a
    // DropOffNode, as that is used here without a check. Jobs that are already seen to are left
    // out as well.
    if (weight == std::numeric_limits<float>::lowest() || task->DropOffNode->IsSeenTo(task->ItemId)) continue;
    candidates.emplace_back(weight, task);
    highest = std::max(highest, weight);
  }
  // Has to wait until the highest weight is known. With 2.0, 1.9995 and 1.5 the limit is 1.999, so
  // the first two stay and chance decides between them.
  std::erase_if(candidates, [&](const auto& candidate) { return candidate.first < highest - kAsGood; });
  if (candidates.empty()) return nullptr;
  return candidates[engine::Random::Shared().Range(0, static_cast<int>(candidates.size()))].second;
}

HRTaskManager::Task HRTaskManager::TryAssignHighestPriorityTask() {
  // Comes first, so that abandoned jobs take part in this very choice.
  ReconcileOrphanedActiveTasks();
  const Task task = GetHighestPriorityTask();
  if (!task) return nullptr;
  // Leaves the list as it enters the map; otherwise a second worker could be given the same job.
  std::erase(pendingTasks, task);
  activeTasksById[task->TaskId] = task;
  return task;
}

// ---- and come back

void HRTaskManager::ReturnTaskToList(const Task& task) {
  if (!task) return;
  activeTasksById.Remove(task->TaskId);
  // Goes to the end of the list, unless an open job has its id already.
  if (!IsPending(task->TaskId)) pendingTasks.push_back(task);
}

void HRTaskManager::ReconcileOrphanedActiveTasks() {
  // Compares the job itself, not its id. Workers who are gone count as holding nothing.
  const auto isHeld = [this](const Task& task) {
    return std::ranges::any_of(workers,
                               [&](const auto& worker) { return worker && worker->CurrentTask() == task; });
  };
  // Collected first, because ReturnTaskToList removes from the map that the loop goes through.
  std::vector<Task> orphans;
  for (const auto& [id, task] : activeTasksById) {
    if (!isHeld(task)) orphans.push_back(task);
  }
  for (const Task& task : orphans) {
    // Whoever set this mark can't clear it any more, and the job is open again.
    task->SetIsWorkerHandling(false);
    ReturnTaskToList(task);
  }
}

void HRTaskManager::FillInspectorWeightEntries(std::vector<HRTaskWeightEntry>& entries) const {
  for (const Task& task : pendingTasks) entries.push_back(HRTaskWeightEntry::FromTask(*task, false));
  for (const auto& [id, task] : activeTasksById) entries.push_back(HRTaskWeightEntry::FromTask(*task, true));
}

}  // namespace game
