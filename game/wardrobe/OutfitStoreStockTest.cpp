/*
 * Checks the stock against small tables: how rolls choose the items, what happens when too few are
 * for sale, and when a new draw is due.
 */
#include "engine/base/Random.h"
#include "game/tables/ConfigTest.h"
#include "game/wardrobe/OutfitStoreStock.h"
#include "game/wardrobe/WardrobeProperties.h"

namespace game {
namespace {

using Items = OutfitStoreStock::Items;
using enum CustomizeType;

constexpr WardrobeItem kNothing;

class OutfitStoreStockTest : public ConfigTest {
 protected:
  // Common hats 0 and 1, the rare hat 2, the common pet 20. Hat 3 and the outfit can't be bought.
  void ApplyTables(const std::string& pets) {
    Apply({{"HatConfig",
            "pk_key,itemName,itemRarity,gemValue,buyCurrencyType\n0,A,3,5,0\n1,B,3,5,0\n2,C,2,5,4\n3,D,1,5,-"
            "1\n"},
           {"OutfitConfig", "pk_key,itemName,itemRarity,gemValue,buyCurrencyType\n0,A,2,5,-1\n"},
           {"PetConfig", "pk_key,type,itemName,itemRarity,gemValue,buyCurrencyType\n" + pets}});
  }
};

// The six numbers are three pairs, one for the kind and one for the item in it. Rolls of 30 and 31
// mark the border between common and rare hats. In the third draw the rare shelf is empty, so the
// total is 45, and 0.99 gives 44, which passes the 30 of the common hats and reaches the pet.
TEST_F(OutfitStoreStockTest, TheRollDecidesTheKindAndNothingComesTwice) {
  ApplyTables("0,20,P,3,5,0\n");
  // Of 65: common hats up to 30, the rare one up to 50, then the pet.
  engine::Random::Shared().Foretell({30.5f / 65, 0, 31.5f / 65, 0, 0.99f, 0.99f});
  OutfitStoreStock::Restock();
  EXPECT_EQ(OutfitStoreStock::Today(), (Items{{{Hat, 0}, {Hat, 2}, {Pet, 20}}}));
}

TEST_F(OutfitStoreStockTest, APlaceStaysEmptyWhereThereIsTooLittle) {
  Apply({{"HatConfig", "pk_key,itemName,itemRarity,gemValue,buyCurrencyType\n0,A,3,5,0\n1,B,3,5,-1\n"},
         {"OutfitConfig", "pk_key,itemName,itemRarity,gemValue,buyCurrencyType\n0,A,2,5,-1\n"},
         {"PetConfig", "pk_key,type,itemName,itemRarity,gemValue,buyCurrencyType\n0,20,P,3,5,-1\n"}});
  OutfitStoreStock::Restock();
  // Only hat 0 can be bought, so the second and third rolls find no shelf and return an empty
  // item.
  EXPECT_EQ(OutfitStoreStock::Today(), (Items{{{Hat, 0}, kNothing, kNothing}}));
}

TEST_F(OutfitStoreStockTest, ItIsSoldUntilMidnight) {
  ApplyTables("0,20,P,3,5,0\n");
  const Items items = OutfitStoreStock::Today();
  const engine::DateTime end = PlayerPrefsProperties::OutfitStoreNextRefreshTime();
  // An end that equals its own date lies at midnight.
  EXPECT_EQ(end, end.Date());
  for (int i = 0; i < 5; ++i) EXPECT_EQ(OutfitStoreStock::Today(), items);
  EXPECT_EQ(PlayerPrefsProperties::OutfitStoreNextRefreshTime(), end);

  // A day earlier the end has been reached, so Today draws again and sets the same midnight as
  // before.
  PlayerPrefsProperties::OutfitStoreNextRefreshTime.Set(end - engine::TimeSpan::FromDays(1));
  OutfitStoreStock::Today();
  EXPECT_EQ(PlayerPrefsProperties::OutfitStoreNextRefreshTime(), end);
}

}  // namespace
}  // namespace game
