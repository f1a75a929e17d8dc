#include "analytics/ClientTest.h"
#include "framework/PrivacyHelper.h"
#include "game/save/StateProperties.h"
#include "game/services/IapEvents.h"
#include "game/services/Localytics.h"
#include "game/services/LoggingTcrHelper.h"
#include "game/services/ZephraHelper.h"

namespace game {
namespace {

using L = Localytics;
namespace Saved = PlayerPrefsProperties;
using enum IAPLoggingState;

class LocalyticsTest : public analytics::ClientTest {
 protected:
  void Start() {
    Launch();
    engine::Device::Current().isDevelopmentBuild = false;  // whose player tells nothing
    engine::SceneObject::Create("User").Add<Localytics>();
    Run(0.2);
  }
  // The names of its attributes, in their order.
  static std::string FieldsOf(const engine::Value& event) {
    std::vector<std::string> names;
    for (const auto& [name, value] : event["custom"].Members()) names.push_back(name);
    return engine::Join(names, " ");
  }
};

TEST_F(LocalyticsTest, AFirstLaunchTellsOfTheDeviceAndOfItself) {
  Start();
  LoggingTcrHelper::Instance().Init();
  ZephraHelper::Instance().Init();
  Run(50);
  ASSERT_EQ(Story(), "log s First_Launch App_Launch");  // the older log has it at once
  const auto events = Events();
  EXPECT_EQ(FieldsOf(events[2]), "device_total_ram is_tablet device_brand flight user_level coin_bal");
  EXPECT_EQ(FieldsOf(events[3]),
            "type loading_time isPN device_ram day_of_playing time_last_session flight user_level coin_bal "
            "session_count session_count_today");
  EXPECT_EQ(events[3]["custom"]["type"].Format(), "fresh");
  EXPECT_EQ(events[3]["custom"]["day_of_playing"].Format(), "1");
  EXPECT_EQ(events[3]["custom"]["session_count"].Format(), "1");
}

TEST_F(LocalyticsTest, WhoHasOptedOutIsNotTalkedAbout) {
  Start();
  L::Log_TuTorialStep("PickUpMoney");
  framework::PrivacyHelper::Instance().SetOptOut(true);
  ZephraHelper::Instance().Init();
  L::Log_TuTorialStep("UnlockNode");
  Run(100);
  EXPECT_EQ(Story().find("Tutorial_Step"), std::string::npos);
}

// What is easily got wrong of each kind of event.
TEST_F(LocalyticsTest, EventsSayWhatTheirReadersExpect) {
  struct Case {
    void (*log)();
    const char* name;
    std::vector<std::pair<const char*, const char*>> texts;
  };
  const Case cases[] = {
      {[] { L::Log_InteractWithObject("cash", 1, 2, 3, "1_Corn", 0, -250, 4); },
       "Interact_With_Object",
       {{"num_items_pre", "1"},
        {"num_items_post", "2"},
        {"Item", "1_Corn"},
        {"Store_Number", "Store_1"},
        {"coin_spent", "250"},
        {"coin_earned", "0"},
        {"ticket_earned", "4"},
        {"coin_bal", "70"}}},
      {[] { L::Log_InteractWithPopUp("close", "iap_store", "no", "mainmenu", 0.5f, 12.5f, "none"); },
       "Interact_With_Popup",
       {{"source", "mainmenu"}, {"state", "close"}, {"loading_time", "0.5"}, {"time_sec", "12.5"}}},
      {[] { L::Log_UnlockStoreItem("Corn", 30, 0, -30, 0); },
       "Unlock_Store_Item",
       {{"Item", "1_Corn"}, {"cost", "30"}, {"unlock_time", "0"}, {"star_level", "0"}}},
      {[] { L::Log_UnlockStore(MapName::Map2_Bakery, 900); }, "Unlock_Store2", {{"cost", "900"}}},
      {[] { L::Log_RemodelSystem(MapName::Map7_CandyStore); },
       "Remodel_System",
       {{"attr_store_number", "6"}, {"attr_store", "Map7_CandyStore"}}},
      {[] { L::Log_BattlePass(3, "Money", 500); },
       "Battle_Pass",
       {{"user_type", "free"}, {"reward_source", "user_point"}, {"bp_level", "4"}, {"user_point", "0"}}},
      {[] { L::Log_LTVIncome(Fail, "coin", "atm", 9, 0, 0, 0, "Reward_ATM", "no fill"); },
       "LTV_Income_Fail",
       {{"coin_value", "9"}, {"error_string", "no fill"}, {"store_number", "1"}}},
      {[] { L::Log_LTVIncome(Success, RewardType::Energy, "atm", CurrencyType::LE_money, 9, "LEAtm"); },
       "LTV_Income_Success",
       {{"item_type", "Energy"}, {"coin_value", "9"}, {"gem_value", "0"}}},
      {[] { L::Log_LTVExpense(Attempt, RewardType::Worker, "somebody", 9, "panel"); },
       "LTV_Expense_Attempt",
       {{"item_type", ""}, {"coin_value", "0"}, {"source", "panel"}}},
      {[] { L::Log_LTVExpense(Success, "coin", "plot", CurrencyType::NanoToken, 9, "plot"); },
       "LTV_Expense_Success",
       {{"nanoToken_value", "9"}, {"coin_value", "0"}}},
      {[] { L::Log_Ad_Init("Google", true, false); }, "LT_Ad_Init", {{"all_sdk_init", "True"}}},
      {[] { L::Log_Error("blue_screen_show"); },
       "Error_Log",
       {{"time_sec", "N/A"}, {"user_position", "N/A"}, {"load_scene_state", "False"}}},
      {[] { L::Log_BatchedData(); }, "Batched_Data", {{"store_name", "Map1_FarmersMarket"}, {"fps", "0"}}},
      {[] {
         OnIapEvent payment;
         payment.productId = "com.brimvel.pebbleford.gems.p2";
         payment.orderID = "order";
         payment.receipt = "receipt";
         L::Log_LTVIAP(Success, 0, 20, 0, 0, payment, "iap_store", {}, "$1.99");
       },
       "LTV_IAP_Success",
       {{"is_sandbox", "N/A"}, {"transaction_id", "order"}, {"receipt_string", "receipt"}}},
  };
  Start();
  Saved::Money.Set(70);
  ZephraHelper::Instance().Init();
  for (const Case& kind : cases) kind.log();
  Run(100);
  const auto events = Events();
  for (const Case& kind : cases) {
    const auto event = std::ranges::find_if(
        events, [&](const engine::Value& each) { return each["name"].Format() == kind.name; });
    ASSERT_NE(event, events.end()) << kind.name;
    for (const auto& [name, text] : kind.texts)
      EXPECT_EQ((*event)["custom"][name].Format(), text) << kind.name << " " << name;
    EXPECT_EQ((*event)["custom"]["adid"].Format(), "00000000-0000-0000-0000-000000000000") << kind.name;
  }
}

}  // namespace
}  // namespace game
