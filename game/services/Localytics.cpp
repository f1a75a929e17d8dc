/*
 * Turns what happens in the game into named events with text attributes and hands them to
 * ZephraHelper. Simple events are constants that carry their form; the others fill an EventForm
 * and then add, replace or remove attributes. Whatever passes through TagEvent also gets the
 * common attributes, while the two launch events go to ZephraHelper directly. The component itself
 * keeps the logging toggles and the FPS samples, and its toggles fall back to the feature table
 * while no instance exists.
 */
#include "game/services/Localytics.h"

#include <algorithm>
#include <cmath>

#include "core/performance/PerformanceTracker.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/picture/Display.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/GlobalContext.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/CmpHelper.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/IapEvents.h"
#include "game/services/PerUserSLED.h"
#include "game/services/SessionProperties.h"
#include "game/services/TenjinHelper.h"
#include "game/services/ZephraHelper.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/InAppProductConfig.h"
#include "game/terms/MapName.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;
using Features = EnableFeatureTable;
using Text = Localytics::Text;

const engine::Registered<Localytics> registeredLocalytics;
// Set in OnCreated. Code that runs earlier can get null from Instance(), which is why the toggles
// are read with a fallback.
engine::PerRun<engine::Ref<Localytics>> instance;
engine::PerRun<std::optional<std::string>> adid;
engine::PerRun<float> menuStartTime;
engine::PerRun<float> blueScreenStartTime;

float Now() {
  return static_cast<float>(engine::Clock::RealSeconds());
}

// The id is looked up when the fact is read, not when it is registered, so events sent before
// OnCreated say "N/A" and later ones carry the id if there is one.
const LoggedFact advertisingId{"adid", [] { return adid->value_or("N/A"); }};

// ---- the forms of those events that take more than filling them in; LoggedEvent.h says how they are written

constexpr EventForm<> kCommon{
    "",
    "adid flight user_level session_count session_count_today iap_count coin_bal gem_bal "
    "fastpass_bal=ticket_bal nano_token_bal"};

// Lists flight, user_level and coin_bal itself because this event doesn't pass through TagEvent,
// where kCommon would add them.
constexpr EventForm<> kFirstLaunch{
    "First_Launch", "device_total_ram=total_ram is_tablet device_brand=brand flight user_level coin_bal"};
constexpr EventForm<Text, int> kAppLaunch{
    "App_Launch",
    "type= loading_time=now isPN=has_push device_ram=total_ram day_of_playing time_last_session= "
    "flight user_level coin_bal session_count session_count_today"};
constexpr EventForm<Text, bool, bool> kAdInit{"LT_Ad_Init", "mediation= success= isReInit= time_sec=now"};
constexpr EventForm<Text> kError{
    "Error_Log",
    "fps ram prev_store_number=last_map store_number=map user_level load_scene_state user_position "
    "cam_position has_camrig_cam camrig_cam_distance state="};

// A name followed by a bare "=" takes the next argument of Fill, so the order here must match the
// order there. Here source comes first, though Log_InteractWithPopUp takes it fourth; swapping two
// texts would still compile.
constexpr EventForm<Text, Text, Text, Text, Text, float, float> kPopup{
    "Interact_With_Popup",
    "source= state= type= player_choice= value= loading_time= "
    "time_sec= day_of_playing"};
constexpr EventForm<Text, Text, Text, float> kMenu{"Interact_With_Menu",
                                                   "state= type= player_choice= loading_time='0' time_sec= "
                                                   "day_of_playing"};

constexpr EventForm<int, Text, int, int, int> kUnlockItem{
    "Unlock_Store_Item",
    "fps ram day_of_playing cost= unlock_time ad_ready rv_ready audio_ad_ready ad_fill "
    "Store_Number=store_label Item= gem~ coin~ ticket~ star_level cumulative_time_played"};
// The name is a stem: Log_UnlockStore appends the number of the store.
constexpr EventForm<int> kUnlockStore{"Unlock_Store",
                                      "fps ram day_of_playing cost= unlock_time ad_ready rv_ready "
                                      "audio_ad_ready ad_fill cumulative_time_played"};
constexpr EventForm<int, MapName, int> kRemodel{"Remodel_System",
                                                "attr_store_number= attr_store= attr_star_leve="};
