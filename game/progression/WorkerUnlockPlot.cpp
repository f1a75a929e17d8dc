#include "game/progression/WorkerUnlockPlot.h"

#include "engine/ui/Icon.h"
#include "framework/EventCenter.h"
#include "game/progression/ProgressionEvents.h"
#include "game/store/building/InGameDataManager.h"
#include "game/texts/LocalizationHelperBase.h"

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
  InGameDataManager* catalogue = InGameDataManager::Instance();
  if (!MapConfigData || !catalogue || !workerIcon) return;
  portrait = MapConfigData->WorkerType;
  workerIcon->Owner().SetActive(false);
  const auto show = [this, type = portrait](const engine::Loaded<engine::Icon>& picture) {
    if (!workerIcon || type != portrait) return;
    picture->ShowOn(*workerIcon);
    workerIcon->Owner().SetActive(true);
  };
  catalogue->GetWorkerImage(*portrait, {this, show});
}

std::string WorkerUnlockPlot::DisplayName() const {
  return MapConfigData ? LocalizationHelperBase::GetText(engine::EnumText(MapConfigData->WorkerType)) : "";
}

void WorkerUnlockPlot::UpdateHeaderText() {
  if (workerNameText) workerNameText->Text = DisplayName();
}

void WorkerUnlockPlot::SendBuyNodeEvent() {
  framework::EventCenter::PostEvent<OnHireWorkerEvent>();
}

void WorkerUnlockPlot::ReturnToPool() {
  InGameDataManager* catalogue = InGameDataManager::Instance();
  if (catalogue && portrait) catalogue->ReleaseWorkerImage(*portrait);
  portrait.reset();
  UnlockPlot::ReturnToPool();
}

}  // namespace game
