// The order of a car lies where the thumb is.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/base/Folders.h"
#include "engine/ui/Input.h"
#include "engine/ui/Screen.h"
#include "game/ads/RvPayment.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/stage/GameJoystick.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryUIView.h"
#include "game/store/player/MainPlayerController.h"
#include "game/terms/PopUpType.h"
#include "game/wallet/CurrencyUIController.h"

namespace app {
namespace {

using engine::Input;

// The first car shows what it wants.
void WaitForOrder(Session& session) {
  session.Run(3);
  game::CarDeliveryManager::Instance()->SendCarDeliveryImmediate();
  // Looks once a second for at most 15 seconds and stops as soon as a popup is there.
  for (int i = 0; i < 15 && game::BasePopup::PopupNum() == 0; ++i) session.Run(1);
  // A failed ASSERT leaves only this function, and the calling test runs on.
  ASSERT_EQ(game::BasePopup::PopupNum(), 1);
}

TEST(Deliveries, LeaveThePlayerFreeToWalkWhereverHePutsHisThumb) {
  const auto folder =
      std::filesystem::path(testing::TempDir()) / ("deliveries-test-" + std::to_string(getpid()));
  {
    Session session({.isHeadless = true, .seed = 1, .dataFolder = folder, .scene = "TryDelivery"});
    // Places are fractions of the screen. The thumb goes down and moves a tenth of the width to
    // the right, on a screen 1000 wide from 500 to 600, so a working stick gives a positive x.
    const auto drag = [&](const glm::vec2& place) {
      Input::Press(place * engine::Screen::Size());
      session.Run(0.1);
      Input::MoveTo((place + glm::vec2(0.1f, 0)) * engine::Screen::Size());
      session.Run(0.1);
      // Has to be read before the release, after which the stick is back at zero.
      const float stick = game::GameJoystick::Value().x;
      Input::Release();
      session.Run(1);
      return stick;
    };
    WaitForOrder(session);
    EXPECT_GT(drag({0.5f, 0.15f}), 0);
    EXPECT_EQ(game::BasePopup::PopupNum(), 0);  // he hasn't asked for it
    // Now the order is opened on request. A drag at the height of 0.15 leaves it open, though the
    // same drag put away the one that came by itself; only the drag at 0.7 closes it.
    game::CarDeliveryManager::ShowCarDeliveryUI(true);
    session.Run(1);
    EXPECT_GT(drag({0.5f, 0.15f}), 0);
    EXPECT_EQ(game::BasePopup::PopupNum(), 1);
    EXPECT_GT(drag({0.5f, 0.7f}), 0);
    EXPECT_EQ(game::BasePopup::PopupNum(), 0);
    EXPECT_EQ(game::GameJoystick::Value(), glm::vec2(0));
  }
  // The Session has ended with its block, so nothing uses the folder any more.
  std::filesystem::remove_all(folder);
}

TEST(Deliveries, PutTheFirstOrderAwayWhenThePlayerGoesOnWorking) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path(), .scene = "TryDelivery"});
  WaitForOrder(session);
  // Nobody touches the screen in this time, so the order has to go by itself.
  session.Run(10);
  EXPECT_EQ(game::BasePopup::PopupNum(), 0);
}

