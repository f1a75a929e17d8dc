#include "engine/scene/Blueprint.h"
#include "game/ads/RvButtonUI.h"
#include "game/ads/SkipItOrGemButton.h"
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

TEST_F(RvButtonUITest, ATicketPaysWhereThereIsNoVideo) {
  Apply({{"EnableFeature", "pk_key,value\nEnableRvOrSkipitOpportunities,0\n"}});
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
}

TEST_F(RvButtonUITest, GemsPayWhereThereIsNoTicket) {
  Apply({});
  auto& button = Make<SkipItOrGemButton>(R"(
  object Pay from upgrades/gem-button
    SkipItOrGemButton skipitIcon=Ticket gemIcon=Price/Icon targetButton=self valueText=Price/Text
    object Ticket
)");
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
}

}  // namespace
}  // namespace game
