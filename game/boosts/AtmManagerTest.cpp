#include "game/boosts/AtmManager.h"
#include "game/boosts/RvBoostCashLoader.h"
#include "game/growth/GrowthProperties.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

class AtmManagerTest : public ConfigTest {};

TEST_F(AtmManagerTest, MachinesGiveMoreInALargerTown) {
  const struct {
    bool isNewRule;
    int singleExpansions;
    int doubleExpansions;
    int money;
  } cases[] = {
      {false, 0, 0, 50}, {false, 1, 0, 150}, {false, 1, 1, 250}, {true, 0, 0, 50}, {true, 1, 0, 200}};
  for (const auto& town : cases) {
    Apply({{"EnableFeature",
            std::string("pk_key,value\nEnableNewAtmRule,") + (town.isNewRule ? "2\n" : "0\n")}});
    PlayerPrefsProperties::SingleMartExpansionUnlockNum.Set(town.singleExpansions);
    PlayerPrefsProperties::TwoMartExpansionUnlockNum.Set(town.doubleExpansions);
    EXPECT_EQ(AtmRewardMoney(), town.money)
        << town.isNewRule << town.singleExpansions << town.doubleExpansions;
  }
}

TEST_F(AtmManagerTest, CashLiesInPilesOfItsSize) {
  for (const auto& [money, size] : {std::pair(1, 0), {300, 0}, {301, 1}, {900, 2}, {901, 3}, {5000, 3}}) {
    EXPECT_EQ(RvBoostCashLoader::SizeOf(money), size) << money;
  }
}

}  // namespace
}  // namespace game
