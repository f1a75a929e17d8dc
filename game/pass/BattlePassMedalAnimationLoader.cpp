/*
 * Plays the flight of earned medals to the pass icon. The template is requested from the load
 * manager, and a copy placed under the UI manager's object receives the count, the target and the
 * callback. On a weak device or an inactive owner, an event that updates the icon's progress is
 * posted instead and endCallback isn't called.
 */
#include "game/pass/BattlePassMedalAnimationLoader.h"

#include "framework/EventCenter.h"
#include "game/pass/BattlePassCollectMedalAnimation.h"
#include "game/pass/PassEvents.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<BattlePassMedalAnimationLoader> registeredBattlePassMedalAnimationLoader;

}  // namespace

void BattlePassMedalAnimationLoader::LoadAnim(int medalNum, engine::Callback<> endCallback) {
  if (!PlayerPrefsProperties::IsBattlepassUnlocked()) return;
  if (WeakDevice::Is() || !Owner().IsActive()) {
    return framework::EventCenter::PostEvent<UpdateBattlePassIconProgress>();
  }
  const auto start = [this, medalNum, endCallback](const engine::Template& burst) {
    UIManager* interface = UIManager::Instance();
    // The UI manager may be absent when the template arrives; nothing is copied then.
    if (!interface) return;
    auto* medals = burst->Copy(&interface->Owner()).Find<BattlePassCollectMedalAnimation>();
    medals->PlayAnim(medalNum, battlePassIconTransform, endCallback);
  };
  AddressableLoadManager::Instance().LoadSceneObject(unlockCollectMedalAnimRef, {this, start});
}

}  // namespace game