constexpr EventForm<int, MapName, int> kStoreComplete{
    "Store_Complete", "store_number= store= star_level= play_time=cumulative_time_played"};
constexpr EventForm<Text, Text, int, int> kBattlePass{
    "Battle_Pass",
    "user_type=pass_type user_point=pass_medals reward_source= "
    "reward_type= reward_amount= bp_level="};

// These forms have no name because income and expense share them; TagState builds the name from a
// prefix and the state.
constexpr EventForm<Text, Text, int, int, int, int> kAmounts{
    "",
    "item_type= item_id= coin_value= gem_value= fastpass_value= "
    "nanoToken_value="};
// The zeros make the amounts appear in each event. The caller then overwrites the one that
// applies, so its key must be spelled as in kCurrencies.
constexpr EventForm<RewardType, Text> kIncomeAmount{
    "",
    "coin_value='0' gem_value='0' fastpass_value='0' nanoToken_value='0' "
    "item_type= item_id="};
constexpr EventForm<> kExpenseReward{"",
                                     "coin_value='0' gem_value='0' fastpass_value='0' nanoToken_value='0' "
                                     "talentToken_value='0' customize_id='0' item_type=''"};
constexpr EventForm<Text, Text> kExpenseAmount{
    "",
    "coin_value='0' gem_value='0' fastpass_value='0' nanoToken_value='0' "
    "energy_value='0' item_type= item_id="};

constexpr EventForm<Text, Text, Text, Text, int, int, int, int> kHardCurrency{
    "Hard_Currency_Purchase",
    "item_id= item_name= cost= type= gem~ coin~ "
    "ticket~ nano_token~"};
constexpr EventForm<Text, Text, Text, Text, int, int, int, int> kSoftCurrency{
    "Soft_Currency_Purchase",
    "item_id= item_name= item_value= type= "
    "store_number=map gem~ coin~ ticket~ nano_token~"};
// Here spent and earned are written out as zeros, because the caller knows the currency only at
// run time and replaces one of these entries.
constexpr EventForm<Text, Text, Text, Text> kSoftCurrencyFlow{
    "Soft_Currency_Purchase",
    "item_id= item_name= item_value= type= store_number=map gem_spent='0' gem_earned='0' coin_spent='0' "
    "coin_earned='0' ticket_spent='0' ticket_earned='0' nano_token_spent='0' nano_token_earned='0' "
    "energy_spent='0' energy_earned='0' liveEventMoney_spent='0' liveEventMoney_earned='0'"};
constexpr EventForm<> kBalances{"", "gem_bal coin_bal ticket_bal nano_token_bal"};

// The payment's token and receipt go to the analytics, which check purchases by them, and into no log.
constexpr EventForm<Text, int, int, int, int, Text, Text, Text, Text, Text, Text> kPurchase{
    "LTV_IAP_",
    "product_id= coin_value= gem_value= fastpass_value= "
    "nanoToken_value= is_sandbox= transaction_id= "
    "original_transaction_id= source= display_currency= usd_price="};
constexpr EventForm<Text, Text, Text, double, Text, Text, Text, Text, Text, int, int, int, int, Text>
    kOldPurchase{"LTV_IAP",
                 "iap_id= type= state= value= source= iap_name= error_string= "
                 "store_number=map purchase_token= transaction_id= gem~ coin~ "
                 "ticket~ nano_token~ count='0' count_today='0' day_of_playing "
                 "is_test="};

// ---- how events name what is counted

struct CurrencyNames {
  // The key for NamesOf. A currency with no row is left out of the events instead of causing an
  // error.
  CurrencyType currency;
  std::string_view value;  // how much of it was received or given
  std::string_view flow;
};
constexpr CurrencyNames kCurrencies[] = {
    {CurrencyType::Gem, "gem_value", "gem"},
    {CurrencyType::RvTicket, "fastpass_value", "ticket"},
    {CurrencyType::Money, "coin_value", "coin"},
    {CurrencyType::NanoToken, "nanoToken_value", "nano_token"},
    {CurrencyType::Energy, "energy_value", "energy"},
    {CurrencyType::LE_money, "coin_value", "liveEventMoney"},
};

