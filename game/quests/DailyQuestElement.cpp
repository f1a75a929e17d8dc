/*
 * Shows one quest of the day and turns its buttons into calls to DailyQuestManager. Init has to
 * come first: it sets the slot and writes what belongs to the quest itself, such as title and
 * reward, and Refresh then writes what changes with progress and claiming. An event only says that
 * a slot has moved; the numbers are read from the manager again, so nothing but the slot number is
 * kept here. The guide button asks IQuestPlaces to lead the player and falls back on a short
 * message.
 */
#include "game/quests/DailyQuestElement.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/pass/BattlePassConfigTable.h"
#include "game/popups/PopupEvents.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/IQuestPlaces.h"
#include "game/quests/QuestEvents.h"
#include "game/stage/ResourceItemManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/ItemDataTable.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<DailyQuestElement> registeredDailyQuestElement;

constexpr float kMessageSeconds = 1;
constexpr float kFadeSeconds = 0.5f;

// How a type of quest is shown.
struct Looks {
  std::string_view icon;
  std::string_view unavailable;  // the text for when there is nothing to do
};
// The purchase types have no case and get the default icon; Init passes the picture of the good to
// be bought to the same image.
Looks LooksOf(DailyQuestType type) {
  switch (type) {
    case DailyQuestType::UpgradeWorker: return {"person", ""};
    case DailyQuestType::UpgradeAnimal: return {"paw", ""};
    case DailyQuestType::UpgradeMachine: return {"gear", ""};
    case DailyQuestType::CarOrder: return {"car", "CarOrderUnavailable"};
    case DailyQuestType::CollectCash: return {"cash", "NoCashOnCashRegister"};
    case DailyQuestType::StockShelves: return {"box", "AllShelfsAreFull"};
    case DailyQuestType::SellGoods: return {"cart", ""};
    case DailyQuestType::MakeProducts: return {"gear", "AllMachineFullProduced"};
    default: return {"plus", ""};
  }
}

std::string_view IconOf(DailyQuestRewardType reward) {
  switch (reward) {
    case DailyQuestRewardType::RvTicket: return "ticket";
    case DailyQuestRewardType::Gem: return "gem";
    default: return "cash";
  }
}

std::string TitleOf(const DailyQuestData& quest) {
  const std::string key = "Quest_" + engine::EnumText(quest.Type);
  // Only a purchase quest with a target drawn gets here, and its title names the good. All others,
  // and a purchase with target -1, name their number instead.
  if (const int item = DailyQuestManager::TargetItem(quest.Type); item >= 0) {
    const auto good = ItemDataTable::Instance().TryGetItemData(item);
    return LocalizationHelperBase::FormatText(key,
                                              LocalizationHelperBase::GetText(good ? good->ItemName : ""));
  }
  const int goal = DailyQuestManager::Goal(quest);
  // A car order quest with goal 3 takes the text key with an "s" at its end, with goal 1 the key
  // without.
  const bool isPlural = quest.Type == DailyQuestType::CarOrder && goal != 1;
  return LocalizationHelperBase::FormatText(key + (isPlural ? "s" : ""), engine::Format("{0:N0}", goal));
}

}  // namespace

engine::FieldList<DailyQuestElement> DailyQuestElement::Fields() {
  return engine::Fields<
      &DailyQuestElement::titleText, &DailyQuestElement::typeIcon, &DailyQuestElement::claimBtnObj,
      &DailyQuestElement::guideBtnObj, &DailyQuestElement::claimedObj, &DailyQuestElement::maskObj,
      &DailyQuestElement::unavailableText, &DailyQuestElement::progressBar, &DailyQuestElement::progressText,
      &DailyQuestElement::rewardObj, &DailyQuestElement::rewardIcon, &DailyQuestElement::rewardText,
      &DailyQuestElement::battlePassMedalObj, &DailyQuestElement::battlePassMedalText>();
}

engine::HandlerList DailyQuestElement::Handlers() {
  return engine::Handlers<&DailyQuestElement::OnClickClaimButton, &DailyQuestElement::OnClickGuideButton>();
}

void DailyQuestElement::OnCreated() {
  // An event that comes before Init changes nothing: taskIndex is still -1, and the manager counts
  // slots from 0.
  EventCenter::RegisterEvent<OnDailyQuestProgressUpdate, &DailyQuestElement::OnProgress>(this);
}

