#include "engine/scene/Blueprint.h"
#include "game/growth/RunningBoosts.h"
#include "game/save/SaveDataManager.h"
#include "game/shop/RollingOffer.h"
#include "game/shop/ShopProperties.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using RollingOfferTest = ConfigTest;

TEST_F(RollingOfferTest, GivesMoneyAndBoostsOnceItIsPaid) {
  Apply({{"RollingOfferConfigs", "pk_key,img_type,value,is_free\n0,\"1,3\",\"200,5\",0\n"}});
  SaveDataManager& player = SaveDataManager::Instance();
  auto* offer = engine::Blueprint::GetTemplate("shop/rolling-offer")->Copy().Find<RollingOffer>();
  offer->SetRollingOffer(RollingOfferConfigsTable::Instance().DataList().front(), /*isLocked=*/false);
  const auto speedTime = [] { return RunningBoosts::Instance().SecondsLeft(RvBoosterType::MOVE_MENT_SPEED); };
  offer->Claim(RvPayment::Gem);
  EXPECT_EQ(speedTime(), 0);
  player.SetGemAmount(6);
  offer->Claim(RvPayment::Gem);
  offer->Claim(RvPayment::Gem);
  EXPECT_EQ(speedTime(), 300);
  EXPECT_EQ(player.CurrentMoney(), 200);
  EXPECT_EQ(player.CurrentGem(), 3);
  EXPECT_EQ(PlayerPrefsProperties::CurrentFirstRollingOfferInfoIndex(), 1);
  TakeLog();
}

}  // namespace
}  // namespace game
