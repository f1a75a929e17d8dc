/*
 * Tells a station when the player steps into or out of its area. The collider stays off until
 * SetResourceProcessor names the station, and visitors other than the player are ignored.
 */
#include "game/store/ProcessorArea.h"

#include "game/store/MainPlayerController.h"
#include "game/store/ResourceProcessor.h"

namespace game {
namespace {

const engine::Registered<ProcessorArea> registered;

}  // namespace

void ProcessorArea::OnCreated() {
  if (areaCollider) areaCollider->SetEnabled(false);
}

void ProcessorArea::SetResourceProcessor(ResourceProcessor& station) {
  resourceProcessor = &station;
  if (areaCollider) areaCollider->SetEnabled(true);
}

void ProcessorArea::PlayAreaAnimation(bool isEnter) {
  if (resourceProcessor) resourceProcessor->PlayAreaAnim(isEnter);
}

void ProcessorArea::OnAreaEntered(engine::Body& visitor) {
  if (!resourceProcessor || !MainPlayerController::IsPlayer(visitor)) return;
  // Noted on entry, so that CheckIfLogInteract on leaving has the start of the visit to go by.
  resourceProcessor->SetPlayerInitNum();
  PlayAreaAnimation(true);
}

void ProcessorArea::OnAreaLeft(engine::Body& visitor) {
  if (!resourceProcessor || !MainPlayerController::IsPlayer(visitor)) return;
  PlayAreaAnimation(false);
  resourceProcessor->CheckIfLogInteract();
}

}  // namespace game
