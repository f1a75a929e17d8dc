#include <gtest/gtest.h>

#include "app/session/PopupSamples.h"
#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "framework/GlobalContext.h"
#include "game/pass/PassProperties.h"
#include "game/popups/BasePopup.h"
#include "game/popups/CommonPopup.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/SessionProperties.h"
#include "game/shop/IAPManager.h"
#include "game/shop/Product.h"
#include "game/shop/ShopCard.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProducts.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/TimerManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/StarterPackIntroduction.h"
#include "game/terms/PopUpType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/GemPurchaseButton.h"

namespace app {
namespace {

// It makes room for the game without films, which stands near the top.
TEST(Shop, ACardThatComesWhileItIsOpenTakesItsPlace) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path(), .scene = "TryDelivery"});
  session.Run(3);
  game::UIManager::Instance()->OpenIAPPopup(game::TargetPackType::Store);
  session.Run(1);
  const auto* cards = game::BasePopup::LastOpened()->Owner().FindChild("Content/Cards/List");
  ASSERT_EQ(cards->FindChild("NoAds"), nullptr);
  game::PlayerPrefsProperties::SessionCount.Set(5);
  game::PlayerPrefsProperties::UserLevel.Set(50);
  game::PlayerPrefsProperties::RVCount.Set(1);
  game::PlayerPrefsProperties::StarterPackHasExpired.Set(true);
  framework::EventCenter::PostEvent<game::OnStarterPackExpiredEvent>();
  ASSERT_NE(cards->FindChild("NoAds"), nullptr);
  EXPECT_LT(cards->FindChild("NoAds")->SiblingIndex(), cards->FindChild("Gems")->SiblingIndex());
}

game::GemPurchaseButton& Offer() {
  for (auto* button : game::BasePopup::LastOpened()->Owner().FindAll<game::GemPurchaseButton>()) {
    if (button->Owner().IsActive()) return *button;
  }
  throw std::runtime_error("nothing is sold for gems");
}

void ClosePopups(Session& session) {
  for (; game::BasePopup::IsAnyPopupOpened(); session.Run(2)) {
    game::BasePopup::LastOpened()->Call("OnClickClaimButton");
    game::BasePopup::CloseLastPopup();
  }
}

TEST(Shop, ThePetWithAPresentShowsItToWhoeverStops) {
  const engine::ScratchFolders folders;
  ArriveAtStore(folders.Path(), game::MapName::Map2_Bakery);
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(12);
  ClosePopups(session);
  game::TimerManager::Instance()->OnStarterPackUnlock();
  session.Run(10);
  auto& player = game::MainPlayerController::Instance()->Owner();
  const glm::vec3 pet = game::StarterPackIntroduction::Instance()->Owner().Position();
  engine::Input::HoldStick({1, 0});
  for (int i = 0; i < 60; ++i) {
    player.SetPosition(pet);
    session.RunFrame();
  }
  EXPECT_EQ(game::BasePopup::LastOpened(), nullptr);
  engine::Input::HoldStick({});
  session.Run(1.5);
  ASSERT_TRUE(game::BasePopup::LastOpened());
  EXPECT_EQ(game::BasePopup::LastOpened()->GetPopupType(), game::PopUpType::StarterPack);
}

// A new configuration may come while the player still thinks it over.
TEST(Shop, APriceHoldsForAsLongAsItIsShown) {
  const engine::ScratchFolders folders;
  FinishStore(folders.Path(), game::MapName::Map1_FarmersMarket);
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(12);
  auto& player = game::SaveDataManager::Instance();
  player.SetStoreIncomeCollectedTime(game::MapName::Map1_FarmersMarket, engine::DateTime::UnixEpoch());
  game::PlayerPrefsProperties::isFirstBattlepassSkip.Set(false);
  int newPrice = 20;
  for (const char* popup : {"OfflineReward", "BoostSpeed", "OverstockBoost", "BattlePassLevel"}) {
    SCOPED_TRACE(popup);
    ClosePopups(session);
    player.SetGemAmount(1000);
    PopupSamples::Open(popup);
    session.Run(1);
    const int shown = std::stoi(Offer().text->Text);
    engine::Files::Write(folders.Path() + "/backend/tables.json",
                         engine::Format(R"({{"GameConfig": ["pk_key=GemNeededDoubleOfflineReward;value={0};"],
                                             "RvBoosterConfig": ["pk_key=BoostCost;value={0};"],
                                             "BattlePassConfig": ["pk_key=rewardTrackGemPrice;value={0};"]}})",
                                        ++newPrice));
    framework::GlobalContext::Flight().DownloadFlight(-1, /*forceDownload=*/true);
    session.Run(1);
    Offer().button->Click();
    session.Run(1);
    EXPECT_EQ(player.CurrentGem(), 1000 - shown);
  }
}

TEST(Shop, WhoeverPaysLaterIsToldSoAndThankedForWhatHasCome) {
  const engine::ScratchFolders folders;
  engine::Files::Write(folders.Path() + "/billing.json", R"({"answer": "pending", "pendingDays": 1})");
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  session.Run(6);
  const game::Product gems = game::ProductKind::Find(game::ShopProducts::kGems)->all().front();
  game::IAPManager::Instance()->Buy(gems, "test");
  session.Run(1);
  const auto* alert = engine::SceneObject::FindByName("Alert");
  ASSERT_TRUE(alert);
  EXPECT_EQ(alert->FindChild("Plate/Message")->Find<engine::Label>()->Text,
            game::LocalizationHelperBase::GetText("PaymentPending"));

  session.Restart(2 * 86400);
  session.Run(8);
  const auto* thanks = dynamic_cast<game::CommonPopup*>(game::BasePopup::LastOpened());
  ASSERT_TRUE(thanks);
  EXPECT_TRUE(thanks->messageText->Text.ends_with("\n" + gems.Contents())) << thanks->messageText->Text;
}

}  // namespace
}  // namespace app
