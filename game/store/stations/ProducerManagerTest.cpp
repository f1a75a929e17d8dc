/*
 * Checks the lists of goods and stations for their order and for how they treat duplicates. The
 * first two tests work on ProducerManager directly, and the last goes through Shelf::Init to the
 * list of active shelves.
 */
#include "framework/EventCenter.h"
#include "game/store/StoreEvents.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

class ProducerManagerTest : public StationTest {
 public:
  void OnEnough() { ++timesEnough; }
  int timesEnough = 0;
};

TEST_F(ProducerManagerTest, CustomersAskForGoodsInTheOrderOfTheirUnlock) {
  framework::EventCenter::RegisterEvent<OnMeetCustomerBoostRequirement, &ProducerManagerTest::OnEnough>(this);
  ProducerManager& producers = ProducerManager::Instance();
  // Seven calls leave three goods: 11, -1 and 1000 aren't for customers, and the second kCorn is
  // already there.
  for (const int itemId : {11, kCorn, -1, kWheat, 1000, kCorn, kFlour}) producers.AddUnlockType(itemId);
  EXPECT_EQ(producers.AvailableResourceTypes(), (std::vector{kCorn, kWheat, kFlour}));
  EXPECT_EQ(timesEnough, 0);
  producers.AddUnlockType(kEgg);
  // The fifth good shows that the event came with the fourth and isn't repeated.
  producers.AddUnlockType(15);
  EXPECT_EQ(timesEnough, 1);
}

TEST_F(ProducerManagerTest, StationsAreListedInTheOrderInWhichTheyJoined) {
  std::vector<ResourceProcessor*> stations;
  for (int i = 0; i < 3; ++i) {
    stations.push_back(&Add<ResourceProcessor>("object Station\n  ResourceProcessor ProduceItemId=10\n"));
    ProducerManager::Instance().AddAvailable(*stations.back());
    // The second call must change nothing, or the list would hold six entries.
    ProducerManager::Instance().AddAvailable(*stations.back());
  }
  const auto& list = ProducerManager::Instance().GetAvailableList(kCorn);
  ProducerManager::Instance().RemoveAvailable(*stations[0]);
  // A station that rejoins goes to the end: 0, 1, 2 becomes 1, 2, 0.
  ProducerManager::Instance().AddAvailable(*stations[0]);
  ASSERT_EQ(list.size(), 3u);
  EXPECT_EQ(list.front().Get(), stations[1]);
  EXPECT_EQ(list.back().Get(), stations[0]);
}

TEST_F(ProducerManagerTest, EachGoodHasOneShelf) {
  constexpr std::string_view kShelf = "object Shelf\n  Shelf ProduceItemId=14\n";
  auto& first = Add<Shelf>(kShelf);
  auto& second = Add<Shelf>(kShelf);
  first.Init();
  // Takes away what the first Init logged, so that the message found below comes from the second.
  TakeLog();
  second.Init();
  EXPECT_EQ(ProcessorsManager::Instance()->GetActiveShelf(kEgg), &first);
  EXPECT_NE(TakeLog().find("ActiveShelves> Type already added! Name: Shelf"), std::string::npos);
}

}  // namespace
}  // namespace game