struct RewardNames {
  RewardType reward;
  const char* type;
  std::string_view value;
};
// For hats, outfits and pets the number given to Log_LTVExpense lands in customize_id, so callers
// pass the id there and not a count.
constexpr RewardNames kRewards[] = {
    {RewardType::Money, "coin", "coin_value"},
    {RewardType::Gem, "gem", "gem_value"},
    {RewardType::RvTicket, "fastPass", "fastpass_value"},
    {RewardType::TalentToken, "talentToken", "talentToken_value"},
    {RewardType::NanoToken, "nanoToken", "nanoToken_value"},
    {RewardType::Hat, "hat", "customize_id"},
    {RewardType::Outfit, "outfit", "customize_id"},
    {RewardType::Pet, "pet", "customize_id"},
};

// Gives null for a currency that has no row, so the result must be tested before use.
const CurrencyNames* NamesOf(CurrencyType currency) {
  const auto* names = std::ranges::find(kCurrencies, currency, &CurrencyNames::currency);
  return names == std::end(kCurrencies) ? nullptr : names;
}

// Of the stores that can be built anew: there 6 is given twice.
int RemodelNumber(MapName map) {
  const int number = static_cast<int>(map);
  return number < 6 ? number + 1 : number;
}

// ---- what several of them have in common

void AddOutcome(EventTexts& texts, IAPLoggingState state, const Text& source, const Text& error) {
  texts["is_sandbox"] = LoggedFact::Get("is_sandbox");
  texts["source"] = source;
  // A success or an attempt carries no error_string at all, even if the caller passed a text.
  if (state == IAPLoggingState::Fail) texts["error_string"] = error;
}

// The state becomes part of the event's name and not an attribute, so renaming a value of
// IAPLoggingState would rename the events as well.
void TagState(const Text& event, IAPLoggingState state, EventTexts texts) {
  Localytics::TagEvent(event + engine::EnumText(state), std::move(texts));
}

void TagIncome(IAPLoggingState state, EventTexts texts) {
  // The switch is read after the attributes are filled, so turning it off stops the sending but
  // not the work of collecting them.
  if (Features::EnableIAPIncomeLog()) TagState("LTV_Income_", state, std::move(texts));
}

void TagExpense(IAPLoggingState state, EventTexts texts) {
  if (Features::EnableIAPExpenseLog()) TagState("LTV_Expense_", state, std::move(texts));
}

// The caller has already filled the form, so facts that look back to the last unlock still see the
// earlier time. Setting the new time before the event would spoil that for the common attributes
// too.
void TagNodeUnlock(std::string_view event, EventTexts texts) {
  Localytics::TagEvent(event, std::move(texts));
  Saved::LatestUnlockTime.Set(engine::Clock::UtcNow());
}

// Tells "not known" apart from false. The newer purchase events write "N/A" for it and the old one
// "null".
std::string OptionalText(std::optional<bool> value, const char* otherwise) {
  return value ? engine::ToText(*value) : otherwise;
}

}  // namespace

// ---- the events that only fill in their form

const LoggedEvent<Text> Localytics::Log_AppExit{"App_Exit", "type= time_sec=now"};
const LoggedEvent<> Localytics::Log_BatchedData{
    "Batched_Data",
    "time_sec=now fps ram coin_stack coin_spent=minute_coins_spent coin_earned=minute_coins_earned "
    "gem_bal gem_spent=minute_gems_spent gem_earned=minute_gems_earned day_of_playing ad_ready "
    "ad_load_error rv_ready rv_load_error ad_fill AoA_fill store_name=map store_number"};
const LoggedEvent<Text> Localytics::Log_RateUs{
    "Rate_Us", "total_attempts=rate_attempts state= flight session_count session_count_today day_of_playing"};
const LoggedEvent<Text, int, int, int, Text, int, int, int> Localytics::Log_InteractWithObject{
    "Interact_With_Object",
    "time_sec=now coin_stack type= num_items_pre= num_items_post= customer_num= "
    "day_of_playing Item= Store_Number=store_label gem~ coin~ ticket~"};
const LoggedEvent<Text> Localytics::Log_TuTorialStep{"Tutorial_Step",
                                                     "fps ram day_of_playing total_time=now step="};
