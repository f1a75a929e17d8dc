/*
 * Puts the portrait and name of the worker for hire on a pad that otherwise works as the common
 * plot does. The portrait is looked up by the worker type in the node's table data, so it comes
 * after the base's set-up.
 */
#include "game/progression/WorkerUnlockPlot.h"

#include "framework/EventCenter.h"
#include "game/progression/ProgressionEvents.h"
#include "game/store/building/InGameDataManager.h"

namespace game {
namespace {

const engine::Registered<WorkerUnlockPlot> registeredWorkerUnlockPlot;

}  // namespace

engine::FieldList<WorkerUnlockPlot> WorkerUnlockPlot::Fields() {
  return UnlockPlot::Fields() +
         engine::Fields<&WorkerUnlockPlot::workerIcon, &WorkerUnlockPlot::workerNameText>();
}

void WorkerUnlockPlot::Init(const std::string& key, bool isInit) {
  UnlockPlot::Init(key, isInit);
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  // Without data, catalogue or icon the pad simply goes without a portrait.
  if (!MapConfigData || !catalogue || !workerIcon) return;
  workerIcon->Owner().SetActive(true);
  workerIcon->Show(catalogue->GetWorkerImage(MapConfigData->WorkerType));
}

void WorkerUnlockPlot::UpdateHeaderText() {
  if (workerNameText) workerNameText->Text = DisplayName();
}

void WorkerUnlockPlot::SendBuyNodeEvent() {
  framework::EventCenter::PostEvent<OnHireWorkerEvent>();
}

}  // namespace game
