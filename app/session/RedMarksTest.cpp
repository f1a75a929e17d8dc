// A red mark on a button of the menu says that something can be had there for nothing.

#include <gtest/gtest.h>

#include <map>

#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Folders.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/ui/Input.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/shop/ShopProperties.h"
#include "game/spin/SpinProperties.h"

namespace app {
namespace {

void CloseAll(Session& session) {
  for (int i = 0; i < 12 && engine::Facts::Get("popup") != "none"; ++i) {
    engine::Input::PressBack();
    session.Run(0.8);
  }
}

std::string FirstMark() {
  const std::string marks = *engine::Facts::Get("red_marks");
  return std::string(engine::Split(marks, ' ').front());
}

TEST(RedMarks, GoOnceThePlayerHasTakenWhatTheyPromise) {
  constexpr int kDays = 7;
  constexpr double kDay = 86400;
  const std::map<std::string, const char*> gifts{
      {"DailySpin", "DailySpin/Spin"}, {"RollingOffer", "Offer/Free"}, {"IdleIncome", "Claim/Collect"}};
  const engine::ScratchFolders folders;
  FinishStore(folders.Path(), game::MapName::Map1_FarmersMarket);
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(3);
  game::PlayerPrefsProperties::IsDailySpinUnlocked.Set(true);
  game::PlayerPrefsProperties::IsRollingOfferUnlocked.Set(true);
  session.Run(1);
  for (int day = 0; day < kDays; ++day) {
    session.Restart(kDay);
    session.Run(6);
    CloseAll(session);
    session.Run(1);
    EXPECT_NE(FirstMark(), "none") << "on day " << day;
    for (size_t i = 0; i < gifts.size() && FirstMark() != "none"; ++i) {
      const std::string button = FirstMark();
      ASSERT_TRUE(gifts.contains(button)) << button;
      EXPECT_EQ(engine::Input::Tap(button), "") << "on day " << day;
      session.Run(1);
      EXPECT_EQ(engine::Input::Tap(gifts.at(button)), "") << "on day " << day;
      session.Run(8);
      CloseAll(session);
      session.Run(1);
    }
    EXPECT_EQ(FirstMark(), "none") << "on day " << day;
  }
}

}  // namespace
}  // namespace app
