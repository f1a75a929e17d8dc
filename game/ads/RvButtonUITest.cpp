#include "engine/scene/Blueprint.h"
#include "game/ads/RvButtonGroup.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/tables/ConfigTest.h"
#include "game/wallet/ValueManager.h"

namespace game {
namespace {

class RvButtonUITest : public ConfigTest {
 protected:
  template <class T>
  static T& Make(const std::string& text) {
    return *engine::Blueprint::Parse("object Interface\n  Canvas\n  ValueManager\n" + text, "buttons")
                ->Copy()
                .FindBelow<T>();
  }
};

// Whether or not tickets have buttons of their own elsewhere.
TEST_F(RvButtonUITest, ATicketPaysAtAButtonThatStandsAlone) {
  for (const char* areTicketsSeparate : {"0", "1"}) {
    Apply({{"EnableFeature",
            engine::Format("pk_key,value\nEnableRvOrSkipitOpportunities,{0}\n", areTicketsSeparate)}});
    auto& button = Make<RvButtonUI>("  object Video from upgrades/video-button\n");
    RunFrames();
    EXPECT_FALSE(button.Button()->Interactable);
    ValueManager::Instance()->ChangeRvTicketAmount(1);
    RunFrames(12);  // it looks once a second
    EXPECT_TRUE(button.Button()->Interactable);
    EXPECT_TRUE(button.rvTicketIconObj->IsActive());
    EXPECT_EQ(button.rvText->Text, "Use");
    button.SetInteractable(false);
    RunFrames(12);
    EXPECT_FALSE(button.Button()->Interactable);
    ValueManager::Instance()->ChangeRvTicketAmount(-1);
  }
}

TEST_F(RvButtonUITest, GemsPayWhereThereIsNoTicket) {
  Apply({{"EnableFeature", "pk_key,value\nEnableRvOrSkipitOpportunities,1\n"}});
  auto& ways = Make<RvButtonGroup>("  object Pay from popups/ways-to-pay\n");
  const SkipItOrGemButton& button = *ways.skipItOrGemButton;
  const int cost = RvBoosterConfigTable::BoostCost();
  ValueManager& purse = *ValueManager::Instance();
  purse.ChangeGemAmount(cost - 1);
  EXPECT_FALSE(button.targetButton->Interactable);
  purse.ChangeGemAmount(1);
  EXPECT_TRUE(button.targetButton->Interactable);
  EXPECT_EQ(button.valueText->Text, std::to_string(cost));
  purse.ChangeRvTicketAmount(1);
  EXPECT_EQ(button.valueText->Text, "1");
  EXPECT_FALSE(button.gemIcon->IsActive());
  RunFrames(12);
  EXPECT_FALSE(ways.rvButton->Button()->Interactable) << "it says video, and there is none";
  EXPECT_FALSE(ways.rvButton->rvTicketIconObj->IsActive());
}

// Else what costs gems comes to lie where "Free" was, below the finger.
TEST_F(RvButtonUITest, AButtonKeepsItsPlaceWhileThereIsNoVideo) {
  Apply({});
  auto& ways = Make<RvButtonGroup>(R"(
  object Pay from popups/ways-to-pay
    RvButtonGroup gemButton=Gems
)");
  const auto placeOfGems = [&] { return ways.gemButton->Owner().Find<engine::Rect>()->Position.x; };
  ValueManager::Instance()->ChangeRvTicketAmount(1);
  RunFrames(12);
  EXPECT_TRUE(ways.rvButton->Button()->Interactable);
  ways.SetInteractable(false);
  EXPECT_FALSE(ways.rvButton->Button()->Interactable);
  ways.SetInteractable(true);
  const float before = placeOfGems();
  ValueManager::Instance()->ChangeRvTicketAmount(-1);
  RunFrames(12);
  EXPECT_FALSE(ways.rvButton->Button()->Interactable);
  EXPECT_EQ(placeOfGems(), before);
  EXPECT_GT(before, 300);
}

TEST_F(RvButtonUITest, WhatStandsOnAButtonIsPaid) {
  for (const bool areTicketsSeparate : {false, true}) {
    const std::string features =
        engine::Format("pk_key,value\nEnableRvOrSkipitOpportunities,{0}\n", areTicketsSeparate ? 1 : 0);
    Apply({{"EnableFeature", features}, {"RvBoosterConfig", "pk_key,value\nBoostCost,5\n"}});
    auto& ways = Make<RvButtonGroup>(R"(
  object Pay from popups/ways-to-pay
    RvButtonGroup gemButton=Gems
)");
    std::vector<int> prices;
    ways.OnChosen() += engine::Callback<RvPayment>(&ways, [&](RvPayment payment) {
      EXPECT_EQ(payment, RvPayment::Gem);
      prices.push_back(payment.Price);
    });
    ValueManager::Instance()->ChangeGemAmount(400);
    engine::Button& button =
        areTicketsSeparate ? *ways.skipItOrGemButton->targetButton : *ways.gemButton->button;
    button.Click();
    Apply({{"EnableFeature", features}, {"RvBoosterConfig", "pk_key,value\nBoostCost,400\n"}});
    ValueManager::Instance()->ChangeGemAmount(1);
    button.Click();
    ways.Owner().SetActive(false);
    ways.Owner().SetActive(true);
    button.Click();
    EXPECT_EQ(prices, (std::vector{5, 5, 400}));
  }
}

}  // namespace
}  // namespace game
