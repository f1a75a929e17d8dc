// The bot, and what it does besides running the store.

#include "game/automation/AIAutoPlay.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/debug/DebugCommand.h"
#include "game/save/Collections.h"
#include "game/terms/PopUpType.h"
#include "game/terms/RvBoosterType.h"

namespace game {
namespace {

using Intention = AutoPlaySetting::MapTravelIntention;

AutoPlaySetting& Setting() {
  return AutoPlaySetting::Instance();
}
std::string OnOrOff(bool isOn) {
  return isOn ? "on" : "off";
}

void EnableAutoPlay(bool isOn) {
  isOn ? AutoPlaySetting::StartAutoPlay() : AutoPlaySetting::StopAutoPlay();
}
// There is no flag for it: the bot counts as playing as long as an AIAutoPlay exists.
std::string IsPlaying() {
  return OnOrOff(AIAutoPlay::Instance() != nullptr);
}

// The parameter's type makes this a choice among all members of the enumeration, so a new
// intention appears in the panel without a change here.
void SetMapTravel(Intention intention) {
  Setting().mapTravelSetting = intention;
}
std::string MapTravel() {
  return engine::EnumText(Setting().mapTravelSetting);
}

// The field is a template argument because .now takes a plain function pointer, which can't carry
// a captured field. Each switch thus gets its own pair of functions, SetTarget and IsTarget, which
// must name the same field.
template <bool AutoPlaySetting::*Target>
void SetTarget(bool isOn) {
  Setting().*Target = isOn;
}
template <bool AutoPlaySetting::*Target>
std::string IsTarget() {
  return OnOrOff(Setting().*Target);
}

// The sections of the bot are numbered 100, 101 and 102, so they stand together in this order,
// wherever their constructors run first.
const DebugSection bot{100,
                       "The bot",
                       {{"bot", "Let it play", &EnableAutoPlay, {.now = &IsPlaying}},
                        {"bot-travel", "When it goes to another store", &SetMapTravel, {.now = &MapTravel}},
                        {"bot-upgrades",
                         "It buys upgrades",
                         &SetTarget<&AutoPlaySetting::BuyUpgrade>,
                         {.now = &IsTarget<&AutoPlaySetting::BuyUpgrade>}},
                        {"bot-prestige",
                         "It builds stores anew",
                         &SetTarget<&AutoPlaySetting::PrestigeCurrentStore>,
                         {.now = &IsTarget<&AutoPlaySetting::PrestigeCurrentStore>}},
                        {"bot-atm",
                         "It goes to cash machines",
                         &SetTarget<&AutoPlaySetting::CliamAtmRvMoney>,
                         {.now = &IsTarget<&AutoPlaySetting::CliamAtmRvMoney>}}}};

// ---- a switch for each popup that it may answer, and for each boost that it may take

template <class T, std::vector<T> AutoPlaySetting::*List, T Item>
void SetIn(bool isOn) {
  // A reference to the setting's own list; with a copy the switch would have no effect.
  std::vector<T>& list = Setting().*List;
  // Switching off removes every equal entry, and does nothing if there is none. The casts to void
  // let both branches have the same type, whatever the calls return.
  isOn ? void(AddOnce(list, Item)) : void(std::erase(list, Item));
}
template <class T, std::vector<T> AutoPlaySetting::*List, T Item>
std::string IsIn() {
  return OnOrOff(Contains(Setting().*List, Item));
}
template <class T, std::vector<T> AutoPlaySetting::*List, T... Items>
std::vector<DebugCommand> SwitchesFor(const std::string& prefix) {
  // Expands to one command for each item, named by the prefix and the item's text, with the bare
  // text as its description.
  return {DebugCommand(prefix + engine::EnumText(Items), engine::EnumText(Items), &SetIn<T, List, Items>,
                       {.now = &IsIn<T, List, Items>})...};
}

// Only the popups named here get a switch. Others that AutoClosePopupTypes may hold are not
// touched by these commands; to switch one more, add it to the list.
const DebugSection popups{
    101, "Popups that the bot answers",
    SwitchesFor<PopUpType, &AutoPlaySetting::AutoClosePopupTypes, PopUpType::RollingOffer,
                PopUpType::DailySpin, PopUpType::Reward, PopUpType::StoreProgressReward, PopUpType::RateMe,
                PopUpType::Store, PopUpType::ChangePlayerName, PopUpType::ChangeTownName,
                PopUpType::StarterPack, PopUpType::Leaderboard>("bot-answers-")};

const DebugSection boosts{
    102, "Boosts that the bot takes",
    SwitchesFor<RvBoosterType, &AutoPlaySetting::AutoClaimUpgradeTypes, RvBoosterType::MOVE_MENT_SPEED,
                RvBoosterType::MONEY_EARNED_FROM_SALES, RvBoosterType::WORKER_SPEED,
                RvBoosterType::EXTRA_CUSTOMERS, RvBoosterType::MONEY>("bot-takes-")};

}  // namespace
}  // namespace game
