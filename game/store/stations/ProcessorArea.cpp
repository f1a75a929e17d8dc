/*
 * Turns the station's second area into a visit: the player coming in has his load noted and the
 * animation played, and his leaving has the visit logged.
 */
#include "game/store/stations/ProcessorArea.h"

#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {
namespace {

const engine::Registered<ProcessorArea> registeredProcessorArea;

}  // namespace

void ProcessorArea::OnCreated() {
  // Until SetResourceProcessor has named a station there is nobody to pass visits to.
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
  resourceProcessor->SetPlayerInitNum();
  PlayAreaAnimation(true);
}

void ProcessorArea::OnAreaLeft(engine::Body& visitor) {
  if (!resourceProcessor || !MainPlayerController::IsPlayer(visitor)) return;
  PlayAreaAnimation(false);
  // The station logs only if something was exchanged since the last log.
  resourceProcessor->CheckIfLogInteract();
}

}  // namespace game