void DailyQuestElement::Init(int index) {
  taskIndex = index;
  const auto quest = DailyQuestManager::Instance()->GetTodayQuestData(index);
  // A slot stays without a quest when fewer could be drawn than there are slots, or when the table
  // doesn't have the saved one.
  Owner().SetActive(static_cast<bool>(quest));
  if (!quest) return;
  const Looks looks = LooksOf(quest->Type);
  // The lambda holds a copy of the quest, so it doesn't depend on how long the row lives.
  Wording::Put(*titleText, [quest = *quest] { return TitleOf(quest); });
  typeIcon->Icon = {std::string(looks.icon)};
  const int good = DailyQuestManager::TargetItem(quest->Type);
  const auto* goods = ResourceItemManager::Instance();
  typeIcon->Show(good >= 0 && goods ? goods->GetIconRef(good) : engine::IconRef());
  Wording::Put(*unavailableText, std::string(looks.unavailable));
  ShowReward(*quest);
  Refresh();
}

void DailyQuestElement::ShowReward(const DailyQuestData& quest) {
  rewardIcon->Icon = {std::string(IconOf(quest.RewardType))};
  rewardText->Text = engine::Format("{0:N0}", quest.Reward());
  battlePassMedalObj->SetActive(EnableFeatureTable::EnableBattlePass());
  battlePassMedalText->Text = std::to_string(BattlePassConfigTable::GetQuestMedalsNum(quest.Difficulty));
}

void DailyQuestElement::Refresh() {
  const DailyQuestManager& quests = *DailyQuestManager::Instance();
  const auto quest = quests.GetTodayQuestData(taskIndex);
  if (!quest) return;
  const int goal = DailyQuestManager::Goal(*quest);
  // A saved progress above the goal is shown as the goal: 7 with a goal of 5 reads 5/5.
  const int progress = std::min(quests.Progress(taskIndex), goal);
  // With a goal of 0 this is 0 / 1, an empty bar instead of a division by zero.
  progressBar->Value = static_cast<float>(progress) / static_cast<float>(std::max(1, goal));
  progressText->Text = engine::Format("{0:N0}/{1:N0}", progress, goal);
  const bool isComplete = quests.IsComplete(taskIndex);
  const bool isClaimed = quests.IsClaimed(taskIndex);
  // The guide button is there until the goal is reached, then the claim button until the reward is
  // taken, and after that the mask and the claimed mark.
  claimBtnObj->SetActive(isComplete && !isClaimed);
  guideBtnObj->SetActive(!isComplete);
  claimedObj->SetActive(isClaimed);
  maskObj->SetActive(isClaimed);
  rewardObj->SetActive(!isClaimed);
}

void DailyQuestElement::OnProgress(OnDailyQuestProgressUpdate& event) {
  // Every element hears of every slot.
  if (event.TaskIndex == taskIndex) Refresh();
}

void DailyQuestElement::OnClickClaimButton() {
  EventCenter::PostEvent(OnClickDailyQuestButtonEvent{.PlayerChoice = "claim"});
  DailyQuestManager::Instance()->Claim(taskIndex);
  // Claim posts no progress event, so without this the claim button would stay. It also fits when
  // Claim has refused, as the state is read anew.
  Refresh();
}

void DailyQuestElement::OnClickGuideButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  EventCenter::PostEvent(OnClickDailyQuestButtonEvent{.PlayerChoice = "Go"});
  const auto quest = DailyQuestManager::Instance()->GetTodayQuestData(taskIndex);
  if (!quest || IQuestPlaces::Current().Lead(quest->Type, DailyQuestManager::TargetItem(quest->Type))) return;
  // A click during the message doesn't start it a second time.
  if (!messageTask_ && !unavailableText->Text.empty()) StartTask(messageTask_, ShowUnavailableText());
}

// Takes 1.5 seconds: one in full view and half a second of fading.
engine::FrameTask DailyQuestElement::ShowUnavailableText() {
  // The run before has left the colour at alpha 0, so it must come back before the label is
  // switched on.
  unavailableText->FadeTo({1, 1, 1, 1});
  unavailableText->Owner().SetActive(true);
  co_await engine::Seconds(kMessageSeconds);
  unavailableText->FadeTo({1, 1, 1, 0}, kFadeSeconds);
  // The fade goes on by itself; this wait is just as long, so that the label isn't switched off
  // halfway.
  co_await engine::Seconds(kFadeSeconds);
  unavailableText->Owner().SetActive(false);
}

}  // namespace game
