#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

class CustomerPointTest : public StationTest {
 protected:
  static CustomerPoint& AddPlaces(const std::string& kind) {
    return Add<CustomerPoint>("object Places\n  CustomerPoint\n    customerPointDetails:\n      - point=S1" +
                                  kind + "\n      - point=S2" + kind + "\n",
                              2);
  }
};

TEST_F(CustomerPointTest, WhoeverSitsStaysWhenTheFirstLeaves) {
  CustomerPoint& seats = AddPlaces(" isSeat=true");
  const CustomerPointDetails* first = seats.GetNextCustomerMoveToPosition();
  const CustomerPointDetails* second = seats.GetNextCustomerMoveToPosition();
  EXPECT_TRUE(seats.isFull());
  seats.RemoveCustomer(1);
  EXPECT_EQ(seats.GetNewWaitPoint(0), second);
  EXPECT_EQ(seats.GetNextCustomerMoveToPosition(), first);
  EXPECT_EQ(seats.GetNewWaitPoint(1), first);
}

TEST_F(CustomerPointTest, WhoeverHasPaidKeepsHisSeatUntilSomebodyNeedsIt) {
  CustomerPoint& seats = AddPlaces(" isSeat=true");
  const CustomerPointDetails* first = seats.GetNextCustomerMoveToPosition();
  seats.Linger(*first);
  seats.RemoveCustomer(0);
  EXPECT_NE(seats.GetNextCustomerMoveToPosition(), first);
  EXPECT_TRUE(seats.IsLingering(*first));
  EXPECT_EQ(seats.GetNextCustomerMoveToPosition(), first);
  EXPECT_FALSE(seats.IsLingering(*first));
}

TEST_F(CustomerPointTest, WhoeverStandsMovesUp) {
  CustomerPoint& queue = AddPlaces("");
  const CustomerPointDetails* first = queue.GetNextCustomerMoveToPosition();
  const CustomerPointDetails* second = queue.GetNextCustomerMoveToPosition();
  queue.RemoveCustomer(1);
  EXPECT_EQ(queue.GetNewWaitPoint(0), first);
  EXPECT_EQ(queue.GetNextCustomerMoveToPosition(), second);
}

}  // namespace
}  // namespace game
