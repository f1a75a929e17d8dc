#pragma once

#include <string>

#include "game/terms/CurrencyType.h"
#include "game/terms/MapName.h"

namespace game {

enum class IAPLoggingState { Attempt = 0, Success = 1, Fail = 2 };

// What the analytics learn of the game.
class Localytics {
 public:
  static void InitCustomDimension() {}

  // An income of the player: asked for, received or lost.
  static void Log_LTVIncome(IAPLoggingState /*state*/, const std::string& /*itemType*/,
                            const std::string& /*itemId*/, int /*coin*/, int /*gem*/, int /*fastpass*/,
                            int /*nanoToken*/, const std::string& /*source*/,
                            const std::string& /*error*/ = {}) {}
  // An expense of the player, in one currency.
  static void Log_LTVExpense(IAPLoggingState /*state*/, const std::string& /*itemType*/,
                             const std::string& /*itemId*/, CurrencyType /*spendType*/, int /*spendAmount*/,
                             const std::string& /*source*/, const std::string& /*error*/ = {}) {}
  // What it did to his balance: less than 0 for what was spent.
  static void Log_SoftCurrencyPurchase(const std::string& /*itemId*/, const std::string& /*itemName*/,
                                       int /*itemValue*/, const std::string& /*type*/,
                                       CurrencyType /*flowType*/, int /*flowAmount*/) {}
  static void Log_UnlockStore(MapName /*map*/, int /*cost*/) {}
  // A step of the tutorial is done.
  static void Log_TuTorialStep(const std::string& /*step*/) {}
  // A node was bought. What it took of each currency is below 0.
  static void Log_UnlockStoreItem(const std::string& /*item*/, int /*costPrice*/, int /*gemFlow*/,
                                  int /*coinFlow*/, int /*rvTicketFlow*/) {}
  static void Log_InteractWithMenu(const std::string& /*state*/, const std::string& /*type*/,
                                   const std::string& /*playerChoice*/) {}
  // What the player carried when he came and when he left, and what he has earned since of each currency.
  static void Log_InteractWithObject(const std::string& /*type*/, int /*preItemNum*/, int /*postItemNum*/,
                                     int /*customerNum*/, const std::string& /*item*/, int /*gemFlow*/,
                                     int /*coinFlow*/, int /*rvTicketFlow*/) {}
  // Levels of the season, from 0 on: reached by medals, and what each has given.
  static void Log_BP_Tier_Complete(int /*track*/) {}
  static void Log_BattlePass(int /*track*/, const std::string& /*rewardType*/, int /*rewardValue*/) {}
  // A level that was bought, from 1 on.
  static void Log_BP_Tier_Skip(int /*level*/) {}
  // Times in seconds: from the player's tap until it was shown, and while it was.
  static void Log_InteractWithPopUp(const std::string& /*state*/, const std::string& /*type*/,
                                    const std::string& /*playerChoice*/, const std::string& /*source*/,
                                    float /*loadingTime*/, float /*timeSec*/, const std::string& /*value*/) {}
  static void RefreshSledCustomDimensions() {}
  // Another start of the advertisements has ended. The networks that didn't come up, and why.
  static void Log_Ad_Init(const std::string& /*mediation*/, bool /*success*/, bool /*isReInit*/,
                          const std::string& /*failedAdapter*/ = {},
                          const std::string& /*failedDescription*/ = {}) {}
};

}  // namespace game
