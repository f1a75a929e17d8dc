/*
 * Leads the player from the explanation to the purchase and on to the reward. The steps share
 * isRunning, which takes its value from whether somebody agreed to point at the button, so without
 * a listener the introduction lets go.
 */
#include "game/pass/PassIntroduction.h"

#include "framework/EventCenter.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/BattlePassUiManager.h"
#include "game/pass/PassEvents.h"
#include "game/pass/PassProperties.h"
#include "game/popups/UIManager.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

constexpr float kSecondsToExplanation = 0.3f;
constexpr float kSecondsToPurchase = 0.4f;  // until the question has come up

// The event is posted by reference and read straight afterwards, so a listener has to answer
// before PostEvent returns.
bool Point(engine::Button* button) {
  PointAtButtonEvent event{.Button = button};
  framework::EventCenter::PostEvent(event);
  return event.IsPointing;
}

}  // namespace

bool PassIntroduction::IsDue() {
  return PlayerPrefsProperties::isFirstBattlepassSkip() && GameConfigTable::CanStartBattlepassTutorial() &&
         !BattlePassManager::Instance().isMaxLevel();
}

engine::FrameTask PassIntroduction::Begin() {
  *isRunning = true;
  co_await engine::Seconds(kSecondsToExplanation);
  UIManager::Instance()->OpenPopUp(PopUpType::BattlePassTutorial);
  co_await BasePopup::UntilClosed(PopUpType::BattlePassTutorial);
  // Looked up only now, as the pass may have been closed during the waits.
  BattlePassUiManager* pass = BattlePassUiManager::Instance();
  if (!pass || !IsDue()) co_return End();  // he has found the next level before it was explained
  pass->skipTutorialInfo->SetActive(true);
  *isRunning = Point(pass->NextLevelButton());
}

engine::FrameTask PassIntroduction::PointAtPurchase(engine::Ref<engine::Button> button) {
  co_await engine::Seconds(kSecondsToPurchase);
  // During the wait the button may have gone or End may have been called; then nothing is pointed
  // at.
  if (button && *isRunning) *isRunning = Point(button.Get());
}

void PassIntroduction::PointAtReward() {
  // Ends first and ignores the answer below, so the reward is pointed at without holding him.
  End();
  if (BattlePassUiManager* pass = BattlePassUiManager::Instance()) Point(pass->LastRewardButton());
}

}  // namespace game
