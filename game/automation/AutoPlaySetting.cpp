/*
 * Holds the one shared set of wishes for the bot, and starts or stops him by creating or
 * destroying the scene object that carries AIAutoPlay.
 */
#include "game/automation/AutoPlaySetting.h"

#include "engine/base/PerRun.h"
#include "game/automation/AIAutoPlay.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

engine::PerRun<AutoPlaySetting> setting;

}  // namespace

// The list of boosts starts out empty, so no ticket is spent on one until somebody adds it.
AutoPlaySetting::AutoPlaySetting()
    : AutoClosePopupTypes{PopUpType::RollingOffer,        PopUpType::DailySpin,      PopUpType::Reward,
                          PopUpType::StoreProgressReward, PopUpType::RateMe,         PopUpType::Store,
                          PopUpType::ChangePlayerName,    PopUpType::ChangeTownName, PopUpType::StarterPack,
                          PopUpType::Leaderboard} {}

AutoPlaySetting& AutoPlaySetting::Instance() {
  return *setting;
}

void AutoPlaySetting::StartAutoPlay() {
  if (!AIAutoPlay::Instance()) engine::SceneObject::Create("AiAutoPlay").Add<AIAutoPlay>();
}

void AutoPlaySetting::StopAutoPlay() {
  if (AIAutoPlay* bot = AIAutoPlay::Instance()) bot->Owner().DestroyNow();
}

}  // namespace game
