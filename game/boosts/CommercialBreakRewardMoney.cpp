/*
 * Pays for a commercial break and shows the cash on its way to the player. PayForBreak puts the
 * sum into the event and the wallet first; the component then reads it from the same event,
 * fetches a note for each spot on the floor and lets Fly move it. The flight is for show, so
 * breaking it off in OnRelease costs the player nothing. Notes are borrowed from the pool and
 * listed in moneyInAir until they go back.
 */
#include "game/boosts/CommercialBreakRewardMoney.h"

#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/boosts/CommercialBreakRewardConfigTable.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/ResourceObjectPool.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

using engine::SceneObject;
using framework::EventCenter;

const engine::Registered<CommercialBreakRewardMoney> registeredCommercialBreakRewardMoney;

constexpr float MOVE_MONEY_TO_GROUND_TIME = 0.75f;
constexpr float SCALE_UP_TIME = 1;
constexpr float kRest = 0.25f;
constexpr float MOVE_MONEY_TO_PLAYER_TIME = 0.5f;

}  // namespace

engine::FieldList<CommercialBreakRewardMoney> CommercialBreakRewardMoney::Fields() {
  using M = CommercialBreakRewardMoney;
  return engine::Fields<&M::spawnMoneyTransform, &M::floorMoneyTransforms, &M::moneyHeightCurve,
                        &M::moneyScaleCurve>();
}

void CommercialBreakRewardMoney::OnStart() {
  if (!EnableFeatureTable::EnableCommercialBreakWithReward()) return;
  EventCenter::RegisterEvent<OnInterstitialSuccess, &CommercialBreakRewardMoney::OnSuccess>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CommercialBreakRewardMoney::OnRelease>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &CommercialBreakRewardMoney::OnRelease>(this);
}

void CommercialBreakRewardMoney::OnSuccess(OnInterstitialSuccess& event) {
  ResourceObjectPool* pool = ResourceObjectPool::Instance();
  // The sum is below 1 when nothing was paid, for instance because the table is empty.
  if (!pool || event.RewardMoney < 1) return;
  GameJoystick::OnCommercialBreakReward(true);
  for (size_t i = 0; i < floorMoneyTransforms.size(); ++i) {
    // The sum is copied into the callback, because the event is a reference that may be gone by
    // the time the note arrives.
    pool->FetchObjectFromPool(Constant::MONEY_ITEM_ID, *spawnMoneyTransform,
                              {this, [this, i, reward = event.RewardMoney](SceneObject& note) {
                                 moneyInAir.emplace_back(&note);
                                 StartTask(Fly(&note, i, reward));
                               }});
  }
}

// Each note is given the whole reward, not a share, as it serves just to work out the earlier
// balance. The note may vanish during a wait, so both loops check it again before each step.
engine::FrameTask CommercialBreakRewardMoney::Fly(engine::Ref<SceneObject> note, size_t index, int reward) {
  const glm::vec3 start = spawnMoneyTransform->Position();
  const SceneObject& spot = *floorMoneyTransforms[index];
  note->SetRotation(spot.Rotation());
  // The flight ends after 0.75 seconds and the scaling after 1, so with the rest the note lies
  // still for the last half second of 1.25.
  for (float time = 0; time < SCALE_UP_TIME + kRest && note; time += engine::Time::Delta()) {
    const float part = std::min(1.0f, time / MOVE_MONEY_TO_GROUND_TIME);
    note->SetPosition(glm::mix(start, spot.Position(), part) + glm::vec3(0, moneyHeightCurve.At(part), 0));
    note->SetLocalScale(glm::vec3(moneyScaleCurve.At(std::min(1.0f, time))));
    co_await engine::NextFrame();
  }
  for (float time = 0; time < MOVE_MONEY_TO_PLAYER_TIME && note; time += engine::Time::Delta()) {
    // Looked up in each frame, so the note follows him as he moves; if he is gone, it goes
    // straight back to the pool.
    const MainPlayerController* player = MainPlayerController::Instance();
    if (!player) break;
    // Squared below for a slow start: after half the time the note has covered a quarter of the
    // way.
    const float part = time / MOVE_MONEY_TO_PLAYER_TIME;
    note->SetPosition(
        glm::mix(spot.Position(), player->Owner().Position() + glm::vec3(0, 1, 0), part * part));
    co_await engine::NextFrame();
  }
  // Taken off the list before it goes back, so OnRelease can't return it a second time.
  std::erase(moneyInAir, note);
  if (note) ResourceObjectPool::Instance()->ReturnObjectToPool(Constant::MONEY_ITEM_ID, *note);
  const Wallet money = Wallet::Of(CurrencyType::Money);
  // Just the first note does this, or the count would start over with each landing. The reward is
  // in the wallet already: with 500 there and a reward of 40, it counts up from 460.
  if (index == 0) money.ShowFrom(money.Amount() - reward);
  // The last one lets him go; where there is only one, the banner does.
  if (index > 0 && index + 1 == floorMoneyTransforms.size()) GameJoystick::OnCommercialBreakReward(false);
}

void CommercialBreakRewardMoney::OnRelease() {
  // Comes first, so that no flight goes on moving a note that is back in the pool.
  StopAllTasks();
  GameJoystick::OnCommercialBreakReward(false);  // nobody lands any more who would let him go
  ResourceObjectPool* pool = ResourceObjectPool::Instance();
  for (const auto& note : std::exchange(moneyInAir, {})) {
    if (note && pool) pool->ReturnObjectToPool(Constant::MONEY_ITEM_ID, *note);
  }
}

// ---- what a break brings

namespace {

// Before all who thank for it.
void PayForBreak(OnInterstitialSuccess& event) {
  // A sum that is already set was given by someone else, and isn't paid twice.
  if (event.RewardMoney > 0 || !EnableFeatureTable::EnableCommercialBreakWithReward()) return;
  event.RewardMoney = CommercialBreakRewardConfigTable::Instance().GetRandomRewardMoney();
  Wallet::Of(CurrencyType::Money).Keep(event.RewardMoney);
}
const framework::Hears<OnInterstitialSuccess, &PayForBreak> paysForBreak;

}  // namespace

}  // namespace game
