/*
 * Waits until the player holds something that nothing around him wants, then has the camera show
 * him the closest trash bin. Picking things up and putting them on a shelf both run CheckHands,
 * which gives up at the first reason against the hint and so tries again at the next such event.
 * Once the camera calls OnShown, the hint is stored as given and the component removes itself.
 */
#include "game/tutorial/SideTutorial.h"

#include "framework/EventCenter.h"
#include "game/stage/Occupation.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/TrashBin.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tutorial/TutorialProperties.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<SideTutorial> registeredSideTutorial;

}  // namespace

void SideTutorial::OnCreated() {
  // Switched off or already seen, it goes before it listens to anything.
  if (!EnableFeatureTable::EnableTrashCanTutorial() || PlayerPrefsProperties::IsTrashCanTutorialCompleted()) {
    return engine::SceneObject::Destroy(*this);
  }
  MonoInstance::OnCreated();
  EventCenter::RegisterEvent<OnItemsPickedUp, &SideTutorial::CheckHands>(this);
  EventCenter::RegisterEvent<OnItemsPlacedInShelf, &SideTutorial::CheckHands>(this);
}

void SideTutorial::CheckHands() {
  const MainPlayerController* player = MainPlayerController::Instance();
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  CameraPanManager* camera = CameraPanManager::Instance();
  // isPanning keeps a second hint from being asked for while the first is under way.
  if (isPanning || !player || !stations || !camera || player->GetInHandItemNum() == 0) return;
  if (Occupation::IsAny()) return;  // he may be paying for something
  const int lowest = player->InHandItems()->GetFirstItemType();
  const int topmost = player->InHandItems()->GetLastItemType();
  const auto isWanted = [&](int itemId) {
    // A helper may be about to fill that place, but there is room yet.
    const ResourceProcessor* next = FindNextTaker(itemId, player->Owner().Position());
    const bool hasRoom = next && next->GetAvailableConsumeItemNum(itemId) > 0;
    return hasRoom || FindGoodsTaker(itemId) || FindTakerOutside(itemId);
  };
  // Only the two ends of the pile are looked at, and one that is wanted is enough to hold the hint
  // back. With corn below and an egg on top, a shelf for corn will do.
  if (isWanted(lowest) || isWanted(topmost)) return;
  // The hint waits for a store that has a bin, and for a player who hasn't just been led away.
  TrashBin* bin = stations->GetClosestTrashBin(player->Owner().Position());
  if (!bin || camera->HasJustRidden()) return;
  // Set before the camera is asked, so that an event during the ride already finds it true.
  isPanning = true;
  camera->SetUpTrashBinTutorialCameraEvent(bin, engine::Callback<>::To<&SideTutorial::OnShown>(this));
}

void SideTutorial::OnShown() {
  // Stored only after the bin was shown, so a player who leaves before that gets the hint another
  // time.
  PlayerPrefsProperties::IsTrashCanTutorialCompleted.Set(true);
  engine::SceneObject::Destroy(*this);
}

}  // namespace game
