#include <gtest/gtest.h>

#include "app/session/Session.h"
#include "engine/base/Folders.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/SessionProperties.h"
#include "game/shop/ShopCard.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"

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

}  // namespace
}  // namespace app
