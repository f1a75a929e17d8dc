/*
 * Puts the player's car into the scene at most once and lets others call it up. LoadCarObject asks
 * for the template, and the callback parks a copy and keeps its StaticPlayerCar. A call that comes
 * in between is remembered in isCarCalled and answered as soon as the car is parked. The camera
 * event and the feast are two ways to mark an opening, the first being the fallback for the
 * second.
 */
#include "game/town/OverworldEntranceLoader.h"

#include "game/save/SaveDataManager.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/Offers.h"
#include "game/store/building/CameraPanManager.h"
#include "game/town/StaticPlayerCar.h"
#include "game/town/StoreFeast.h"

namespace game {
namespace {

const engine::Registered<OverworldEntranceLoader> registeredOverworldEntranceLoader;

constexpr float kSecondsToSeeCar = 2.3f;  // come, honk and stand there

void GoOnWithPopups() {
  Offers::Begin(OfferMoment::Purchase);
}

}  // namespace

engine::FieldList<OverworldEntranceLoader> OverworldEntranceLoader::Fields() {
  return engine::Fields<&OverworldEntranceLoader::carRef, &OverworldEntranceLoader::carTransform,
                        &OverworldEntranceLoader::carNodeTransform>();
}

void OverworldEntranceLoader::OnCreated() {
  MonoInstance::OnCreated();
  IWayOut::SetCurrent(engine::Ref<IWayOut>(this));
}

// Whoever has another store has come by car, and finds it where he left it.
void OverworldEntranceLoader::OnStart() {
  if (SaveDataManager::Instance().UnlockedMapSaveData().size() > 1) LoadCarObject();
}

void OverworldEntranceLoader::LoadCarObject() {
  // The flag is set when the load begins, not when it ends, so a second request during the load
  // doesn't bring a second car.
  if (std::exchange(isLoaded, true)) return;
  const auto park = [this](const engine::Template& car) {
    playerCar = car->Copy(carTransform.Get()).FindBelow<StaticPlayerCar>();
    if (!playerCar) return;
    playerCar->StartLoadCarNode(*carNodeTransform);
    if (isCarCalled) playerCar->DriveUp();
  };
  AddressableLoadManager::Instance().LoadSceneObject(carRef, {this, park});
}

void OverworldEntranceLoader::PlayCameraEvent() {
  CameraPanManager* camera = CameraPanManager::Instance();
  // Without a camera nothing would ever call back, so the purchase offers begin at once.
  if (!camera) return GoOnWithPopups();
  camera->SetUpCameraEvent(carNodeTransform.Get(), kSecondsToSeeCar,
                           engine::Callback<>::To<&GoOnWithPopups>());
}

void OverworldEntranceLoader::Celebrate(MapName opened) {
  auto* feast = Find<StoreFeast>();
  feast ? feast->Begin(opened) : PlayCameraEvent();
}

bool OverworldEntranceLoader::CallCar() {
  if (playerCar) {
    playerCar->DriveUp();
  } else {
    // A call is kept only if a load has begun. Before that it is dropped, and the caller learns so
    // from the false below.
    isCarCalled = isLoaded;
  }
  return isLoaded;
}

}  // namespace game
