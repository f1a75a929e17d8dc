/*
 * Checks how a list divides its draws, which rates the boxes take from their tables, and how the
 * video box counts its day. The tests put small tables in place with Apply() and compare exact
 * values, so the edges between shares are covered as well.
 */
#include "engine/base/Clock.h"
#include "game/gacha/GachaItemList.h"
#include "game/gacha/GachaProperties.h"
#include "game/gacha/PetBoxConfig.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/save/ServerNow.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using GachaTest = ConfigTest;

TEST_F(GachaTest, CategoriesShareTheDrawsAndItemsTheirCategory) {
  Apply({{"Items", "pk_key,type,value,category_weight\na,0,1,3\nb,3,9,5\nc,0,2,1\nd,100,1,5\ne,2,9,5\n"}});
  GachaItemList list;
  // A list that has parsed nothing draws nothing.
  EXPECT_EQ(list.GetRollItemData(), nullptr);
  // Only cash and common hats get a rate, so rows b and e have no share of the draws.
  list.Parse("Items", {{GachaItemCategory::Cash, 85}, {GachaItemCategory::CommonHead, 3.5f}}, 4);
  const auto drawn = [&](float roll) {
    const auto row = list.GetRollData(roll);
    // Ten times the value marks a hat, so that row d gives 10 and can't be taken for the cash of
    // row a, which gives 1.
    return row ? row->Value * (row->ItemType == RewardType::Hat ? 10 : 1) : 0;
  };
  // The 85 of cash is split 3 to 1 between a and c, so a ends at 63.75, that value included.
  EXPECT_EQ(drawn(63.75f), 1);
  EXPECT_EQ(drawn(63.76f), 2);
  // 85 and 3.5 make 88.5, the end of the last share; beyond it there is no row.
  EXPECT_EQ(drawn(88.5f), 10);
  EXPECT_EQ(drawn(88.6f), 0);
  // Places count from 0, so 4 is row e, which is the free reward even without a share.
  EXPECT_EQ(list.FreeReward()->ItemType, RewardType::RvTicket);
}

TEST_F(GachaTest, BoxesTakeTheirRatesFromTheConfiguration) {
  EXPECT_EQ(PetBoxConfig::Instance().GetDropRate(GachaItemCategory::EpicPet), 3);
  Apply({{"VideoBoxConfig", "pk_key,value\nEnable,0\nGemsDropRate,20\nLegendaryPetDropRate,50\n"},
         {"PetBoxConfig", "pk_key,value\nEpicPetDropRate,90\nEnable,0\n"}});
  const VideoBoxConfig& box = VideoBoxConfig::Instance();
  EXPECT_FALSE(box.IsEnable());
  EXPECT_EQ(box.GetDropRate(GachaItemCategory::Gems), 20);
  // A rate that the table leaves out keeps its default.
  EXPECT_EQ(box.GetDropRate(GachaItemCategory::Cash), 85);
  // The video box has no rate for legendary pets, and a row in the table doesn't give it one.
  EXPECT_EQ(box.GetDropRate(GachaItemCategory::LegendaryPet), 0);
  EXPECT_EQ(box.TutorialRewardData()->ItemType, RewardType::Hat);
  // The pet box doesn't listen to its table here: neither the 90 nor the 0 for Enable changes it.
  EXPECT_EQ(PetBoxConfig::Instance().GetDropRate(GachaItemCategory::EpicPet), 3);
  EXPECT_TRUE(PetBoxConfig::Instance().IsEnable());
}

TEST_F(GachaTest, TheVideoBoxCountsItsDay) {
  engine::FakeClock clock;
  const VideoBoxConfig& box = VideoBoxConfig::Instance();
  Apply({{"EnableFeature", "pk_key,value\nEnableRotatingStoreSystem,0\n"}});
  PlayerPrefsProperties::TodayVideoBoxRvSkipCount.Set(4);
  EXPECT_TRUE(box.HaveRvDrawLeft());
  EXPECT_FALSE(box.isReady());
  PlayerPrefsProperties::TodayVideoBoxRvSkipCount.Set(6);
  // Not cut off at zero: 6 used out of 5 gives -1, and whoever shows the number has to do that.
  EXPECT_EQ(box.RemainCount(), -1);

  Apply({{"EnableFeature", "pk_key,value\nEnableRotatingStoreSystem,2\n"}});
  EXPECT_TRUE(box.isReady());  // the first one waits at once
  PlayerPrefsProperties::NextVideoBoxUnlockTimer.Set(ServerNow() + engine::TimeSpan::FromHours(3));
  EXPECT_FALSE(box.isReady());
  // A quarter has passed with 3 hours to go, so the whole wait is 4 hours.
  EXPECT_EQ(box.CoolDownProgress(), 0.25f);
}

}  // namespace
}  // namespace game