const LoggedEvent<> Localytics::Log_Unlock_PiggyBank{"Unlock_PiggyBank", "unlock='True'"};
const LoggedEvent<int, Text> Localytics::Log_Car_Delivery_Claim{"Car_Delivery_Claim", "coin= claim_type="};
const LoggedEvent<Text, int, Text, Text, Text, int, int, int, int, int> Localytics::Log_UnlockCustomization{
    "Unlock_Customization",
    "name= customization_id= type= rarity= method= total_customization gem~ coin~ "
    "ticket~ nanotoken~ le_coin~"};
const LoggedEvent<Text, int, int, Text, Text> Localytics::Log_CustomizationChanged{
    "Customization_Changed", "name= customization_id= prev_customization_id= type= rarity="};
const LoggedEvent<int> Localytics::Log_BP_Tier_Skip{"BP_Tier_Skip", "tier="};
const LoggedEvent<int> Localytics::Log_BP_Tier_Complete{"BP_Tier_Complete", "tier="};
// Shares its event name with Log_LiveEventStart but carries other attributes. The same holds for
// Log_LE_ExitStore and Log_LiveEventComplete, so whoever reads the events must tell them apart by
// their attributes.
const LoggedEvent<Text, int> Localytics::Log_LE_EnterStore{
    "Live_Event_Start", "event_name= count= is_event_completed cumulative_time_played"};
const LoggedEvent<Text> Localytics::Log_LE_ExitStore{"Live_Event_Complete",
                                                     "event_name= is_event_completed cumulative_time_played"};
const LoggedEvent<> Localytics::Log_LiveEventStart{"Live_Event_Start", ""};
const LoggedEvent<int> Localytics::Log_LiveEventStep{"Live_Event_Step", "current_step="};
const LoggedEvent<int, int, int, int> Localytics::Log_LiveEventComplete{
    "Live_Event_Complete",
    "current_step= fps ram coin_bal coin_earned= gem_bal gem_earned= ticket_bal ticket_earned="};

// ---- the program

void Localytics::Log_FirstLanuch() {
  // Sent past TagEvent, so neither the advertising id nor the session counts go with it.
  ZephraHelper::Instance().LogEvent(kFirstLaunch.name, kFirstLaunch.Fill());
}

// Needs the time of the previous session, so it must run before LastSessionTime is moved on to the
// present one.
void Localytics::Log_AppLaunch(const Text& type) {
  // Only what a clock would show as seconds: whoever reads the events counts on it.
  const int sinceLastSession = (engine::Clock::UtcNow() - Saved::LastSessionTime()).Seconds();
  EventTexts texts = kAppLaunch.Fill(type, sinceLastSession);
  // A fresh launch leaves the attribute out entirely instead of sending a zero.
  if (type != "fresh") texts["cumulative_time_played"] = LoggedFact::Get("cumulative_time_played");
  ZephraHelper::Instance().LogEvent(kAppLaunch.name, std::move(texts));
}

void Localytics::Log_Ad_Init(const Text& mediation, bool success, bool isReInit, const Text& failedAdapter,
                             const Text& failedDescription) {
  EventTexts texts = kAdInit.Fill(mediation, success, isReInit);
  // The description counts only together with an adapter; given alone, it is dropped.
  if (!failedAdapter.empty()) {
    texts["failed_adapter"] = failedAdapter;
    texts["description"] = failedDescription;
  }
  // Depends on the adapter's name and not on `success`, so the event can say success=false and
  // still all_sdk_init=true.
  texts["all_sdk_init"] = engine::ToText(failedAdapter.empty());
  TagEvent(kAdInit.name, std::move(texts));
}

// The blue screen is measured across two calls: "blue_screen_show" stores the time, and hide or
// forever sends the difference. Shown at 40 and hidden at 43.5, it gives 3.5. Other states get no
// time_sec.
void Localytics::Log_Error(const Text& state) {
  EventTexts texts = kError.Fill(state);
  if (state == "blue_screen_show") {
    texts["time_sec"] = "N/A";
    *blueScreenStartTime = Now();
  } else if (state == "blue_screen_hide" || state == "blue_screen_forever") {
    texts["time_sec"] = engine::ToText(Now() - *blueScreenStartTime);
  }
  texts["game_time"] = engine::ToText(static_cast<float>(engine::Time::Now()));
  texts["day_of_playing"] = LoggedFact::Get("day_of_playing");
  TagEvent(kError.name, std::move(texts));
}

// ---- what the player touches

