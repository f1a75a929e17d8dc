/*
 * Shows the day's quests in a popup, pays the gems for the whole day, and tells the game when to
 * offer the popup and its menu entry. DailyQuestManager holds the quests; the popup reads them
 * from it when it opens, when a quest is claimed and when the set is refreshed. Once all are
 * claimed, ShowDay starts ClaimDay, which pays after a short wait and calls ShowDay again. The
 * offers at the end work with saved flags: UnlockQuests sets them, and opening the popup clears
 * the one for unseen quests.
 */
#include "game/quests/DailyQuestPopup.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/pass/PassEvents.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/quests/DailyQuestElement.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/QuestEvents.h"
#include "game/quests/QuestProperties.h"
#include "game/save/LoginDay.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<DailyQuestPopup> registeredDailyQuestPopup;
engine::PerRun<bool> wasShown;
// Since they were unlocked.
const SavedValue<bool> areQuestsUnseen{"AreDailyQuestsUnseen"};

// For this long the close button does nothing, because isBusy is set.
constexpr float kSecondsToDayReward = 1;

// Showing the popup fills in loadingTime and leaves shownTime at 0; a choice and the closing do it
// the other way round.
void Log(const std::string& state, const std::string& choice, float loadingTime, float shownTime) {
  Localytics::Log_InteractWithPopUp(state, "daily_quest_pop_up", choice, "mainmenu", loadingTime, shownTime,
                                    "none");
}

// By their places in the day: what can be claimed comes first, what was claimed last.
std::vector<int> GetArrangedTaskList(const DailyQuestManager& quests) {
  // Holds the manager's own places, not a new count, so that a row still claims the right quest
  // after sorting. Places whose quest the game no longer knows are left out.
  std::vector<int> order;
  for (int i = 0; i < quests.SlotNum(); ++i) {
    if (quests.GetTodayQuestData(i)) order.push_back(i);
  }
  // IsClaimed has to be asked first, since a claimed quest is complete, too. The sort is stable:
  // with place 0 claimed, 2 complete and 1 and 3 still open, the order is 2, 1, 3, 0.
  std::ranges::stable_sort(order, {}, [&quests](int i) {
    return quests.IsClaimed(i) ? 2 : quests.IsComplete(i) ? 0 : 1;
  });
  return order;
}

}  // namespace

void DailyQuestPopup::SetPopupType() {
  popUpType = PopUpType::DailyQuest;
}

engine::FieldList<DailyQuestPopup> DailyQuestPopup::Fields() {
  return BasePopup::Fields() +
         engine::Fields<&DailyQuestPopup::canvasGroup, &DailyQuestPopup::dailyQuests,
                        &DailyQuestPopup::gemRewardText, &DailyQuestPopup::refreshRemainTimeText,
                        &DailyQuestPopup::progressBar, &DailyQuestPopup::progressText,
                        &DailyQuestPopup::claimBtn, &DailyQuestPopup::claimedObj>();
}

bool DailyQuestPopup::isFirstTimeShowing() {
  return !*wasShown;
}

void DailyQuestPopup::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) {
  DailyQuestManager* quests = DailyQuestManager::Instance();
  // The quests may have become possible since the last try, so this tries again before giving up.
  // When there are still none, onClose is called and onShow is not.
  if (quests) quests->Init();
  if (!quests || !quests->IsInit()) {
    ReturnPopupToPool();
    return onClose();
  }
  Log("show", "show", SecondsSinceClick(), 0);
  StampStartTime();
  // Both flags are cleared before SideMenu::Refresh, because the menu entry takes its news from
  // the first. The second ends the offer that introduces the quests.
  Saved::IsNewDailyQuestAvailable.Set(false);
  areQuestsUnseen.Set(false);
  EventCenter::PostEvent<OnOpenDailyQuestPopup>();
  SideMenu::Refresh();
  BasePopup::ShowPopUp(std::move(onShow), std::move(onClose));
  ShowQuests();
  StartTask(CountDown());
  EventCenter::RegisterEvent<OnClaimDailyQuestTaskReward>(
      {this, [this](OnClaimDailyQuestTaskReward&) { OnQuestClaimed(); }});
  EventCenter::RegisterEvent<OnDailyQuestRefresh, &DailyQuestPopup::ShowQuests>(this);
  EventCenter::RegisterEvent<HideDailyQuestPopupEvent, &DailyQuestPopup::OnHide>(this);
  EventCenter::RegisterEvent<OnClickDailyQuestButtonEvent, &DailyQuestPopup::OnChoice>(this);
  *wasShown = true;
  Saved::IsDailyQuestPopupOpenedToday.Set(true);
  if (auto* bars = CurrencyUIController::Instance()) bars->ShowUI(CurrencyUIController::mainGameUIs, false);
}

