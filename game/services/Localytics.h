#pragma once

#include <deque>
#include <optional>

#include "engine/scene/Component.h"
#include "game/services/LoggedEvent.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/IAPLoggingState.h"
#include "game/terms/RewardType.h"

namespace game {

struct OnIapEvent;
enum class MapName : int;

// What the analytics learn of the game: an operation for each kind of event. Those that only fill in a form
// are nothing but that form; all forms stand in Localytics.cpp.
//
// A flow is what the event did to a balance: less than 0 for what was spent.
class Localytics : public engine::Component {
 public:
  using Text = std::string;

  // ---- the program
  static void Log_FirstLanuch();
  // "fresh" or "multitask".
  static void Log_AppLaunch(const Text& type);
  // "multitask" or "force_quit".
  static const LoggedEvent<Text /*type*/> Log_AppExit;
  static const LoggedEvent<> Log_BatchedData;
  static void Log_Ad_Init(const Text& mediation, bool success, bool isReInit, const Text& failedAdapter = {},
                          const Text& failedDescription = {});
  static const LoggedEvent<Text /*state*/> Log_RateUs;
  static void Log_Error(const Text& state);

  // ---- what the player touches
  // Times in seconds: from his tap until it was shown, and while it was.
  static void Log_InteractWithPopUp(const Text& state, const Text& type, const Text& playerChoice,
                                    const Text& source, float loadingTime, float timeSec, const Text& value);
  static void Log_InteractWithMenu(const Text& state, const Text& type, const Text& playerChoice);
  // What he carried when he came and when he left.
  static const LoggedEvent<Text /*type*/, int /*preItemNum*/, int /*postItemNum*/, int /*customerNum*/,
                           Text /*item*/, int /*gemFlow*/, int /*coinFlow*/, int /*rvTicketFlow*/>
      Log_InteractWithObject;

  // ---- how far he gets
  static const LoggedEvent<Text /*step*/> Log_TuTorialStep;
  static void Log_UnlockStoreItem(const Text& item, int cost, int gemFlow, int coinFlow, int rvTicketFlow);
  static void Log_UnlockStore(MapName map, int cost);
  static void Log_RemodelSystem(MapName remodelStore);
  static void Log_StoreComplete(MapName map, int level);
  static const LoggedEvent<> Log_Unlock_PiggyBank;
  static const LoggedEvent<int /*collectValue*/, Text /*claimType*/> Log_Car_Delivery_Claim;

  // ---- what he wears
  // The type is "head", "outfit" or "pet"; the method says where it came from.
  static const LoggedEvent<Text /*name*/, int /*id*/, Text /*type*/, Text /*rarity*/, Text /*method*/,
                           int /*gemFlow*/, int /*coinFlow*/, int /*rvTicketFlow*/, int /*nanoTokenFlow*/,
                           int /*leCoinFlow*/>
      Log_UnlockCustomization;
  static const LoggedEvent<Text /*name*/, int /*id*/, int /*prevId*/, Text /*type*/, Text /*rarity*/>
      Log_CustomizationChanged;

  // ---- the battle pass
  // A reward of a track, which counts from 0.
  static void Log_BattlePass(int trackIndex, const Text& type, int value);
  static const LoggedEvent<int /*tier*/> Log_BP_Tier_Skip;
  static const LoggedEvent<int /*tier*/> Log_BP_Tier_Complete;

  // ---- live events
  static const LoggedEvent<Text /*eventName*/, int /*timesPlayed*/> Log_LE_EnterStore;
  static const LoggedEvent<Text /*eventName*/> Log_LE_ExitStore;
  static const LoggedEvent<> Log_LiveEventStart;
  static const LoggedEvent<int /*currentStep*/> Log_LiveEventStep;
  static const LoggedEvent<int /*currentStep*/, int /*coinEarned*/, int /*gemEarned*/, int /*ticketEarned*/>
      Log_LiveEventComplete;

  // ---- money of the game: asked for, received or given, and why not
  static void Log_LTVIncome(IAPLoggingState state, const Text& itemType, const Text& itemId, int coin,
                            int gem, int fastpass, int nanoToken, const Text& source, const Text& error = {});
  static void Log_LTVIncome(IAPLoggingState state, RewardType itemType, const Text& itemId,
                            CurrencyType currencyType, int value, const Text& source, const Text& error = {});
  static void Log_LTVExpense(IAPLoggingState state, const Text& itemType, const Text& itemId, int coin,
                             int gem, int fastpass, int nanoToken, const Text& source,
                             const Text& error = {});
  static void Log_LTVExpense(IAPLoggingState state, RewardType itemType, const Text& itemId, int itemAmounts,
                             const Text& source, const Text& error = {});
  static void Log_LTVExpense(IAPLoggingState state, const Text& itemType, const Text& itemId,
                             CurrencyType spendType, int spendAmount, const Text& source,
                             const Text& error = {});
  static void Log_HardCurrencyPurchase(const Text& itemId, const Text& itemName, const Text& cost,
                                       const Text& type, int gemFlow, int coinFlow, int rvTicketFlow,
                                       int nanoTokenFlow);
  static void Log_SoftCurrencyPurchase(const Text& itemId, const Text& itemName, int itemValue,
                                       const Text& type, int gemFlow, int coinFlow, int rvTicketFlow,
                                       int nanoTokenFlow);
  static void Log_SoftCurrencyPurchase(const Text& itemId, const Text& itemName, int itemValue,
                                       const Text& type, CurrencyType flowType, int flowAmount);

  // ---- money of this world
  static void Log_LTVIAP(IAPLoggingState state, int coin, int gem, int fastpass, int nanoToken,
                         const OnIapEvent& iapEvent, const Text& source, std::optional<bool> isSandbox,
                         const Text& usdPrice);
  static void Log_IAP(const Text& iapId, const Text& type, const Text& state, const Text& iapName,
                      int gemFlow, int coinFlow, int rvTicketFlow, int nanoTokenFlow,
                      const OnIapEvent& iapEvent, std::optional<bool> isTest);

  // ---- any other event
  // What all events of the game tell.
  static void AddBasicAttributes(EventTexts& attributes, bool logCoinAfterPurchase);
  static void TagEvent(std::string_view eventName, EventTexts attributes = {},
                       bool logCoinAfterPurchase = false);

  // ---- what goes with all events
  static void InitCustomDimension();
  static void RefreshSledCustomDimensions();
  // Why the device counts as a weak one, if anything is to be said of it.
  static std::optional<Text> GetSledState();

  // None before the first scene.
  static Localytics* Instance();
  // Over the last minute; 0 at first.
  float AverageFPS() const;
  static bool IsTablet();
  static bool IsSandbox();

  static engine::FieldList<Localytics> Fields() { return {}; }

  void OnCreated() override;
  void OnStart() override;

 private:
  static bool IsShowStateLogged();
  engine::FrameTask SampleFps();

  bool interactWithMenuToggle = true;
  bool interactWithPopupToggle = true;
  bool enableLoggingShowStateToggle = true;
  std::deque<float> fpsList;
};

}  // namespace game
