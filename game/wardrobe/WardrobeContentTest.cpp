/*
 * Checks that the hats, outfits and pets named in the enumerations are backed by content. One
 * generic check walks an enumeration and looks up the row, the asset and the texts by the same id,
 * so the kinds differ only in types, prefixes and lookup function. The fixture loads the flight
 * data before the test body runs.
 */
#include "framework/FlightHelper.h"
#include "framework/FrameworkTest.h"
#include "game/tables/GameItem.h"
#include "game/terms/HatType.h"
#include "game/terms/OutfitType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {
namespace {

class WardrobeContentTest : public framework::FrameworkTest {
 protected:
  WardrobeContentTest() { framework::GlobalContext::Flight().LoadFlightData(); }

  // Each member has its own row, a model, a picture, and a name for both ways to ask for it.
  template <class Type, class Item, class Find>
  static void ExpectAll(const std::string& assets, const std::string& texts, const Find& find) {
    for (const auto& member : engine::EnumerationOf<Type>().Members()) {
      const int id = static_cast<int>(member.value);
      // Ids from 999 on, such as the one for no hat or no pet, need no content.
      if (member.name == "NumTypes" || id >= 999) continue;
      const std::string number = std::to_string(id);
      const auto row = find(id);
      // This leaves the function at the first missing row, because the lines below look into it.
      // The caller still goes on to the next kind.
      ASSERT_TRUE(row) << member.name;
      EXPECT_EQ(row->ItemName, member.name);
      // Hat 3 is loaded as "Head_3", for example. An asset of another type makes the cast null,
      // which the next check reports.
      const auto asset = std::dynamic_pointer_cast<const Item>(engine::DataAsset::Load(assets + number));
      ASSERT_TRUE(asset) << assets << number;
      EXPECT_EQ(asset->Id(), id);
      EXPECT_TRUE(asset->ModelRef() && asset->IconRef()) << assets << number;
      EXPECT_TRUE(LocalizationHelperBase::HasText(member.name)) << member.name;
      EXPECT_TRUE(LocalizationHelperBase::HasText(texts + number)) << texts << number;
    }
  }
};

TEST_F(WardrobeContentTest, NothingIsMissing) {
  ExpectAll<HatType, HeadItem>("Head_", "Hat_",
                               [](int id) { return HatConfigTable::Instance().GetHatData(id); });
  ExpectAll<OutfitType, OutfitItem>("Outfit_", "Outfit_",
                                    [](int id) { return OutfitConfigTable::Instance().GetOutfitData(id); });
  ExpectAll<PetTypes, PetItem>("Pet_", "Pet_",
                               [](int id) { return PetConfigTable::Instance().GetPetData(id); });
}

}  // namespace
}  // namespace game
