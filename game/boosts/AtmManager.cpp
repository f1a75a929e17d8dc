#include "game/boosts/AtmManager.h"

#include "game/popups/UIManager.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"

namespace game {
// ---- when the game offers it by itself

namespace {

bool IsInStore() {
  return !SceneLoader::IsOverworld() && !SceneLoader::IsLiveEventLevel();
}
engine::FrameTask PrepareMachines() {
  AtmManager::Instance().Init();
  co_return;
}
const Offer machinesAreReady{OfferMoment::Hidden, 20, &IsInStore, &PrepareMachines};

}  // namespace

}  // namespace game
