/*
 * Checks what a machine gives as the store grows, and where the sizes of the cash piles change.
 */
#include "game/boosts/AtmManager.h"
#include "game/boosts/RvBoostCashLoader.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

class AtmManagerTest : public ConfigTest {};

TEST_F(AtmManagerTest, MachinesGiveMoreInALargerStore) {
  const std::string market = "pk_key,node_key,buy_item_type,price,required_node\n1,1_1,Building,1,-\n";
  const std::string one = market + "2,1_12,MartExpansion,1,1_1\n";
  const std::string two = one + "3,1_26,MartExpansion,1,1_12\n";
  const struct {
    bool isNewRule;
    std::string store;
    std::vector<std::string> bought;
    int money;
  } cases[] = {{false, two, {}, 50},       {false, two, {"1_12"}, 100}, {false, two, {"1_26"}, 200},
               {true, two, {"1_12"}, 250}, {false, one, {}, 150},       {true, one, {}, 200}};
  // Purchases stay from one round to the next, so the order of the cases matters. The fourth has
  // both expansions although it buys just one: 2 times 100 plus a start of 50 is 250. The fifth
  // buys nothing and still counts 1_12, for 150.
  for (const auto& town : cases) {
    Apply(
        {{"EnableFeature", std::string("pk_key,value\nEnableNewAtmRule,") + (town.isNewRule ? "2\n" : "0\n")},
         {"Map1UnlockConfig", town.store}});
    for (const std::string& node : town.bought) SaveDataManager::Instance().AddPlayerProperties(node);
    EXPECT_EQ(AtmRewardMoney(), town.money) << town.isNewRule << town.store;
  }
}

// The pairs sit on both sides of 300 and 900, so a limit that is off by one would show.
TEST_F(AtmManagerTest, CashLiesInPilesOfItsSize) {
  for (const auto& [money, size] : {std::pair(1, 0), {300, 0}, {301, 1}, {900, 2}, {901, 3}, {5000, 3}}) {
    EXPECT_EQ(RvBoostCashLoader::SizeOf(money), size) << money;
  }
}

}  // namespace
}  // namespace game
