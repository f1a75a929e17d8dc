/*
 * Three endless loops press the game's own buttons for the bot: one deals with the popup opened
 * last, one clicks what a tutorial points at, and one opens the pass or the quests when something
 * can be claimed there. They share no fields and meet only through the popups. FetchingRewards
 * merely opens one and leaves the claiming to DealingPopup, so the two belong together. As none of
 * the loops returns, they run until their tasks are ended from outside.
 */
#include "game/automation/AutoPlayPopups.h"

#include "engine/scene/World.h"
#include "game/automation/AutoPlayAnswers.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/automation/AutoPlayUpgrades.h"
#include "game/boosts/RvBoostPopup.h"
#include "game/comeback/ComebackRewardPopup.h"
#include "game/liveevents/LiveEventBasePopup.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/BattlePassUiManager.h"
#include "game/pass/BuyBattlePassLevelPopup.h"
#include "game/pass/PassIntroduction.h"
#include "game/popups/SideMenu.h"
#include "game/quests/DailyQuestManager.h"
#include "game/save/Collections.h"
#include "game/stage/SceneLoader.h"
#include "game/terms/PopUpType.h"
#include "game/town/IdleIncomePanelElement.h"
#include "game/tutorial/TutorialGuideUI.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr double kAnswerTime = 0.5;
constexpr double kPatience = 20;  // with a popup that somebody else should answer
constexpr double kBetweenPopups = 2;
constexpr double kBetweenLooks = 20;

// Takes what a popup has for him. False for one that has nothing.
bool TakeRewards(BasePopup& popup) {
  if (auto* gift = dynamic_cast<ComebackRewardPopup*>(&popup)) {
    gift->OnClickClaimButton();
  } else if (auto* pass = dynamic_cast<BattlePassUiManager*>(&popup)) {
    // While the introduction runs, the button for the next level is pressed in place of claiming
    // everything.
    PassIntroduction::IsRunning() ? pass->NextLevelButton()->Click() : pass->GetAllReward();
  } else if (auto* level = dynamic_cast<BuyBattlePassLevelPopup*>(&popup)) {
    level->OnclickConfirm();
  } else if (popup.GetPopupType() == PopUpType::DailyQuest) {
    DailyQuestManager& quests = *DailyQuestManager::Instance();
    for (int i = 0; i < quests.SlotNum(); ++i) quests.Claim(i);
  } else if (popup.GetPopupType() == PopUpType::IdleIncome) {
    for (auto* store : popup.Owner().FindAll<IdleIncomePanelElement>()) store->OnClickClaimButton();
  } else if (auto* boost = dynamic_cast<RvBoostPopup*>(&popup)) {
    // The boost has to be on the list and a ticket at hand. Otherwise nothing is paid, but the
    // result is still true, so that the popup is closed soon and not waited for.
    const bool isWanted = Contains(AutoPlaySetting::Instance().AutoClaimUpgradeTypes, boost->Boost()) &&
                          Wallet::Of(CurrencyType::RvTicket).Has(1);
    if (isWanted) boost->Pay(RvPayment::Ticket);
  } else {
    // For these there is nothing to press. True only spares them the long wait before they are
    // closed.
    const PopUpType type = popup.GetPopupType();
    return type == PopUpType::BattlePassTutorial || type == PopUpType::BattlepassGachaResult ||
           type == PopUpType::NewStore || dynamic_cast<LiveEventBasePopup*>(&popup);
  }
  return true;
}

bool HasRewards(PopUpType type) {
  const DailyQuestManager* quests = DailyQuestManager::Instance();
  switch (type) {
    case PopUpType::DailyQuest: return quests && quests->IsInit() && quests->HasNews();
    case PopUpType::BattlePass: return BattlePassManager::Instance().UnclaimedRewardNum() > 0;
    default: return false;
  }
}

// Until it is gone, or another one waits in front of it.
engine::FrameTask LeaveToOthers(engine::Ref<BasePopup> popup) {
  // The wait also ends when another popup comes to the front, so that the new one is dealt with
  // first. The old one stays open and has its turn when it is in front again.
  const double latest = engine::Time::RealNow() + kPatience;
  co_await engine::Until([&popup, latest] {
    return !popup || popup.Get() != BasePopup::LastOpened() || engine::Time::RealNow() > latest;
  });
}

}  // namespace

engine::FrameTask AutoPlayPopups::DealingPopup() {
  while (true) {
    co_await engine::Until([] { return BasePopup::LastOpened() != nullptr; });
    const engine::Ref<BasePopup> popup = BasePopup::LastOpened();
    if (popup->GetPopupType() == PopUpType::Upgrade) {
      co_await upgrades_.BuyUpgrades();
      // He doesn't close this one himself. Without the wait the next round would find the same
      // popup in front and start buying again.
      co_await engine::Until([&popup] { return popup.Get() != BasePopup::LastOpened(); });
      continue;
    }
    // The list comes before TakeRewards, so a type that is put on it is answered and its branch
    // there isn't reached.
    if (Contains(AutoPlaySetting::Instance().AutoClosePopupTypes, popup->GetPopupType())) {
      co_await AutoPlayAnswers::Answer(popup);
    } else if (TakeRewards(*popup)) {
      co_await engine::RealSeconds(kAnswerTime);
    } else {
      co_await LeaveToOthers(popup);
    }
    // Asked again after the waits: by now the popup may be gone, or lie beneath another one that
    // must not lose its turn.
    if (popup && popup.Get() == BasePopup::LastOpened()) popup->OnClickCloseButton();
    co_await engine::RealSeconds(kBetweenPopups);
  }
}

// Nothing else can be done while the game points at a button. In the town the driver sees to that himself.
engine::FrameTask AutoPlayPopups::FollowingPointers() {
  while (true) {
    co_await engine::RealSeconds(kAnswerTime);
    if (SceneLoader::IsOverworld()) continue;
    engine::SceneObject* pointedAt = nullptr;
    engine::World::Visit<TutorialGuideUI>(
        [&](const TutorialGuideUI& guide) { pointedAt = guide.PointedAt(); });
    auto* button = pointedAt ? pointedAt->Find<engine::Button>() : nullptr;
    if (button && button->CanBePressed()) button->Click();
  }
}

engine::FrameTask AutoPlayPopups::FetchingRewards() {
  while (true) {
    co_await engine::Seconds(kBetweenLooks);
    const SideMenu* menu = SideMenu::Instance();
    // Nothing is opened on top of a popup that is still being dealt with.
    if (!menu || BasePopup::IsAnyPopupOpened()) continue;
    for (const PopUpType type : {PopUpType::BattlePass, PopUpType::DailyQuest, PopUpType::IapStore}) {
      engine::Button* button = menu->Find(type);
      if (button && button->CanBePressed() && HasRewards(type)) {
        button->Click();
        // One popup in each round, with the pass before the quests. What is left over is found 20
        // seconds later or after.
        break;
      }
    }
  }
}

}  // namespace game
