/*
 * Plays short headless sessions and checks what the player gets to see and press: gifts from the
 * backend, popups and alerts, the side menu, the stick and the deletion of his data. A test acts
 * through the game's own managers and events or through Input, lets time pass with Run, and then
 * reads Facts, the save or what Tap returns. Tap returns an empty text when the press is accepted
 * and some other text when it is refused. What has to last from one run to the next is tested with
 * two sessions on the same folder.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/base/Device.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Input.h"
#include "engine/ui/TapTarget.h"
#include "framework/AlertViewHelper.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/LocalBackend.h"
#include "game/hud/DeleteData.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/stage/GameJoystick.h"
#include "game/terms/PopUpType.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/WalletEvents.h"

namespace app {
namespace {

using engine::Value;
using game::SaveDataManager;

// An entry for the backend's list of credits, made out to this app and this device; the tests vary
// only what is given and how much.
Value Credit(const char* type, int amount) {
  return Value::Map{{"appName", framework::GlobalContext::Environment().CurrentPlatform().appName},
                    {"uid", engine::Device::Id()},
                    {"type", type},
                    {"amount", amount}};
}

TEST(Interface, WhatTheSupportGivesArrivesOnce) {
  const auto folder = std::filesystem::path(testing::TempDir()) / ("gifts-test-" + std::to_string(getpid()));
  std::filesystem::remove_all(folder);
  // The second run writes no credits and opens the folder of the first. What was given must still
  // be there and not be given again: 12 gems, not 24, and 3 tickets, not 6. The 7 of "GEM" and
  // head 12345 must not arrive in either run.
  for (const bool isFirstRun : {true, false}) {
    Session session({.isHeadless = true, .seed = isFirstRun ? 1 : 2, .dataFolder = folder});
    if (isFirstRun) {
      framework::LocalBackend::Get().Write(
          "credits", Value::List{Credit("gem", 12), Credit("GEM", 7), Credit("head", 12345),
                                 Credit("head", 5), Credit("rvTicket", 3)});
    }
    session.Run(5);
    const SaveDataManager& player = SaveDataManager::Instance();
    EXPECT_EQ(player.CurrentGem(), 12);
    EXPECT_EQ(player.CurrentRvTicket(), 3);
    EXPECT_TRUE(player.UnlockedHeadIds().Contains(5));
    EXPECT_FALSE(player.UnlockedHeadIds().Contains(12345));
  }
  std::filesystem::remove_all(folder);
}

TEST(Interface, TheSupportCanGiveWhateverTheBackendTakes) {
  // Objects are destroyed in reverse order, so the session ends before its folder and the log
  // capture do.
  const engine::ScratchFolders folders;
  const engine::LogCapture log;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  // The odd one out: its type differs from "gem" only in its case, and it has to stay unclaimed
  // while the eleven below are all taken.
  Value::List credits{Credit("GEM", 1)};
  for (const char* type : {"coin", "gem", "rvTicket", "nanoToken", "head", "outfit", "pet", "startPack",
                           "resourcePack", "noAds", "optOut"}) {
    credits.push_back(Credit(type, 1));
  }
  framework::LocalBackend::Get().Write("credits", credits);
  session.Run(5);
  EXPECT_FALSE(log.Contains("There is no gift"));
  const Value left = framework::LocalBackend::Get().Read("credits");
  for (const Value& credit : left.Items()) {
    // Both sides are yes or no, so one line demands that "GEM" is left and that the other types
    // are claimed.
    EXPECT_EQ(credit["claimed"].Format() == "1", credit["type"] != Value("GEM")) << engine::WriteJson(credit);
  }
}

TEST(Interface, PopupsAreSeenOnWeakDevicesToo) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(3);
  // Set before the popup opens, as the opening is what is tested: a second later it must be wholly
  // opaque and at full size.
  game::WeakDevice::Set(true);
  game::UIManager::Instance()->OpenPopUp(game::PopUpType::Settings);
  session.Run(1);
  const engine::SceneObject& popup = game::BasePopup::LastOpened()->Owner();
  EXPECT_EQ(popup.Find<engine::Group>()->Alpha, 1);
  EXPECT_EQ(popup.LocalScale(), glm::vec3(1));
}

// However often he presses the button.
TEST(Interface, AGiftIsHeardOnce) {
  const engine::ScratchFolders folders;
  // Declared before the session, so that it outlives it: the listeners below hold a reference to
  // this text.
  std::string heard;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(3);
  auto* interface = game::UIManager::Instance();
  framework::EventCenter::RegisterEvent<game::OnClaimCashEvent>({interface, [&] { heard += "cash "; }});
  framework::EventCenter::RegisterEvent<game::OnClosePopupEvent>({interface, [&] { heard += "close "; }});
  interface->ShowStartMoneyPopUp(50);
  session.Run(1);
  // Twice within one frame. The gift must still be announced by a single "cash ", and with no
  // "close " after it.
  for (int i = 0; i < 2; ++i) game::BasePopup::CloseLastPopup();
  session.Run(1);
  EXPECT_EQ(heard, "cash ");
  // Another popup shows that the second listener does work: closing it adds "close " at once,
  // without another frame.
  interface->ShowUnlockTownMapUI();
  session.Run(1);
  game::BasePopup::CloseLastPopup();
  EXPECT_EQ(heard, "cash close ");
}

// Their buttons are still seen beside the one in front: prices, too.
TEST(Interface, PopupsBelowAnotherCannotBePressed) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(3);
  auto* interface = game::UIManager::Instance();
  for (const auto popup : {game::PopUpType::IapStore, game::PopUpType::ChangePlayerName}) {
    interface->OpenPopUp(popup);
    session.Run(1);
  }
  // The store was opened first and so lies under the popup for the name, which must still be the
  // one in front a second after this refused tap.
  EXPECT_NE(engine::Input::Tap("IapStore/CloseButton"), "");
  session.Run(1);
  EXPECT_EQ(engine::Facts::Get("popup"), "ChangePlayerName");
  game::BasePopup::CloseLastPopup();
  // Another one comes while what dims them still fades.
  interface->OpenPopUp(game::PopUpType::Settings);
  session.Run(1);
  EXPECT_NE(engine::Input::Tap("IapStore/CloseButton"), "");
  game::BasePopup::CloseLastPopup();
  session.Run(0.4);  // it can still be seen, and a tap be meant for it
  EXPECT_NE(engine::Input::Tap("IapStore/CloseButton"), "");
  // That makes 0.9 seconds since the last popup above it was closed, and now the same button has
  // to take the tap.
  session.Run(0.5);
  EXPECT_EQ(engine::Input::Tap("IapStore/CloseButton"), "");
}

TEST(Interface, TheArrowLeadsBackFromTheTown) {
  const auto folder = std::filesystem::path(testing::TempDir()) / ("arrow-test-" + std::to_string(getpid()));
  std::filesystem::remove_all(folder);
  {
    // The block ends the session before its folder is removed.
    Session session({.isHeadless = true, .seed = 1, .dataFolder = folder});
    session.Run(3);
    game::PlayerPrefsProperties::UnlockedMaps.Set(
        {game::MapName::Map1_FarmersMarket, game::MapName::Map2_Bakery});
    session.Run(1.5);
    EXPECT_EQ(engine::Input::Tap("SideMenu/Left/Town"), "");
    session.Run(8);
    EXPECT_EQ(engine::Facts::Get("scene"), "OverWorldMap");
    EXPECT_EQ(engine::Input::Tap("BackButton/Button"), "");
    session.Run(8);
    EXPECT_EQ(engine::Facts::Get("scene"), "Map1_FarmersMarket");
    EXPECT_EQ(engine::Facts::Get("menu"), "free");
  }
  std::filesystem::remove_all(folder);
}

// The menu is shut while he stands at a barrel, say, and he can't leave it before he has pressed the button.
TEST(Interface, WhatTheGamePointsAtCanBePressedWhereTheMenuIsShut) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(3);
  framework::EventCenter::PostEvent(game::LockMainMenuEvent{.IsLock = true});
  // There are two separate locks. The event shuts the menu as a whole, and this call names the one
  // button that has to work all the same. Lifting the second lock below must leave the first, so
  // the menu still counts as locked.
  game::SideMenu::Instance()->LockAllButton(true, game::PopUpType::BattlePass);
  session.Run(0.1);
  EXPECT_EQ(engine::Input::Tap("SideMenu/Left/BattlePass"), "");
  game::SideMenu::Instance()->LockAllButton(false, game::PopUpType::BattlePass);
  EXPECT_EQ(engine::Facts::Get("menu"), "locked");
}

TEST(Interface, TheBackKeyOpensNothingWhileAnArrowPoints) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(3);
  // The button named here must still take a tap after the back key, and that tap is what opens the
  // first popup.
  game::SideMenu::Instance()->LockAllButton(true, game::PopUpType::Customization);
  engine::Input::PressBack();
  session.Run(1);
  EXPECT_EQ(engine::Facts::Get("popup"), "none");
  EXPECT_EQ(engine::Input::Tap("Right/Customization"), "");
  session.Run(1);
  EXPECT_EQ(engine::Facts::Get("popup"), "Customization");
}

// Buttons lie where the thumb is.
TEST(Interface, AFlickThatBeginsOnAButtonSteers) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(5);
  const engine::TapTarget button = engine::TapTarget::Find("Right/Shop");
  ASSERT_EQ(button.refusal, "");
  const glm::vec2 place = button.position;
  engine::Input::Press(place);
  // Each way is measured from where the finger came down, not from the last move, so it ends 60
  // away. That has to push the stick, and letting go has to centre it without opening a popup.
  for (const float way : {15, 30, 60}) engine::Input::MoveTo(place + glm::vec2(0, way));
  EXPECT_GT(game::GameJoystick::Value().y, 0);
  engine::Input::Release();
  EXPECT_EQ(game::GameJoystick::Value().y, 0);
  session.Run(1);
  EXPECT_EQ(engine::Facts::Get("popup"), "none");
}

// Each darkens what lies behind it.
TEST(Interface, AlertsComeOneAfterAnother) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(3);
  std::string answers;
  for (const char* gift : {"a", "b", "c"}) {
    // All three are asked for before another frame runs. The letter is copied, because the loop's
    // variable is gone by the time an alert is answered.
    framework::AlertViewHelper::Instance().ShowAlertView("Gift", gift, "OK", [&, gift] { answers += gift; });
  }
  for (const std::string expected : {"a", "ab", "abc"}) {
    session.Run(0.5);
    int shown = 0;
    engine::World::Visit<engine::Canvas>([&](const engine::Canvas& canvas) {
      if (canvas.Owner().Name == "Alert") ++shown;
    });
    EXPECT_EQ(shown, 1);
    const engine::TapTarget accept = engine::TapTarget::Find("Alert/Plate/Buttons/Accept");
    ASSERT_EQ(accept.refusal, "");
    // The second press must neither answer twice nor reach the next alert: the first round ends
    // with "a", not "aa" or "ab".
    for (int press = 0; press < 2; ++press) {  // in one frame, as it took so long
      engine::Input::Press(accept.position);
      engine::Input::Release();
    }
    session.Run(0.5);
    EXPECT_EQ(answers, expected);
  }
}

TEST(Interface, WhoeverDeletesHisDataBeginsAnew) {
  const auto folder = std::filesystem::path(testing::TempDir()) / ("delete-test-" + std::to_string(getpid()));
  std::filesystem::remove_all(folder);
  {
    Session session({.isHeadless = true, .seed = 1, .dataFolder = folder});
    session.Run(3);
    SaveDataManager::Instance().ChangeGemAmount(70);
    game::UIManager::Instance()->OpenPopUp(game::PopUpType::DeleteData);
    session.Run(1);
    const auto* popup = dynamic_cast<game::DeleteData*>(game::BasePopup::LastOpened());
    ASSERT_TRUE(popup);
    // One letter short, so the button must refuse. The whole word is accepted below in small
    // letters.
    popup->inputField->Set("confir");
    EXPECT_NE(engine::Input::Tap("DeleteData/Content/Delete"), "");
    popup->inputField->Set("confirm");
    session.Run(0.1);
    EXPECT_EQ(engine::Input::Tap("DeleteData/Content/Delete"), "");
    session.Run(1);
    // Deleting ends the session by itself. The next one opens the same folder and must find none
    // of the 70 gems.
    EXPECT_TRUE(session.IsOver());
  }
  {
    Session session({.isHeadless = true, .seed = 2, .dataFolder = folder});
    session.Run(3);
    EXPECT_EQ(SaveDataManager::Instance().CurrentGem(), 0);
  }
  std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace app
