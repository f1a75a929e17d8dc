// What the device is told when the player leaves, and what he finds when he comes back by it.

#include <gtest/gtest.h>

#include "app/session/Session.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "game/popups/BasePopup.h"
#include "game/save/SaveDataManager.h"
#include "game/shop/ShopProperties.h"
#include "game/spin/SpinProperties.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "platform/AndroidBridge.h"

namespace app {
namespace {

namespace Saved = game::PlayerPrefsProperties;

class Reminders : public testing::Test {
 protected:
  // In a store whose player has got everything that reminds him.
  explicit Reminders(const char* time = "2024-05-01T15:59:30")
      : session_({.isHeadless = true,
                  .seed = 1,
                  .date = engine::DateTime::Parse(time),
                  .dataFolder = folders_.Path(),
                  .scene = "LoadInitScene"}) {
    session_.Run(20);
    Saved::IsDailySpinUnlocked.Set(true);
    Saved::IsRollingOfferUnlocked.Set(true);
    game::SaveDataManager::Instance().AddPlayerProperties(
        *game::CarDeliveryConfigTable::UnlockNodeKeys().Find(game::MapName::Map1_FarmersMarket));
  }

  // What was scheduled, a line each: how many hours from now, and the tag.
  static std::string Summarise(const std::string& calls) {
    std::string summary;
    for (const std::string_view call : engine::Split(calls, '\n')) {
      constexpr std::string_view kAdd = "LocalNotificationPlugin.add(";
      if (!call.starts_with(kAdd)) continue;
      const auto parts = engine::Split(call.substr(kAdd.size()), ',');
      const double hours = engine::ToNumber<double>(parts[0]) / 3600;
      summary += engine::Format("{0:0}{1}\n", hours, parts[parts.size() - 2]);
    }
    return summary;
  }

  engine::ScratchFolders folders_;
  engine::LogCapture quiet_;
  Session session_;
};

TEST_F(Reminders, CoverAWeekFromAWednesdayAfternoon) {
  platform::AndroidRecord calls;
  engine::World::NotifyPause(true);
  EXPECT_EQ(Summarise(calls.Take()),
            "27 PickupOrders\n"   // Thursday at 19
            "75 DailySpin\n"      // Saturday at 19
            "95 PickupOrders\n"   // Sunday at 15
            "123 BonusOffer\n");  // Monday at 19; nothing on Tuesday, and Wednesday has passed
  engine::World::NotifyPause(false);
  const std::string back = calls.Take();
  EXPECT_NE(back.find("cancelAll()"), std::string::npos);
  EXPECT_NE(back.find("cancelBadge()"), std::string::npos);
}

TEST_F(Reminders, LeadToWhatTheyTellOf) {
  constexpr double kDay = 24 * 60 * 60;
  EXPECT_EQ(engine::Facts::Get("cars"), "0");
  session_.Leave(2 * kDay, "PickupOrders");
  session_.Run(3);
  EXPECT_EQ(engine::Facts::Get("cars"), "1");
  while (game::BasePopup::IsAnyPopupOpened()) {
    game::BasePopup::CloseLastPopup();
    session_.Run(1);
  }
  session_.Leave(7 * kDay, "DailySpin");
  session_.Run(1);
  EXPECT_EQ(engine::Facts::Get("popup"), "DailySpin");
  EXPECT_THROW(session_.Leave(60, "DailySpin"), std::runtime_error);
}

}  // namespace
}  // namespace app