bool Localytics::IsShowStateLogged() {
  // Prefers the value held by the component, which OnCreated copied from the table, so a later
  // change of the table doesn't show here while the component lives.
  return Instance() ? Instance()->enableLoggingShowStateToggle : Features::EnableLoggingShowStateToggle();
}

void Localytics::Log_InteractWithPopUp(const Text& state, const Text& type, const Text& playerChoice,
                                       const Text& source, float loadingTime, float timeSec,
                                       const Text& value) {
  if (!(Instance() ? Instance()->interactWithPopupToggle : Features::InteractWithPopupToggle())) return;
  EventTexts texts = kPopup.Fill(source, state, type, playerChoice, value, loadingTime, timeSec);
  // The event is still sent, just without its state; the toggle doesn't suppress the event itself.
  if (state == "show" && !IsShowStateLogged()) texts.Remove("state");
  TagEvent(kPopup.name, std::move(texts));
}

// Measures how long a menu was open. "show" stores the time and reports 0, and any other state
// reports the time since then: shown at 10 and closed at 12.5, it gives 2.5. There is one start
// time for all menus, so showing a second one restarts the count. With the toggle off the time
// isn't stored either.
void Localytics::Log_InteractWithMenu(const Text& state, const Text& type, const Text& playerChoice) {
  if (!(Instance() ? Instance()->interactWithMenuToggle : Features::InteractWithMenuToggle())) return;
  if (state == "show") *menuStartTime = Now();
  EventTexts texts = kMenu.Fill(state, type, playerChoice, state == "show" ? 0 : Now() - *menuStartTime);
  if (state == "show" && !IsShowStateLogged()) texts.Remove("state");
  TagEvent(kMenu.name, std::move(texts));
}

// ---- how far he gets

void Localytics::Log_UnlockStoreItem(const Text& item, int cost, int gemFlow, int coinFlow,
                                     int rvTicketFlow) {
  // Store numbers count from 1 here: an item "Door" on the map with value 2 becomes "3_Door".
  const Text itemInStore = engine::Format("{0}_{1}", static_cast<int>(Saved::CurrentMap()) + 1, item);
  TagNodeUnlock(kUnlockItem.name, kUnlockItem.Fill(cost, itemInStore, gemFlow, coinFlow, rvTicketFlow));
}

// The plain value plus 1 goes into the name, so map 0 sends "Unlock_Store1". This isn't the
// numbering of RemodelNumber, which differs from value 6 on.
void Localytics::Log_UnlockStore(MapName map, int cost) {
  TagNodeUnlock(Text(kUnlockStore.name) + std::to_string(static_cast<int>(map) + 1), kUnlockStore.Fill(cost));
}

void Localytics::Log_RemodelSystem(MapName remodelStore) {
  // Asks for the level at the moment of logging, so a remodel must be entered in the manager
  // before this is called if the new star is to be counted.
  const int stars = RemodelSystemManager::Instance().GetStoreLevel(remodelStore);
  TagEvent(kRemodel.name, kRemodel.Fill(RemodelNumber(remodelStore), remodelStore, stars));
}

void Localytics::Log_StoreComplete(MapName map, int level) {
  TagEvent(kStoreComplete.name, kStoreComplete.Fill(RemodelNumber(map), map, level));
}

void Localytics::Log_BattlePass(int trackIndex, const Text& type, int value) {
  // A track that was paid for is reported with "gem" as its source, any other with "user_point".
  // Tracks count from 0 and levels from 1, so index 4 is sent as bp_level 5.
  const bool isBought = std::ranges::count(Saved::BattlePassPurchasedTracks(), trackIndex) != 0;
  const char* source = isBought ? "gem" : "user_point";
  TagEvent(kBattlePass.name, kBattlePass.Fill(source, type, value, trackIndex + 1));
}

// ---- money of the game

void Localytics::Log_LTVIncome(IAPLoggingState state, const Text& itemType, const Text& itemId, int coin,
                               int gem, int fastpass, int nanoToken, const Text& source, const Text& error) {
  EventTexts texts = kAmounts.Fill(itemType, itemId, coin, gem, fastpass, nanoToken);
  AddOutcome(texts, state, source, error);
  // Of the income and expense events, this one alone adds the store, as its form has no place for
  // it.
  texts["store_name"] = LoggedFact::Get("map");
  texts["store_number"] = LoggedFact::Get("store_number");
  TagIncome(state, std::move(texts));
}

