#include "analytics/ClientTest.h"
#include "analytics/IAPLogger.h"
#include "core/JsonAuthority.h"
#include "engine/scene/SceneObject.h"
#include "platform/AndroidBridge.h"

namespace analytics {
namespace {

using engine::Value;

class IAPLoggerTest : public ClientTest {
 protected:
  IAPLoggerTest() { Begin(); }

  void Begin() {
    Launch();
    Run(2);
    posts.clear();
    for (const auto& [name, text] : std::map<std::string, std::string>{{"Source", "shop"},
                                                                       {"Id", "tenjin"},
                                                                       {"Best", "gems; Hat "},
                                                                       {"Product", "hat"},
                                                                       {"Bundle", "b1"}}) {
      StaticStringGetterBinding::Offer("Game", name, [text = text] { return text; });
    }
    logger = &engine::SceneObject::Create("IAPLogger").Add<IAPLogger>([](IAPLogger& made) {
      made.iapSourceGetter = {"Game", "Source"};
      made.tenjinAnalyticsInstallationIdGetter = {"Game", "Id"};
      made.optimalIAPListGetter = {"Game", "Best"};
      made.currentProductIDGetter = {"Game", "Product"};
    });
  }
  // None for a store that doesn't answer.
  void SetPrice(std::optional<std::string> answer) {
    for (const char* operation : {"getItemPrice", "getSubscriptionPrice"}) {
      platform::AndroidBridge::Define(IAPLogger::PLUGIN_NAME).On(operation, [answer](const std::string&) {
        if (answer) platform::AndroidBridge::SendMessage("IAPLogger", "SaveItemPrice", *answer);
      });
    }
  }
  void Buy(const std::string& order, const std::string& product = "corn", bool autoRenewing = false) {
    const Value::Map receipt{{"orderId", order}, {"productId", product}, {"autoRenewing", autoRenewing}};
    platform::AndroidBridge::SendMessage(
        "IAPLogger", "OnSuccessfulPurchase",
        core::JsonAuthority::Write(
            Value::Map{{"receipt", core::JsonAuthority::Write(receipt, false)}, {"signature", "S"}}, false));
  }
  // The events since the last time, with their prices.
  std::string Take(double seconds = 2) {
    Run(seconds);
    ZephraCloud::SendLogsNow();
    Run(1);
    std::string story;
    const auto events = Events();
    for (; seen < events.size(); ++seen) {
      const Value& custom = events[seen]["custom"];
      if (custom["display_price"].IsNone()) continue;
      last = custom;
      story += events[seen]["name"].Format() + " " + custom["display_price"].Format() +
               custom["display_currency"].Format() + ", ";
    }
    return story;
  }

  IAPLogger* logger = nullptr;
  size_t seen = 0;
  Value last;
};

TEST_F(IAPLoggerTest, NamesPurchasesByWhatTheyAre) {
  const struct {
    std::string price, order, product;
    bool autoRenewing;
    std::string events;
  } cases[] = {
      {"990000;USD", "GPA.1", "corn", false, "LTV_IAP_Attempt 0.99USD, LTV_IAP_Success 0.99USD, "},
      {"990000;USD", "GPA.1", "corn", false, ""},
      {"990000;USD", "GPA.2..0", "corn", false, ""},
      {"990000;USD", "GPA.3..0", "pass", true,
       "LTV_Subscription_Attempt 0.99USD, LTV_Subscription_Success 0.99USD, "},
      {"0;USD;1", "GPA.4", "pass", true,
       "LTV_Subscription_Trial_Attempt 0USD, LTV_Subscription_Trial_Success 0USD, "},
      {"0;USD", "GPA.5", "corn", false, "PP_LTV_IAP_Attempt 0USD, PP_LTV_IAP_Success 0USD, "},
      {"5000000;EUR", "GPA.6", "HAT", false,
       "LTV_IAP_Attempt 5EUR, LTV_Optimal_IAP_Attempt 5EUR, LTV_IAP_Success 5EUR, LTV_Optimal_IAP_Success "
       "5EUR, "},
      {"990000;USD", "", "corn", false, ""},
  };
  for (const auto& [price, order, product, autoRenewing, events] : cases) {
    SetPrice(price);
    Buy(order, product, autoRenewing);
    EXPECT_EQ(Take(), events) << order;
  }
  EXPECT_EQ(last["source"], Value("shop"));
  EXPECT_EQ(last["signature"], Value("S"));
  EXPECT_EQ(last["analytics_installation_id"], Value("tenjin"));
  Quit();
  Begin();
  SetPrice("990000;USD");
  Buy("GPA.6");
  EXPECT_EQ(Take(), "");
}

TEST_F(IAPLoggerTest, TakesOneAfterTheOther) {
  SetPrice("2000000;USD");
  Buy("a");
  Take();
  // The last price is no answer for the next product.
  SetPrice(std::nullopt);
  logger->iapSourceGetter = {};
  Buy("b");
  platform::AndroidBridge::SendMessage("IAPLogger", "OnSuccessfulPurchase", "rubbish");
  Buy("c");
  EXPECT_EQ(Take(10), "");
  logger->OnFailedPurchase("Error [User canceled] code 1");
  EXPECT_EQ(Take(1),
            "LTV_IAP_Attempt 0N/A, LTV_Optimal_IAP_Attempt 0N/A, LTV_IAP_Fail 0N/A, "
            "LTV_Optimal_IAP_Fail 0N/A, ");
  EXPECT_EQ(last["error_string"], Value("User canceled"));
  const std::string unknown =
      "LTV_IAP_Attempt -1Null_Island_Gold_Coins, LTV_IAP_Success "
      "-1Null_Island_Gold_Coins, ";
  EXPECT_EQ(Take(6), unknown);
  EXPECT_EQ(last["error_string"], Value("Timeout when getting price from the store"));
  EXPECT_EQ(Take(20), unknown);
  EXPECT_TRUE(log.Contains("IAPLogger iapSourceGetter is invalid: No declaring type selected."));
}

}  // namespace
}  // namespace analytics