// The view rides to the car, and comes back before anything lies over it.
TEST(Deliveries, ShowTheCarAndThenItsOrderUnlessThePlayerWalksOn) {
  for (const bool isWalking : {false, true}) {
    const engine::ScratchFolders folders;
    Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path(), .scene = "TryDelivery"});
    session.Run(3);
    game::MainPlayerController::Instance()->Owner().SetPosition({60, 0, 60});  // where he can't see it
    game::CarDeliveryManager::Instance()->SendCarDeliveryImmediate();
    const auto& pans = *game::CameraPanManager::Instance();
    // Waits at most 30 seconds for the ride to begin; the loop after it gives the ride 10 more and
    // allows no popup while it lasts.
    for (int i = 0; i < 300 && !pans.IsShowing(); ++i) session.Run(0.1);
    ASSERT_TRUE(pans.IsShowing());
    for (int i = 0; i < 100 && pans.IsShowing(); ++i) {
      ASSERT_EQ(game::BasePopup::PopupNum(), 0);
      session.Run(0.1);
    }
    if (isWalking) {
      // The thumb stays down until the popups have been counted, so the player is walking at the
      // moment when the order would open.
      Input::Press(glm::vec2(0.5f, 0.7f) * engine::Screen::Size());
      Input::MoveTo(glm::vec2(0.6f, 0.7f) * engine::Screen::Size());
    }
    session.Run(3);
    EXPECT_EQ(game::BasePopup::PopupNum(), isWalking ? 0 : 1);
    Input::Release();
  }
}

// A ride of the view would take the list out of his hands.
TEST(Deliveries, WaitWithTheFirstOneUntilNothingElseIsRead) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path(), .scene = "TryDelivery"});
  session.Run(3);
  game::CarDeliveryManager::Instance()->SendCarDeliveryImmediate();
  // No time passes between the sending of the car and the opening of this popup, so it is already
  // there when the car comes.
  game::UIManager::Instance()->OpenPopUp(game::PopUpType::Settings);
  // For 20 seconds the view may not take hold of the player, not even for a moment, hence the look
  // after each tenth of a second.
  for (int i = 0; i < 200; ++i) {
    session.Run(0.1);
    ASSERT_FALSE(game::CameraPanManager::Instance()->HoldsPlayer());
  }
  // The one popup is the settings, so the order hasn't opened on top of them.
  ASSERT_EQ(game::BasePopup::PopupNum(), 1);
  game::BasePopup::CloseLastPopup();
  // With the settings closed, the order gets up to 15 seconds to appear.
  for (int i = 0; i < 15 && !game::UIManager::Instance()->GetCarDeliveryUIView()->IsShown(); ++i)
    session.Run(1);
  EXPECT_TRUE(game::UIManager::Instance()->GetCarDeliveryUIView()->IsShown());
}

// It opens beside the game, and stays open while another popup comes and goes.
TEST(Deliveries, LeaveTheWayToTheShopOpen) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path(), .scene = "TryDelivery"});
  WaitForOrder(session);
  const auto& plus = *game::CurrencyUIController::Instance()->moneyUI->plusButton;
  EXPECT_TRUE(plus.Owner().IsActive());
  game::UIManager::Instance()->OpenPopUp(game::PopUpType::Settings);
  session.Run(0.5);
  // The settings hide the button that the order left visible.
  EXPECT_FALSE(plus.Owner().IsActive());
  game::BasePopup::CloseLastPopup();
  session.Run(1);
  // Only the settings were closed, so the one that is left is the order.
  ASSERT_EQ(game::BasePopup::PopupNum(), 1);
  EXPECT_TRUE(plus.Owner().IsActive());
}

TEST(Deliveries, CanStillBeClaimedWhenTheBonusCantBeHad) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path(), .scene = "TryDelivery"});
  WaitForOrder(session);
  // With its needs filled the order can be claimed, which is what the button is asked about below.
  game::CarDeliveryManager::Instance()->DebugFillDeliveryNeeds();
  session.Run(0.5);
  game::CarDeliveryUIView& order = *game::UIManager::Instance()->GetCarDeliveryUIView();
  // Both ways to pay are tried on the same order, so a first try that comes to nothing must leave
  // it fit for the second and for the plain claim.
  for (const game::RvPayment& payment :
       {game::RvPayment(game::RvPayment::Video), game::RvPayment(game::RvPayment::Ticket)}) {
    order.CollectBonus(payment);
    session.Run(0.5);
    EXPECT_TRUE(order.collectBtn->CanBePressed());
  }
}

}  // namespace
}  // namespace app
