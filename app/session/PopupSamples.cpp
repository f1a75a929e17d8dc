/*
 * Ties names to small functions that open popups with made-up content, so that a script needs
 * nothing but the name. Open asks the table first and then the members of PopUpType, and Names
 * lists both sources by the same rules, so the two have to change together. Some entries write
 * player properties or medals on the way, and nothing here sets these back, so an earlier sample
 * can influence what a later one shows.
 */
#include "app/session/PopupSamples.h"

#include "engine/base/OrderedMap.h"
#include "game/cloudsave/CloudSaveSelectFilePopup.h"
#include "game/gacha/GachaData.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/liveevents/LiveEventResult.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/PassProperties.h"
#include "game/popups/UIManager.h"
#include "game/rankings/LeaderboardData.h"
#include "game/rankings/RankingProperties.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/tables/Constant.h"
#include "game/terms/DecisionType.h"
#include "game/terms/LeaderboardType.h"
#include "game/terms/MessageType.h"
#include "game/terms/PopUpType.h"
#include "game/terms/TargetPackType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/town/PrestigePopup.h"
#include "game/town/StorePopUp.h"
#include "game/wardrobe/HatConfigTable.h"

namespace app {
namespace {

using game::LocalizationHelperBase;
using game::MessageType;
using game::PopUpType;
using game::UIManager;

using Show = void (*)(UIManager& interface);

// The type is a template argument, not a captured value, because Show is a bare function pointer
// and a lambda with captures doesn't convert to one.
template <PopUpType Type>
void Plain(UIManager& interface) {
  interface.OpenPopUp(Type);
}

template <int Page>
void Upgrades(UIManager& interface) {
  // Workers, Animals and Machines are pages 0, 1 and 2 of this one panel, and differ in nothing
  // else.
  interface.OpenUpgradePanel({}, {}, Page);
}

template <game::RvBoosterType Type>
void Boost(UIManager& interface) {
  interface.OpenRvBoostPopup(Type);
}

// The box comes last so that it can have a default; BoxLucky is the entry that names another.
// BoxTwice becomes a Pet with value 2 that he already has, BoxMoney a Money prize of 500 that is
// no duplicate.
template <game::RewardType Type, int Value, bool IsDuplicate,
          game::GachaBoxType Box = game::GachaBoxType::WardrobeBox>
void Prize(UIManager& interface) {
  interface.ShowGachaScreenResult(
      Box, std::make_shared<game::GachaData>(game::GachaData{.ItemType = Type, .Value = Value}), IsDuplicate);
}

// Named arrays, because a string literal can't be a template argument itself, while the address of
// a constant at namespace scope can.
constexpr char kDiner[] = "RocketDiner";
constexpr char kGhosts[] = "GhostGarden";

// Goes to the LiveEventManager and leaves the interface unused. The parameter has to stay all the
// same, or the address would no longer fit Show.
template <const char* Event, game::LiveEventPopupType Type>
void OfEvent(UIManager&) {
  game::LiveEventManager::Instance().ShowPopup(Event, Type);
}

template <const char* Event, int OutfitId, int HatId>
void ResultOf(UIManager&) {
  // Rank and rewards are the same for both events, and only outfit and hat differ: 17 and 33 for
  // the diner, 18 and 34 for the ghosts. Fields that aren't named here keep their defaults.
  game::LiveEventManager::Instance().ShowResult(
      Event, {.rank = 2, .outfitId = OutfitId, .headId = HatId, .gemReward = 300, .moneyReward = 1850});
}

// Needs a StorePopUp that exists already. That is why the table hands this function to OpenPopUp
// as a callback and doesn't call it on the next line.
void ShowBakery() {
  game::StorePopUp::Instance()->ShowPopUp(game::MapName::Map2_Bakery);
}

// This one, and one from another device that is further, but poorer.
void ShowTwoSaves(UIManager& interface) {
  using game::MapName;
  framework::SaveData other;
  other.SetInt("Money", 240);
  other.SetInt("Gem", 35);
  other.SetInt("RvTicket", 4);
  other.SetList<MapName>("UnlockedMaps", {MapName::Map1_FarmersMarket, MapName::Map2_Bakery});
  // The list has 48 entries with one and the same key. Whoever counts entries gets 48, but whoever
  // gathers them in a set gets 1.
  other.SetList<std::string>("PlayerProperties", std::vector<std::string>(48, "1_1"));
  // The save is captured by value, so that the callback still has it should it run after this
  // function has returned.
  interface.Fetch<game::CloudSaveSelectFilePopup>(PopUpType::CloudSave, {}, [other](auto& popup) {
    // The time handed over is two days before the one that the save itself gives. The data goes in
    // before the popup is shown.
    popup.SetData(other.LastUpdateTime() - engine::TimeSpan::FromDays(2), other, {}, {});
    popup.ShowPopUp({}, {});
  });
}

// Built at the first call and constant from then on, so that Open can work with a pointer to an
// entry. A lambda added here must not capture anything, as it has to convert to Show.
const engine::OrderedMap<std::string, Show>& Samples() {
  static const engine::OrderedMap<std::string, Show> samples{
      {"Settings", &Plain<PopUpType::Settings>},
      {"Quit", &Plain<PopUpType::Quit>},
      {"RateMe", &Plain<PopUpType::RateMe>},
      {"PlayerName", &Plain<PopUpType::ChangePlayerName>},
      {"Privacy", &Plain<PopUpType::PrivacyCenter>},
      {"DeleteData", &Plain<PopUpType::DeleteData>},
      {"Community", &Plain<PopUpType::Community>},
      {"Update", &Plain<PopUpType::Update>},
      {"Workers", &Upgrades<0>},
      {"Animals", &Upgrades<1>},
      {"Machines", &Upgrades<2>},
      {"CloudSave", &ShowTwoSaves},
      {"Store",
       [](UIManager& interface) {
         interface.OpenPopUp(PopUpType::Store, engine::Callback<>::To<&ShowBakery>());
       }},
      {"Customization", &Plain<PopUpType::Customization>},
      {"OutfitStoreInfo",
       [](UIManager& interface) {
         interface.OpenOutfitStoreInfoPopup(game::HatConfigTable::Instance().GetHatData(1));
       }},
      {"IapStore", &Plain<PopUpType::IapStore>},
      {"DailyQuest",
       [](UIManager& interface) {
         // Set before the popup opens, so that it finds the quests unlocked even for a new player.
         // They stay unlocked afterwards.
         game::PlayerPrefsProperties::IsDailyQuestUnlocked.Set(true);
         interface.OpenPopUp(PopUpType::DailyQuest);
       }},
      {"DailySpin", &Plain<PopUpType::DailySpin>},
      {"ComebackReward", &Plain<PopUpType::ComebackReward>},
      {"BattlePass", &Plain<PopUpType::BattlePass>},
      {"BattlePassLevel", [](UIManager& interface) { interface.OpenBattlepassBuyLevelPopup(); }},
      {"BattlePassTutorial", &Plain<PopUpType::BattlePassTutorial>},
      {"BattlePassHat",
       [](UIManager& interface) {
         interface.OpenCustomizePreviewPopup(game::BattlePassRewardType::HEAD, 6, -250, false);
       }},
      {"PremiumPass",
       [](UIManager& interface) {
         game::PlayerPrefsProperties::isFirstBattlepassSkip.Set(false);
         interface.OpenIAPPopup(game::TargetPackType::BattlePass);
       }},
      {"PassPrizes",
       [](UIManager&) {
         // The medals come before the claim, so that there are rewards to be had. No popup is
         // opened by name here; what appears comes from claiming.
         game::BattlePassManager::Instance().DebugSetMedal(1000);
         game::BattlePassManager::Instance().GetAllReward();
       }},
      {"OutfitStore",
       [](UIManager& interface) { interface.OpenIAPPopup(game::TargetPackType::OutfitSotre); }},
      {"Boxes", [](UIManager& interface) { interface.OpenIAPPopup(game::TargetPackType::GachaBoxes); }},
      {"Prices", [](UIManager& interface) { interface.OpenIAPPopup(game::TargetPackType::Gem); }},
      {"BoxInfo", &Plain<PopUpType::GachaTutorial>},
      {"NoAds", &Plain<PopUpType::NoAds>},
      {"BoxChances", &Plain<PopUpType::WardrobeBoxDropRate>},
      {"BoxSkip", &Plain<PopUpType::GachaSkipConfirm>},
      {"BoxHat", &Prize<game::RewardType::Hat, 10, false>},
      {"BoxTwice", &Prize<game::RewardType::Pet, 2, true>},
      {"BoxMoney", &Prize<game::RewardType::Money, 500, false>},
      {"BoxLucky", &Prize<game::RewardType::Gem, 5, false, game::GachaBoxType::VideoBox>},
      {"TokenShop", &Plain<PopUpType::NanoTokenShop>},
      {"TokenPurchase",
       [](UIManager& interface) {
         // The unnamed GachaData lives until the whole call is over, so its item can be passed on
         // directly.
         interface.ShowNanoTokenShopPurchaseConfirmPopup(
             game::GachaData{.ItemType = game::RewardType::Hat, .Value = 3}.GetItem());
       }},
      {"Event", &OfEvent<kDiner, game::LiveEventPopupType::EventPopup>},
      {"EventReminder", &OfEvent<kDiner, game::LiveEventPopupType::PreReg>},
      {"EventTutorial", &OfEvent<kDiner, game::LiveEventPopupType::Tutorial>},
      {"EventShop", &OfEvent<kDiner, game::LiveEventPopupType::Shop>},
      {"EventEnergy", &OfEvent<kDiner, game::LiveEventPopupType::EnergyShop>},
      {"EventRanking", &OfEvent<kDiner, game::LiveEventPopupType::Leaderboard>},
      {"EventResult", &ResultOf<kDiner, 17, 33>},
      {"GhostEvent", &OfEvent<kGhosts, game::LiveEventPopupType::EventPopup>},
      {"GhostEventReminder", &OfEvent<kGhosts, game::LiveEventPopupType::PreReg>},
      {"GhostEventTutorial", &OfEvent<kGhosts, game::LiveEventPopupType::Tutorial>},
      {"GhostEventShop", &OfEvent<kGhosts, game::LiveEventPopupType::Shop>},
      {"GhostEventEnergy", &OfEvent<kGhosts, game::LiveEventPopupType::EnergyShop>},
      {"GhostEventRanking", &OfEvent<kGhosts, game::LiveEventPopupType::Leaderboard>},
      {"GhostEventResult", &ResultOf<kGhosts, 18, 34>},
      {"StarterPack", &Plain<PopUpType::StarterPack>},
      {"RollingOffer", &Plain<PopUpType::RollingOffer>},
      {"IdleIncome", &Plain<PopUpType::IdleIncome>},
      {"Leaderboard",
       [](UIManager& interface) {
         // As with the daily quests, the unlocking comes first and outlasts the popup.
         game::PlayerPrefsProperties::IsLeaderboardUnlocked.Set(true);
         interface.OpenPopUp(PopUpType::Leaderboard);
       }},
      {"SocialSharing",
       [](UIManager& interface) {
         interface.OpenSocialSharingPopup(game::LeaderboardType::Weekly, {.rank = 3, .score = 123456});
       }},
      {"NewStore", [](UIManager& interface) { interface.ShowNewStorePopup(game::MapName::Map2_Bakery); }},
      {"Remodel", &Plain<PopUpType::Remodel>},
      {"RemodelStore",
       [](UIManager& interface) {
         interface.OpenPopUp(PopUpType::RemodelStore, engine::Callback<>::To<&ShowBakery>());
       }},
      {"Prestige", [](UIManager&) { game::PrestigePopup::Open(game::MapName::Map1_FarmersMarket); }},
      {"BoostSpeed", &Boost<game::RvBoosterType::MOVE_MENT_SPEED>},
      {"BoostIncome", &Boost<game::RvBoosterType::MONEY_EARNED_FROM_SALES>},
      {"BoostWorkers", &Boost<game::RvBoosterType::WORKER_SPEED>},
      {"BoostCustomers", &Boost<game::RvBoosterType::EXTRA_CUSTOMERS>},
      {"BoostMoney", &Boost<game::RvBoosterType::MONEY>},
      {"OverstockBoost",
       [](UIManager& interface) { interface.OpenROverstockBoostPopup(game::Constant::CORN_ITEM_ID); }},
      {"BuildingTimmer", &Plain<PopUpType::BuildingTimmer>},
      {"OfflineReward", [](UIManager& interface) { interface.OpenOfflineRewardPopup(false); }},
      {"AppUpdate", [](UIManager& interface) { interface.ShowAppUpdatePopUp(false); }},
      {"StartMoney", [](UIManager& interface) { interface.ShowStartMoneyPopUp(12500); }},
      {"Gift", [](UIManager& interface) { interface.ShowPreRegReward(5); }},
      {"TownMap", [](UIManager& interface) { interface.ShowUnlockTownMapUI(); }},
      {"Message",
       [](UIManager& interface) {
         interface.OpenCommonPopup(LocalizationHelperBase::GetText("BuyIapSuccess"),
                                   MessageType::BuyStarterPackSuccess);
       }},
      {"Warning",
       [](UIManager& interface) {
         interface.OpenCommonPopup(LocalizationHelperBase::GetText("NetworkDisconnected"),
                                   MessageType::NoEnoughMoney);
       }},
      {"Decision",
       [](UIManager& interface) {
         interface.OpenDecisionPopup(LocalizationHelperBase::GetText("CLEAN_RELOAD_MESSAGE"),
                                     game::DecisionType::GoCrossPromoStore);
       }},
  };
  return samples;
}

// Popups that only their own rooms know stand behind all others. They open by themselves, unless they have to
// be told what to show.
bool IsOfOneRoom(int64_t type) {
  // Rests on the order of PopUpType: a new member belongs behind Invalid only if it may be opened
  // without a sample. Invalid itself doesn't count.
  return type > static_cast<int64_t>(PopUpType::Invalid);
}

}  // namespace

// Names of the table come first, then the popups of single rooms. A member before Invalid that has
// no sample is left out, since Open would refuse it.
std::vector<std::string> PopupSamples::Names() {
  std::vector<std::string> names;
  for (const auto& [name, show] : Samples()) names.push_back(name);
  for (const auto& type : engine::EnumerationOf<PopUpType>().Members()) {
    // Without the look into the table, a room's popup that has a sample of its own would be listed
    // twice.
    if (IsOfOneRoom(type.value) && !Samples().Contains(type.name)) names.push_back(type.name);
  }
  return names;
}

bool PopupSamples::Open(const std::string& name) {
  const Show* show = Samples().Find(name);
  UIManager* interface = UIManager::Instance();
  // So false can also mean that there is no interface yet, even for a name that Names lists.
  if (!interface) return false;
  // A sample wins over a member of PopUpType with the same name, so a room's popup that needs
  // content can be given some by an entry in the table.
  if (show) {
    (*show)(*interface);
    // Tells that the popup was asked for; whether it is on the screen isn't checked.
    return true;
  }
  const auto type = engine::EnumerationOf<PopUpType>().Find(name);
  // Refuses unknown names as well as known types that are neither in the table nor behind Invalid.
  if (!type || !IsOfOneRoom(*type)) return false;
  interface->OpenPopUp(static_cast<PopUpType>(*type));
  return true;
}

}  // namespace app
