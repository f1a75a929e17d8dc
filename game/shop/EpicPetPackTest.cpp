/*
 * Checks the cat's card and its purchase at the edge of the price: with 149 gems a click unlocks
 * nothing, with 150 it unlocks the cat and leaves 0.
 */
#include "engine/scene/Blueprint.h"
#include "game/save/SaveDataManager.h"
#include "game/shop/EpicPetPack.h"
#include "game/shop/ShopCard.h"
#include "game/shop/ShopProperties.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;
using EpicPetPackTest = ConfigTest;

TEST_F(EpicPetPackTest, TheCatIsForWhoeverLetThePackGoAndHasTheGems) {
  Apply({{"StorePet", "pk_key,price,currencyType\n0,150,1\n"}});
  const auto card = std::ranges::find(ShopCard::All(), "epic-pet", &ShopCardRules::looks);
  // The table row alone isn't enough while the starter pack hasn't expired.
  EXPECT_FALSE(card->isShown());
  Saved::StarterPackHasExpired.Set(true);
  EXPECT_TRUE(card->isShown());

  SaveDataManager& player = SaveDataManager::Instance();
  auto* cat = engine::Blueprint::GetTemplate("shop/epic-pet")->Copy().Find<EpicPetPack>();
  player.SetGemAmount(149);
  cat->OnClickBuyEpicCat();
  EXPECT_FALSE(player.UnlockedPetIds().Contains(0));
  player.SetGemAmount(150);
  cat->OnClickBuyEpicCat();
  EXPECT_TRUE(player.UnlockedPetIds().Contains(0));
  EXPECT_EQ(player.CurrentGem(), 0);
  // The grant has set EpicCatIsPurchased, which takes the card away again.
  EXPECT_FALSE(card->isShown());
  TakeLog();
}

}  // namespace
}  // namespace game
