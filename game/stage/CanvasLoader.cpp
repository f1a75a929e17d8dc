/*
 * Loads a canvas when started and lets its object outlive scene changes; CleanReloadEvent destroys
 * that object, as nothing else here would end it.
 */
#include "game/stage/CanvasLoader.h"

#include "framework/EventCenter.h"
#include "game/stage/StageEvents.h"

namespace game {
namespace {

const engine::Registered<CanvasLoader> registeredCanvasLoader;

}  // namespace

void CanvasLoader::OnCreated() {
  Owner().SurviveSceneLoads();
}

void CanvasLoader::OnStart() {
  framework::EventCenter::RegisterEvent<CleanReloadEvent, &CanvasLoader::OnCleanReload>(this);
  Load(canvasRef);
}

void CanvasLoader::OnCleanReload() {
  Owner().Destroy();
}

}  // namespace game