void Localytics::Log_LTVIncome(IAPLoggingState state, RewardType itemType, const Text& itemId,
                               CurrencyType currencyType, int value, const Text& source, const Text& error) {
  EventTexts texts = kIncomeAmount.Fill(itemType, itemId);
  // For Energy this adds energy_value, which the form doesn't list. Money of a live event is
  // counted under coin_value here, unlike in the expense below.
  if (const auto* names = NamesOf(currencyType)) texts[names->value] = std::to_string(value);
  AddOutcome(texts, state, source, error);
  TagIncome(state, std::move(texts));
}

void Localytics::Log_LTVExpense(IAPLoggingState state, const Text& itemType, const Text& itemId, int coin,
                                int gem, int fastpass, int nanoToken, const Text& source, const Text& error) {
  EventTexts texts = kAmounts.Fill(itemType, itemId, coin, gem, fastpass, nanoToken);
  AddOutcome(texts, state, source, error);
  TagExpense(state, std::move(texts));
}

// For things of the game that were given out. An unknown reward type keeps the empty item_type and
// all the zeros, but the event is sent all the same with its item_id.
void Localytics::Log_LTVExpense(IAPLoggingState state, RewardType itemType, const Text& itemId,
                                int itemAmounts, const Text& source, const Text& error) {
  EventTexts texts = kExpenseReward.Fill();
  const auto* names = std::ranges::find(kRewards, itemType, &RewardNames::reward);
  if (names != std::end(kRewards)) {
    texts["item_type"] = names->type;
    texts[names->value] = std::to_string(itemAmounts);
  }
  texts["item_id"] = itemId;
  AddOutcome(texts, state, source, error);
  TagExpense(state, std::move(texts));
}

// For expenses paid in one currency. The amount goes out with the sign the caller gives it, and
// the currencies that weren't spent stay at 0.
void Localytics::Log_LTVExpense(IAPLoggingState state, const Text& itemType, const Text& itemId,
                                CurrencyType spendType, int spendAmount, const Text& source,
                                const Text& error) {
  EventTexts texts = kExpenseAmount.Fill(itemType, itemId);
  const auto* names = NamesOf(spendType);
  // The money of a live event is no expense that anybody counts.
  if (names && spendType != CurrencyType::LE_money) texts[names->value] = std::to_string(spendAmount);
  AddOutcome(texts, state, source, error);
  TagExpense(state, std::move(texts));
}

void Localytics::Log_HardCurrencyPurchase(const Text& itemId, const Text& itemName, const Text& cost,
                                          const Text& type, int gemFlow, int coinFlow, int rvTicketFlow,
                                          int nanoTokenFlow) {
  // The old events have one common switch, separate from those for income and expense, so both
  // schemas can be sent side by side.
  if (!Features::EnableOldIapLoggingSchema()) return;
  TagEvent(kHardCurrency.name,
           kHardCurrency.Fill(itemId, itemName, cost, type, gemFlow, coinFlow, rvTicketFlow, nanoTokenFlow),
           true);
}

void Localytics::Log_SoftCurrencyPurchase(const Text& itemId, const Text& itemName, int itemValue,
                                          const Text& type, int gemFlow, int coinFlow, int rvTicketFlow,
                                          int nanoTokenFlow) {
  if (!Features::EnableOldIapLoggingSchema()) return;
  TagEvent(kSoftCurrency.name,
           kSoftCurrency.Fill(itemId, itemName, engine::ToText(itemValue, "X8"), type, gemFlow, coinFlow,
                              rvTicketFlow, nanoTokenFlow),
           true);
}

// Same event as the overload above, but for a flow in a single currency, with the balances spelled
// out as well.
void Localytics::Log_SoftCurrencyPurchase(const Text& itemId, const Text& itemName, int itemValue,
                                          const Text& type, CurrencyType flowType, int flowAmount) {
  if (!Features::EnableOldIapLoggingSchema()) return;
  EventTexts texts = kSoftCurrencyFlow.Fill(itemId, itemName, engine::ToText(itemValue, "X8"), type);
  if (const auto* names = NamesOf(flowType)) {
    // The sign picks the attribute: -5 coins go to coin_spent as "-5", and 5 go to coin_earned as
    // "5". A flow of 0 counts as earned.
    texts[std::string(names->flow) + (flowAmount < 0 ? "_spent" : "_earned")] = std::to_string(flowAmount);
  }
  for (auto& [name, balance] : kBalances.Fill()) texts[name] = balance;
  // Energy has a balance only while a live event runs, so it is added apart from the other
  // balances.
  if (LoggedFact::Get("is_event_started") == "True") texts["energy_bal"] = LoggedFact::Get("energy_bal");
  TagEvent(kSoftCurrencyFlow.name, std::move(texts), true);
}

