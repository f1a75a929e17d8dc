/*
 * Checks how a save follows a changed store plan, on a small table for one store and with 1000 as
 * the starting money. One test has a store that was whole under the old plan and must get the new
 * nodes instead of money; the other has a partly bought store and must get money, once only.
 */
#include "framework/SaveDataHelper.h"
#include "game/growth/GrowthProperties.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/start/upgrades/StorePlans.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;
using Nodes = std::vector<std::string>;

// The jewelry store once sold a booth for its gold and a bin; two of its tables are new.
class StorePlansTest : public ConfigTest {
 protected:
  StorePlansTest() {
    framework::SaveDataHelper::Instance().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
    // The gone nodes 9_2 and 9_37 are missing here on purpose. 9_36 is of type Store, so a store
    // is whole without it.
    Apply(
        {{"Map9UnlockConfig",
          "pk_key,node_key,buy_item_type,price,required_node\n1,9_1,Building,100,-\n2,9_3,Building,200,9_1\n"
          "3,9_36,Store,900,9_3\n4,9_40,Building,900,9_3\n5,9_41,Building,900,9_40\n"}});
    Saved::Money.Set(1000);
  }
};

TEST_F(StorePlansTest, AWholeStoreStaysWhole) {
  Saved::PlayerProperties.Set({"9_1", "9_2", "9_3", "9_37", "2_1"});
  Saved::StoreLevel.Set({{MapName::Map9_JewelryStore, 1}});
  Saved::UnlockNodeLevel.Set({{"9_1", 1}, {"9_2", 1}, {"9_3", 1}, {"9_37", 1}});
  FollowStorePlans();
  EXPECT_EQ(Saved::PlayerProperties(), (Nodes{"9_1", "9_3", "2_1", "9_38", "9_39", "9_40", "9_41"}));
  EXPECT_EQ(*Saved::UnlockNodeLevel().Find("9_40"), 1);
  EXPECT_EQ(SaveDataManager::Instance().CurrentMoney(), 1000);
}

TEST_F(StorePlansTest, WhatIsSoldNoMoreIsPaidBackOnce) {
  Saved::PlayerProperties.Set({"9_1", "9_2", "9_3"});
  // Of the 190,000 for 9_37, 180,000 are unpaid, so 10,000 come back, besides the 13,500 for 9_2.
  Saved::RemainAmounts.Set({{"9_37", 180'000}});
  for (int start = 0; start < 2; ++start) {
    FollowStorePlans();
    EXPECT_EQ(Saved::PlayerProperties(), (Nodes{"9_1", "9_3"}));
    EXPECT_EQ(SaveDataManager::Instance().CurrentMoney(), 1000 + 13'500 + 10'000);
    Saved::PlayerProperties.Set({"9_1", "9_3"});
  }
}

}  // namespace
}  // namespace game
