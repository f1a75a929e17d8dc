/*
 * Checks the sums and the events of UpgradeManager through its shared instance. One test moves
 * perks between types while a boost runs, the other records events as words in the order in which
 * they arrive.
 */
#include "framework/EventCenter.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/UpgradeManager.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using enum UpgradeType;

class UpgradeManagerTest : public ConfigTest {
 protected:
  // Without this feature SetHatBuff and SetOutfitBuff would leave everything as it is.
  UpgradeManagerTest() { Apply({{"EnableFeature", "pk_key,value\nEnableItemPerks,1\n"}}); }

  static UpgradeManager& Upgrades() { return UpgradeManager::Instance(); }
  static float Times(UpgradeType type) { return Upgrades().GetUpgradeMultiplier(type); }
};

TEST_F(UpgradeManagerTest, BoostsAndWhatIsWornAddUp) {
  Upgrades().SetRvBuff(RvBoosterType::WORKER_SPEED, true);
  Upgrades().SetHatBuff(0.1f, WORKER_MOVEMENT_SPEED);
  Upgrades().SetOutfitBuff(0.2f, WORKER_MOVEMENT_SPEED);
  // The boost of 2 plus 0.1 for the hat and 0.2 for the outfit.
  EXPECT_FLOAT_EQ(Times(WORKER_MOVEMENT_SPEED), 2.3f);
  Upgrades().SetHatBuff(0.3f, STACK);  // which nothing multiplies
  // The hat's 0.1 has left the workers, though its new type has no entry to take the 0.3.
  EXPECT_FLOAT_EQ(Times(WORKER_MOVEMENT_SPEED), 2.2f);
  EXPECT_EQ(Times(STACK), 1);
  Upgrades().SetOutfitBuff(0.5f, STORE_IDLE_INCOME);
  Upgrades().SetRvBuff(RvBoosterType::WORKER_SPEED, false);
  EXPECT_EQ(Times(WORKER_MOVEMENT_SPEED), 1);
  EXPECT_EQ(Times(STORE_IDLE_INCOME), 1.5f);
}

TEST_F(UpgradeManagerTest, ABoostIsAnnouncedWhenItBeginsAndNotWhenItGoesOn) {
  struct Listener : engine::Object {
    std::string story;
    void OnBegin() { story += "begin "; }
    void OnEnd() { story += "end "; }
    void OnSpeed(OnSpeedBoostUpdateEvent& event) {
      // Asks the manager from inside the event, so posting before the boost is stored would fail
      // here.
      EXPECT_EQ(Upgrades().IsRvBoostActive(MOVE_MENT_SPEED), event.IsActive);
      story += event.IsActive ? "fast " : "slow ";
    }
  } listener;
  using framework::EventCenter;
  EventCenter::RegisterEvent<OnBoostActivatedEvent, &Listener::OnBegin>(&listener);
  EventCenter::RegisterEvent<OnCustomerBoostEnd, &Listener::OnEnd>(&listener);
  EventCenter::RegisterEvent<OnSpeedBoostUpdateEvent, &Listener::OnSpeed>(&listener);
  for (const RvBoosterType type : {RvBoosterType::EXTRA_CUSTOMERS, RvBoosterType::MOVE_MENT_SPEED}) {
    for (const bool isOn : {true, true, false}) Upgrades().SetRvBuff(type, isOn);
  }
  // The second switching on adds no word. Movement speed has its own event, hence no second
  // "begin".
  EXPECT_EQ(listener.story, "begin end fast slow ");
}

}  // namespace
}  // namespace game
