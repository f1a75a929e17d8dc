// A store left to its customers for an hour.

#include <gtest/gtest.h>

#include "app/session/Session.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/wallet/ValueManager.h"

namespace app {
namespace {

constexpr int kFramesASecond = 10;  // few, for an hour has many

int Number(const std::string& fact) {
  return std::stoi(engine::Facts::Get(fact).value_or("-1"));
}

// The cashier is away for some minutes of every ten, so that they crowd before a register with four places.
TEST(Customers, AreAllServedAndPayToTheCoin) {
  const engine::LogCapture log;
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path(), .scene = "TryCustomers"});
  session.RunFrame();
  game::CashRegister* cashRegister = nullptr;
  engine::World::Visit<game::CashRegister>([&](game::CashRegister& found) { cashRegister = &found; });
  ASSERT_TRUE(cashRegister);
  cashRegister->CustomerPoints->customerPointDetails.resize(4);
  engine::SceneObject& player = game::MainPlayerController::Instance()->Owner();

  int sold = 0;
  framework::EventCenter::RegisterEvent<game::OnItemSellEvent>(
      {cashRegister, [&](game::OnItemSellEvent& event) {
         sold += event.Num * game::ValueManager::Instance()->GetItemPrice(event.TypeId);
       }});
  const auto isAccounted = [&] { return sold == Number("money") + Number("table_money"); };

  int mostCustomers = 0;
  for (int minute = 0; minute < 60; ++minute) {
    cashRegister->CashierInRange = minute % 10 >= 4;
    // The player fetches the cash every other minute.
    const bool isFetching = minute % 2 == 0;
    player.SetPosition(cashRegister->_moneyPack->Owner().ToWorld({0, 0, isFetching ? 1.5f : 9}));
    for (int frame = 0; frame < 60 * kFramesASecond; ++frame) session.RunFrame(1.0 / kFramesASecond);
    mostCustomers = std::max(mostCustomers, Number("customers"));
    EXPECT_LT(Number("longest_wait"), 300) << "in minute " << minute;
    // What somebody pays is counted a frame before what he takes with him.
    for (int frame = 0; frame < 5 && !isAccounted(); ++frame) session.RunFrame();
    EXPECT_TRUE(isAccounted()) << sold << " were sold in " << minute + 1 << " minutes";
  }
  EXPECT_GE(mostCustomers, 12);
  EXPECT_GT(Number("money"), 10000);
  EXPECT_EQ(log.Faults(), "");
}

}  // namespace
}  // namespace app
