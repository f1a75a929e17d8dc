// A red mark on a button of the menu says that something can be had there for nothing.

#include <gtest/gtest.h>

#include "app/session/MarkedGifts.h"
#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Folders.h"
#include "engine/scene/Facts.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/shop/ShopProperties.h"
#include "game/spin/SpinProperties.h"

namespace app {
namespace {

// Plays seven days in one session and looks at the marks twice a day, before and after the gifts
// are taken.
TEST(RedMarks, GoOnceThePlayerHasTakenWhatTheyPromise) {
  constexpr int kDays = 7;
  constexpr double kDay = 86400;
  const engine::ScratchFolders folders;
  FinishStore(folders.Path(), game::MapName::Map1_FarmersMarket);
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(3);
  // Both are unlocked before the first restart, so that every day checked has them.
  game::PlayerPrefsProperties::IsDailySpinUnlocked.Set(true);
  game::PlayerPrefsProperties::IsRollingOfferUnlocked.Set(true);
  session.Run(1);
  MarkedGifts gifts(session);
  for (int day = 0; day < kDays; ++day) {
    session.Restart(kDay);
    session.Run(6);
    // Popups that came up with the start are closed before the marks are read.
    gifts.CloseAll();
    // Without this check, a day with no marks at all would pass the next one unnoticed.
    EXPECT_NE(engine::Facts::Get("red_marks"), "none") << "on day " << day;
    gifts.TakeAll();
    EXPECT_EQ(engine::Facts::Get("red_marks"), "none") << "on day " << day;
  }
  for (const std::string& fault : gifts.Broken()) ADD_FAILURE() << fault;
}

}  // namespace
}  // namespace app