// ---- what it shows

void DailyQuestPopup::ShowQuests() {
  // Rows without a quest get -1 for a place. This also runs on OnDailyQuestRefresh, so a popup
  // that is open at that moment changes to the new set.
  const std::vector<int> order = GetArrangedTaskList(*DailyQuestManager::Instance());
  for (size_t i = 0; i < dailyQuests.size(); ++i) dailyQuests[i]->Init(i < order.size() ? order[i] : -1);
  ShowDay();
}

void DailyQuestPopup::ShowDay() {
  const int num = DailyQuestManager::Instance()->QuestNum();
  // QuestNum leaves out quests that the game no longer knows, while the saved count may include
  // them. With 5 claimed and 4 known, this shows 4/4 and not 5/4.
  const int claimed = std::min(Saved::TodayQuestCompleteNum(), num);
  const bool isPaid = Saved::IsTodayQuestCompleteRewardClaimed();
  gemRewardText->Text = std::to_string(GameConfigTable::DailyQuestGemReward());
  // Without quests there is nothing to divide by. The bar is full then, as such a day counts as
  // complete.
  progressBar->Value = num > 0 ? static_cast<float>(claimed) / static_cast<float>(num) : 1;
  progressText->Text = engine::Format("{0}/{1}", claimed, num);
  claimBtn->SetActive(!isPaid);
  claimedObj->SetActive(isPaid);
  // ShowDay can run again during the wait, and isBusy keeps a second ClaimDay from starting. After
  // the payment isPaid does the same.
  if (DailyQuestManager::Instance()->IsDayComplete() && !isPaid && !isBusy) StartTask(ClaimDay());
}

engine::FrameTask DailyQuestPopup::CountDown() {
  while (true) {
    // Worked out anew from the server's time each second, so it can't drift, and NextDay is read
    // again in case a new day has begun.
    const engine::TimeSpan left =
        DailyQuestManager::Instance()->NextDay() - framework::ServerTimeHelper::Instance().ServerDateTime();
    Wording::Put(*refreshRemainTimeText, "NewQuestRemainTime", left.Hours(), left.Minutes());
    co_await engine::RealSeconds(1);
  }
}

engine::FrameTask DailyQuestPopup::ClaimDay() {
  // Set before the wait, so that neither the close button nor another ShowDay can come between the
  // last claim and the gems.
  isBusy = true;
  co_await engine::Seconds(kSecondsToDayReward);
  isBusy = false;
  DailyQuestManager::Instance()->ClaimDay();
  ShowDay();
}

void DailyQuestPopup::OnQuestClaimed() {
  // The rows keep their places after a claim. They are sorted again only when ShowQuests runs.
  ShowDay();
}

// ---- while it is open

void DailyQuestPopup::OnHide(HideDailyQuestPopupEvent& event) {
  // Hidden is not closed: the tasks go on. With Alpha at 0, isVisible is false and the close
  // button is refused until the popup is shown again.
  canvasGroup->Alpha = event.IsHide ? 0 : 1;
  canvasGroup->Interactable = !event.IsHide;
}

