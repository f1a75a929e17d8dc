// What the daily quests ask for in a real store.

#include <gtest/gtest.h>

#include "app/session/Session.h"
#include "engine/base/Folders.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "game/quests/IQuestPlaces.h"
#include "game/quests/QuestProperties.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"

namespace app {
namespace {

using game::IQuestPlaces;
using game::UnlockType;

// Opens the first store with as many of its nodes as that.
class OwnedStore {
 public:
  explicit OwnedStore(int nodes) {
    Session before(play_);
    before.Run(3);
    game::PlayerPrefsProperties::CurrentTutorialGuide.Set(game::TutorialGuideStep::Finished);
    for (int i = 1; i <= nodes; ++i) {
      game::SaveDataManager::Instance().AddPlayerProperties(engine::Format("1_{0}", i));
    }
    before.Run(1);
  }
  Session Open() const { return Session(play_); }

 private:
  const engine::ScratchFolders folders_;
  const Options play_{.isHeadless = true, .seed = 1, .dataFolder = folders_.Path()};
};

// A trash bin is for sale beside them, and counts as a machine elsewhere.
TEST(Quests, AskForMachinesThatMakeSomething) {
  constexpr int kBread = 15;
  {
    const OwnedStore store(10);
    Session session = store.Open();
    session.Run(3);
    EXPECT_FALSE(IQuestPlaces::Current().HasBuyable(UnlockType::Machine));
  }
  const OwnedStore store(21);
  Session session = store.Open();
  session.Run(3);
  ASSERT_TRUE(IQuestPlaces::Current().HasBuyable(UnlockType::Machine));
  for (int i = 0; i < 20; ++i) EXPECT_EQ(IQuestPlaces::Current().PickBuyable(UnlockType::Machine), kBread);
}

// An upgrade that there is none of in the store that it was asked for in can be had in another one.
TEST(Quests, LeadToTheTownWhenNothingIsLeftInTheirOwnStore) {
  const OwnedStore store(10);
  Session session = store.Open();
  session.Run(3);
  game::PlayerPrefsProperties::TodayQuestStore.Set(game::MapName::Map1_FarmersMarket);
  EXPECT_TRUE(IQuestPlaces::Current().Lead(game::DailyQuestType::UpgradeAnimal, -1));
  session.Run(5);
  EXPECT_EQ(engine::Facts::Get("scene"), "OverWorldMap");
}

}  // namespace
}  // namespace app
