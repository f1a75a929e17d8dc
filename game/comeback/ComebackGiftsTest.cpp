/*
 * Walks through two weeks of gifts on a small table of seven rows and checks the wallet after
 * chosen days.
 */
#include "game/comeback/ComebackGifts.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/ConfigTest.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

TEST_F(ConfigTest, GiftsOfAWeekEndWithAHatAndThenWithGems) {
  Apply({{"ComebackRewardConfig",
          "pk_key,currencyType,value,extraReward\n0,4,100,0\n1,2,2,3\n2,1,5,1\n3,4,1,0\n4,4,1,0\n5,4,1,0\n6,"
          "4,1000,"
          "10\n"}});
  const auto amount = [](CurrencyType currency) { return Wallet::Of(currency).Amount(); };
  ComebackGifts::Take(true);
  EXPECT_EQ(amount(CurrencyType::Money), 200);
  ComebackGifts::Take(true);
  ComebackGifts::Take(false);
  EXPECT_EQ(amount(CurrencyType::RvTicket), 4);
  // Day 1 gives its 3 extra gems twice, day 2 its 5 gems and 1 extra once.
  EXPECT_EQ(amount(CurrencyType::Gem), 6 + 6);
  for (int day = 3; day < 7; ++day) ComebackGifts::Take(false);
  EXPECT_TRUE(SaveDataManager::Instance().UnlockedHeadIds().Contains(8));
  // The last row's 10 gems are held back in the week that unlocks the hat; the second week pays
  // them.
  EXPECT_EQ(amount(CurrencyType::Gem), 12);
  EXPECT_EQ(ComebackGifts::Today(), 0);
  for (int day = 0; day < 7; ++day) ComebackGifts::Take(false);
  EXPECT_EQ(amount(CurrencyType::Gem), 12 + 3 + 6 + 10);
}

}  // namespace
}  // namespace game
