#include "game/store/goods/ItemArea.h"

#include "framework/BvDebug.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {
namespace {

const engine::Registered<ItemArea> registeredItemArea;

}  // namespace

void ItemArea::OnCreated() {
  if (areaCollider) areaCollider->SetEnabled(false);
}

void ItemArea::Init(ResourceProcessor& station) {
  resourceProcessor = &station;
  if (areaCollider) areaCollider->SetEnabled(true);
}

void ItemArea::OnAreaEntered(engine::Body& visitor) {
  if (!resourceProcessor || !MainPlayerController::IsPlayer(visitor)) return;
  MainPlayerController::Instance()->OnEnterResourceProcessor(*resourceProcessor, itemId);
  resourceProcessor->PlayResourceUiAnim(itemId, true);
}

void ItemArea::OnAreaLeft(engine::Body& visitor) {
  if (!resourceProcessor || !MainPlayerController::IsPlayer(visitor)) return;
  MainPlayerController::Instance()->OnExitResourceProcessor(*resourceProcessor, itemId);
  resourceProcessor->PlayResourceUiAnim(itemId, false);
}

ItemAreaDict::ItemAreaDict(const std::vector<engine::Ref<ItemArea>>& areas, ResourceProcessor& station) {
  for (const auto& area : areas) {
    if (!area) continue;
    itemAreaDict[area->ItemId()] = area;
    area->Init(station);
  }
}

glm::vec3 ItemAreaDict::GetWorkPoint(int itemId, const glm::vec3& defaultPosition) const {
  const auto* area = itemAreaDict.Find(itemId);
  if (!area) {
    framework::BvDebug::LogErrorFormat("ConsumeArea", "Not available type in resource processor!! Id: {0}",
                                       itemId);
    return defaultPosition;
  }
  const engine::SceneObject* point = *area ? (*area)->WorkerPoint() : nullptr;
  return point ? point->Position() : defaultPosition;
}

ItemArea* ItemAreaDict::Find(int itemId) const {
  const auto* area = itemAreaDict.Find(itemId);
  return area ? area->Get() : nullptr;
}

}  // namespace game
