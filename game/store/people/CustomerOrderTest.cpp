/*
 * Checks that the corn order goes to one customer only, and only while the tutorial guide has not
 * passed the step of serving at the register. Each round opens the game again, unlocks eggs and
 * sets the guide step, then draws two orders in a row.
 */
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/people/CustomerManager.h"
#include "game/store/people/CustomerOrder.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

using CustomerOrderTest = StationTest;

// The range from 1 to 1 fixes the amount, so the text depends just on the good and on the
// tutorial.
std::string Draw() {
  CustomerOrder order;
  order.Draw({1, 1});
  std::string text;
  for (const CustomerNeed& need : order.needs) text += need.ToText();
  return text;
}

TEST_F(CustomerOrderTest, TheFirstCustomerOfANewPlayerWantsCorn) {
  // The tutorial branch needs this toggle, so the table is written before the first round opens.
  engine::Files::Write(engine::Files::Join(engine::Folders::Data(), "tables/EnableFeature.csv"),
                       "pk_key,value,GeoFilteredCountries\nEnableNewOnboarding,2,\n");
  for (const auto& [step, first] : {std::pair(TutorialGuideStep::ServeCustomerInCashregister, "[10]: 0/ 3"),
                                    {TutorialGuideStep::CollectMoneyFromChasRegister, "[14]: 0/ 1"},
                                    {TutorialGuideStep::None, "[14]: 0/ 1"}}) {
    OpenAgain();
    Add<engine::Component>("object Managers\n  CustomerManager\n");
    ProducerManager::Instance().AddUnlockType(kEgg);
    PlayerPrefsProperties::CurrentTutorialGuide.Set(step);
    EXPECT_EQ(Draw(), first);
    // The first order of the round has set the flag where it applied, so the second is an ordinary
    // one at each step.
    EXPECT_EQ(Draw(), "[14]: 0/ 1");
  }
}

}  // namespace
}  // namespace game