// ---- money of this world

namespace {

// Tells the services that brought the player here that it was worth it; the first one only once.
void LogAcquisition(const char* event, const SavedValue<bool>& isLogged) {
  // Firebase hears of each call, while Tenjin hears of it until the saved flag is set. Each event
  // needs a flag of its own, or one would silence the other.
  FirebaseHelper::Instance().LogEvent(event);
  if (isLogged()) return;
  TenjinHelper::LogEvent(event);
  isLogged.Set(true);
}

// Decides whether the old event names an order. An attempt, a cancelled or a failed purchase
// counts as having none, even if the store did send an id with it.
bool HasNoTransaction(const OnIapEvent& event) {
  return event.orderID.empty() || event.state == IapState::Attempt || event.state == IapState::Cancelled ||
         event.state == IapState::Failed;
}

}  // namespace

// Reports a purchase in the newer schema, under a name that ends in its state. The store's
// purchase token travels as original_transaction_id and the order id as transaction_id.
void Localytics::Log_LTVIAP(IAPLoggingState state, int coin, int gem, int fastpass, int nanoToken,
                            const OnIapEvent& iapEvent, const Text& source, std::optional<bool> isSandbox,
                            const Text& usdPrice) {
  const bool isSuccess = state == IAPLoggingState::Success;
  if (isSuccess) {
    LogAcquisition("ua_all_iap_success", Saved::IsUaAllIapLogged);
    // Sent in addition to the event for all purchases, and only for products that the config marks
    // for it.
    if (InAppProductConfig::Instance().IsUALogging(iapEvent.productId))
      LogAcquisition("ua_iap_success", Saved::IsUaIapLogged);
    // Stands after the acquisition events, so switching off the success log doesn't stop them.
    // Attempts and failures aren't subject to this switch.
    if (!Features::EnableIAPSuccessLog()) return;
  }
  EventTexts texts =
      kPurchase.Fill(iapEvent.productId, coin, gem, fastpass, nanoToken, OptionalText(isSandbox, "N/A"),
                     iapEvent.orderID, iapEvent.token, source, iapEvent.currencyCode, usdPrice);
  // Takes the error code and not the longer error text of the purchase event.
  if (state == IAPLoggingState::Fail) texts["error_string"] = iapEvent.errorCodeString;
  texts["receipt_string"] = isSuccess ? iapEvent.receipt : "N/A";
  TagState(Text(kPurchase.name), state, std::move(texts));
}

// The old counterpart of Log_LTVIAP. Here the state is an attribute and not part of the name, and
// the source is the one stored in the purchase event instead of a parameter.
void Localytics::Log_IAP(const Text& iapId, const Text& type, const Text& state, const Text& iapName,
                         int gemFlow, int coinFlow, int rvTicketFlow, int nanoTokenFlow,
                         const OnIapEvent& iapEvent, std::optional<bool> isTest) {
  if (!Features::EnableOldIapLoggingSchema()) return;
  TagEvent(kOldPurchase.name,
           kOldPurchase.Fill(iapId, type, state, iapEvent.price, iapEvent.source, iapName,
                             iapEvent.errorCodeString, iapEvent.token,
                             HasNoTransaction(iapEvent) ? "N/A" : iapEvent.orderID, gemFlow, coinFlow,
                             rvTicketFlow, nanoTokenFlow, OptionalText(isTest, "null")));
}

// ---- any other event

void Localytics::AddBasicAttributes(EventTexts& attributes, bool logCoinAfterPurchase) {
  // Replaces attributes of the same name that the event already had, so an event can't bring its
  // own value for user_level or gem_bal, for example.
  for (auto& [name, text] : kCommon.Fill()) attributes[name] = std::move(text);
  // What is saved a moment later is known already.
  if (logCoinAfterPurchase) {
    // Must follow the loop, which would otherwise put the saved balance back in its place.
    attributes["coin_bal"] = std::to_string(SaveDataManager::Instance().CurrentMoney());
  }
}

