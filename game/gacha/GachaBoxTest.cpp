/*
 * Drives whole boxes through the game's tables and the saved player. A test first fills the
 * tables, with Start() or with rows of its own in Apply(), then opens a box with a payment and
 * reads back what the player has. The fixture keeps one video box and one wardrobe box, which hold
 * no more than their type, so that new tables reach them too.
 */
#include "engine/base/Random.h"
#include "game/gacha/GachaBox.h"
#include "game/gacha/GachaProperties.h"
#include "game/gacha/WardrobeBoxConfig.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using enum RvPayment::Way;

class GachaBoxTest : public ConfigTest {
 protected:
  static SaveDataManager& Player() { return SaveDataManager::Instance(); }

  const GachaBox lucky{GachaBoxType::VideoBox};
  const GachaBox wardrobe{GachaBoxType::WardrobeBox};
};

TEST_F(GachaBoxTest, AMillionDrawsHaveTheRatesThatThePlayerIsTold) {
  Start();
  // A fixed seed gives the same million draws on each run, so the tolerances below cannot fail by
  // chance now and then.
  engine::Random::Shared().Seed(1);
  constexpr int kDraws = 1'000'000;
  std::map<GachaItemCategory, int> drawn;
  for (int i = 0; i < kDraws; ++i) ++drawn[WardrobeBoxConfig::Instance().GetRollItemData()->GetCategory()];
  float told = 0;
  for (const auto& [category, count] : drawn) {
    SCOPED_TRACE(engine::EnumText(category));
    const float chance = wardrobe.GetChance(category);
    // Over a million draws the standard deviation of a share is at most 0.05 percentage points, so
    // 0.2 leaves at least four of them.
    EXPECT_NEAR(count * 100.0f / kDraws, chance, 0.2f);
    EXPECT_NEAR(chance, WardrobeBoxConfig::Instance().GetDropRate(category), 0.01f);
    told += chance;
  }
  // Only categories that were drawn are added up, so one that is promised but never comes would
  // leave the sum short of 100.
  EXPECT_NEAR(told, 100, 0.01f);
}

TEST_F(GachaBoxTest, TheFirstBoxIsFreeAndHoldsAHatWhoseDoubleBecomesTokens) {
  Start();
  const size_t hats = Player().UnlockedHeadIds().size();
  lucky.Open(Free);
  EXPECT_EQ(Player().UnlockedHeadIds().size(), hats + 1);
  EXPECT_EQ(Player().CurrentNanoToken(), 0);
  // Makes the next box a first one again, so the same hat comes twice: the count of hats stays and
  // 3 tokens come instead.
  PlayerPrefsProperties::IsFirstGacha.Set(true);
  lucky.Open(Free);
  EXPECT_EQ(Player().UnlockedHeadIds().size(), hats + 1);
  EXPECT_EQ(Player().CurrentNanoToken(), 3);
  lucky.Open(Free);  // the next one is free as well, and then none for some hours
  EXPECT_FALSE(lucky.IsFree());
}

TEST_F(GachaBoxTest, NobodyPaysForNothing) {
  Start();
  // One gem short of the price, given that the player starts with none.
  Player().ChangeGemAmount(wardrobe.Price() - 1);
  wardrobe.Open({Gem, wardrobe.Price()});
  EXPECT_EQ(Player().CurrentGem(), wardrobe.Price() - 1);
  Player().ChangeGemAmount(1);
  // Now he can pay exactly, but the list has a single row from which nothing is to come, so the
  // gems have to stay.
  Apply({{"WardrobeItemList", "pk_key,type,value,category_weight\na,3,9,5\n"}});
  wardrobe.Open({Gem, wardrobe.Price()});
  EXPECT_EQ(Player().CurrentGem(), wardrobe.Price());
}

TEST_F(GachaBoxTest, ABoxHoldsOnlyWhatThisVersionKnows) {
  // Id 9999 must not count, however heavy its row is: cash with its weight of 5 then has 100
  // percent, and a box with no other row is not offered.
  Apply({{"WardrobeItemList", "pk_key,type,value,category_weight\na,100,9999,1000000\nb,0,5,1\n"},
         {"PetBoxItemList", "pk_key,type,value,category_weight\na,102,9999,5\n"},
         {"VideoBoxItemList", "pk_key,type,value,category_weight\na,100,9999,5\n"}});
  EXPECT_TRUE(wardrobe.IsOffered());
  EXPECT_EQ(wardrobe.GetChance(GachaItemCategory::Cash), 100);
  EXPECT_FALSE(GachaBox(GachaBoxType::PetBox).IsOffered());
  EXPECT_FALSE(lucky.IsOffered());
}

TEST_F(GachaBoxTest, ABoxThatCostsNothingOpensForNothing) {
  Apply({{"WardrobeBoxConfig", "pk_key,value\nPrice,0\n"},
         {"WardrobeItemList", "pk_key,type,value,category_weight\na,2,3,5\n"}});
  // There is no Start() and no gem here; at a price of 0 the box still opens and gives the 3
  // tickets of its only row.
  wardrobe.Open({Gem, wardrobe.Price()});
  EXPECT_EQ(Player().CurrentRvTicket(), 3);
}

TEST_F(GachaBoxTest, ABoxThatIsThePlayersComesBeforeHisGems) {
  Start();
  PlayerPrefsProperties::OutfitBoxNum.Set(1);
  wardrobe.Open({Gem, wardrobe.Price()});
  EXPECT_EQ(PlayerPrefsProperties::OutfitBoxNum(), 0);
  // Guards the test itself: with a price of 0 the box would open anyway and prove nothing about
  // the one in store.
  EXPECT_GT(wardrobe.Price(), 0);
}

}  // namespace
}  // namespace game
