/*
 * Puts the pad for driving off below a given object and sends the player out to the town.
 * StartLoadCarNode copies the loaded pad and hands it this car; ChangeScene announces the
 * departure and then loads the overworld.
 */
#include "game/town/StaticPlayerCar.h"

#include "framework/EventCenter.h"
#include "game/services/FirebaseHelper.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/town/CarNode.h"
#include "game/town/TownEvents.h"

namespace game {
namespace {

const engine::Registered<StaticPlayerCar> registeredStaticPlayerCar;

}  // namespace

engine::FieldList<StaticPlayerCar> StaticPlayerCar::Fields() {
  return engine::Fields<&StaticPlayerCar::animator, &StaticPlayerCar::carNodeRef>();
}

void StaticPlayerCar::StartLoadCarNode(engine::SceneObject& target) {
  const auto place = [this, parent = engine::Ref(&target)](const engine::Template& pad) {
    // Loading may outlast that object; then no pad is made.
    if (!parent) return;
    pad->Copy(parent.Get(),
              [this](engine::SceneObject& copy) { copy.Find<CarNode>()->StaticPlayerCar = this; });
  };
  AddressableLoadManager::Instance().LoadSceneObject(carNodeRef, {this, place});
}

void StaticPlayerCar::Honk() {
  framework::EventCenter::PostEvent<OnPlayersCarHonks>();
}

void StaticPlayerCar::ChangeScene() {
  // Posted before the loading begins: a feast that is still running stops on it, and the town's
  // store page is asked for on it.
  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  SceneLoader::Instance().LoadScene(LoadSceneType::Overworld, true);
  FirebaseHelper::Instance().LogEvent("enter_overworld_map");
}

}  // namespace game