void DailyQuestPopup::OnChoice(OnClickDailyQuestButtonEvent& event) {
  Log("confirm", event.PlayerChoice, 0, SecondsSinceClick());
}

void DailyQuestPopup::OnClickCloseButton() {
  if (!isVisible() || isBusy || isClosing_) return;
  // A second click while the popup is closing ends at the check above, so it is returned to the
  // pool once.
  isClosing_ = true;
  EventCenter::PostEvent<OnClosePopupEvent>();
  CheckIfCloseLastPopup();
  Log("close", "close", 0, SecondsShown());
  canvasGroup->Interactable = false;
  HideAndReturn();
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIs();
}

// ---- when the game offers it by itself

namespace {

engine::FrameTask ShowQuests() {
  // The time has to be stamped before opening, because ShowPopUp logs the seconds since then. The
  // task lasts until the popup is closed.
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::DailyQuest);
  co_await BasePopup::UntilClosed(PopUpType::DailyQuest);
}

bool AreQuestsDueAtArrival() {
  const DailyQuestManager* quests = DailyQuestManager::Instance();
  // wasShown is set however the popup was opened, so a player who has already seen it in this run
  // isn't shown it again at arrival.
  return !EnableFeatureTable::EnableRedDotNotificationSystem() && EnableFeatureTable::EnableDailyQuest() &&
         Saved::IsDailyQuestUnlocked() && quests && quests->IsInit() &&
         framework::ServerTimeHelper::Instance().IsServerTimeSynced() &&
         DailyQuestPopup::isFirstTimeShowing() && LoginDay::Today().isFirst;
}
const Offer questsAtArrival{OfferMoment::Arrival, 70, &AreQuestsDueAtArrival, &ShowQuests};

bool AreQuestsNew() {
  return EnableFeatureTable::EnableDailyQuest() && GameConfigTable::CanShowDailyQuest() &&
         !Saved::IsDailyQuestUnlocked() && !SceneLoader::IsLiveEventLevel() &&
         framework::ServerTimeHelper::Instance().IsServerTimeSynced();
}
engine::FrameTask UnlockQuests() {
  // This makes AreQuestsNew false, so the unlocking happens once. areQuestsUnseen then lets the
  // popup be introduced at a later arrival; nothing is opened here.
  Saved::IsDailyQuestUnlocked.Set(true);
  areQuestsUnseen.Set(true);
  // Comes before the refresh of the menu, whose entry is shown only after the manager has its
  // quests.
  if (auto* quests = DailyQuestManager::Instance()) quests->Init();
  SideMenu::Refresh();
  if (EnableFeatureTable::EnableBattlePass()) framework::EventCenter::PostEvent<OnBattlepassUnlock>();
  co_return;
}
const Offer questsAfterPurchase{OfferMoment::Purchase, 80, &AreQuestsNew, &UnlockQuests, Manner::AtOnce};

bool AreQuestsThere() {
  const DailyQuestManager* quests = DailyQuestManager::Instance();
  return quests && quests->IsInit() && !SceneLoader::IsLiveEventLevel();  // they are about the town's stores
}
bool AreQuestsToBeIntroduced() {
  return areQuestsUnseen() && AreQuestsThere();
}
const Offer firstQuestsAtArrival{OfferMoment::Arrival, 92, &AreQuestsToBeIntroduced, &ShowQuests,
                                 Manner::Novelty};

bool AreTodaysUnseen() {
  return Saved::IsNewDailyQuestAvailable();
}
bool IsRewardWaiting() {
  return DailyQuestManager::Instance()->IsRewardWaiting();
}
// Opening the popup ends the news, but not the gift: that lasts until the rewards are claimed.
const MenuEntry questsEntry{{.name = "DailyQuest",
                             .opens = PopUpType::DailyQuest,
                             .order = 40,
                             .isShown = &AreQuestsThere,
                             .hasNews = &AreTodaysUnseen,
                             .hasGift = &IsRewardWaiting}};

}  // namespace

}  // namespace game