// Takes the attributes by value, so callers that are done with them should move them in. The
// common ones are added last and win over those of the event.
void Localytics::TagEvent(std::string_view eventName, EventTexts attributes, bool logCoinAfterPurchase) {
  AddBasicAttributes(attributes, logCoinAfterPurchase);
  ZephraHelper::Instance().LogEvent(eventName, std::move(attributes));
}

// ---- what goes with all events

void Localytics::InitCustomDimension() {
  ZephraHelper& helper = ZephraHelper::Instance();
  helper.SetCustomDimension("total_ram", engine::Device::Current().memorySize);
  helper.SetCustomDimension("is_tablet", IsTablet());
  // Kept in a method of its own because these two values can change during a run and are then set
  // again without the rest.
  RefreshSledCustomDimensions();
  helper.SetCustomDimension("has_no_ads", Saved::HasNoAds());
  helper.SetCustomDimension("cmp_gdpr_choice", CmpHelper::CmpChoice());
  helper.SetCustomDimension("cmp_sync_result", CmpHelper::GetConsentSyncState());
}

void Localytics::RefreshSledCustomDimensions() {
  ZephraHelper::Instance().SetCustomDimension("is_sled", WeakDevice::Is());
  ZephraHelper::Instance().SetCustomDimension("sled_state", GetSledState());
}

// Turns an empty state into no value, so that "not assigned" isn't passed on as a state with an
// empty name.
std::optional<Text> Localytics::GetSledState() {
  Text state = PerUserSLED::strUserSLEDState();
  return state.empty() ? std::nullopt : std::optional(std::move(state));
}

// ---- the component

Localytics* Localytics::Instance() {
  return instance->Get();
}

// Must run before events can carry the advertising id. The toggles are copied into fields here,
// and the static log methods read those fields from now on instead of the table.
void Localytics::OnCreated() {
  *instance = this;
  *adid = framework::DeviceInfoUtility::Instance().GetAdvertisingId();
  interactWithMenuToggle = Features::InteractWithMenuToggle();
  interactWithPopupToggle = Features::InteractWithPopupToggle();
  enableLoggingShowStateToggle = Features::EnableLoggingShowStateToggle();
  core::PerformanceTracker::MarkAppLaunch();
}

void Localytics::OnStart() {
  StartTask(SampleFps());
}

// One sample in six seconds, for a minute.
engine::FrameTask Localytics::SampleFps() {
  constexpr int kSeconds = 6;
  constexpr size_t kSamples = 10;
  for (int second = 1;; ++second) {
    // Read before the wait, so the value that is kept is about a second old: the one stored in
    // second 6 was taken in second 5. Readings from the seconds between are thrown away.
    const float sample = framework::DeviceInfoUtility::Instance().CurrentFPS();
    co_await engine::Seconds(1);
    if (second % kSeconds != 0) continue;
    // The oldest sample goes first, so the list holds ten at most, which at six seconds each
    // covers the last minute.
    if (fpsList.size() == kSamples) fpsList.pop_front();
    fpsList.push_back(sample);
  }
}

float Localytics::AverageFPS() const {
  float sum = 0;
  for (const float fps : fpsList) sum += fps;
  // Gives 0 until the first sample is in, about six seconds after the start, and so avoids a
  // division by zero.
  return fpsList.empty() ? 0 : sum / static_cast<float>(fpsList.size());
}

bool Localytics::IsTablet() {
  constexpr float kSmallestInches = 6.5f;
  const engine::Display& display = engine::Display::Current();
  const auto [small, large] = std::minmax({display.size.x, display.size.y});
  const float diagonal = std::hypot(static_cast<float>(small), static_cast<float>(large)) / display.density;
  // The test for 0 guards the division while the display has no width yet.
  return diagonal >= kSmallestInches && (small == 0 || large / small < 2);
}

bool Localytics::IsSandbox() {
  // Goes by the build and not by the purchase: a debug build counts as sandbox whatever the store
  // says.
  return framework::GlobalContext::Environment().IsDebugBuild();
}

}  // namespace game
