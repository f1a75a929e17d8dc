// The wardrobe as the player uses it.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "game/popups/UIManager.h"
#include "game/save/StateProperties.h"
#include "game/terms/PopUpType.h"
#include "game/terms/TargetPackType.h"
#include "game/wallet/Wallet.h"
#include "game/wardrobe/CustomizationPopup.h"
#include "game/wardrobe/HatLoader.h"
#include "game/wardrobe/OutfitStore.h"
#include "game/wardrobe/WardrobePlayerObject.h"
#include "game/wardrobe/WardrobeProperties.h"

namespace app {
namespace {

using game::CustomizationPopup;
using game::CustomizeType;
using game::WardrobeItem;
using enum CustomizeType;

// The sessions of a test share one folder, so a later one shows what an earlier one saved. Each
// test also fails on any fault logged while it ran: the sessions are gone by the time the
// destructor looks, so their ends are covered, too.
class WardrobeTest : public testing::Test {
 protected:
  WardrobeTest() { std::filesystem::remove_all(folder_); }
  ~WardrobeTest() override {
    EXPECT_EQ(log_.Faults(), "");
    std::filesystem::remove_all(folder_);
  }

  Options Play() const { return {.isHeadless = true, .seed = 1, .dataFolder = folder_}; }

  static CustomizationPopup& Open(Session& session) {
    game::UIManager::Instance()->OpenPopUp(game::PopUpType::Customization);
    session.Run(1);
    return Popup();
  }
  static CustomizationPopup& Popup() {
    // Works only while the wardrobe is the popup opened last; with another one on top the cast
    // throws.
    return dynamic_cast<CustomizationPopup&>(*game::BasePopup::LastOpened());
  }
  // The figure on which things are tried. It can differ from the player himself, whom Worn()
  // describes.
  static const game::HatLoader& Mirror() {
    return *engine::SceneObject::FindByName("WardrobePlayer")->Find<game::WardrobePlayerObject>()->hatLoader;
  }
  static void Tap(Session& session, const WardrobeItem& item) {
    // Cells are looked for only after their category has been opened and had half a second to
    // fill.
    Popup().OnSwitchCategoryButtonClick(static_cast<int>(item.Type));
    session.Run(0.5);
    for (auto* cell : Popup().Owner().FindAll<game::CustomizationItem>()) {
      if (cell->Item() == item) return cell->interactButton->Click();
    }
    ADD_FAILURE() << "no cell shows " << item.LogName();
  }
  static void Close(Session& session) {
    game::BasePopup::CloseLastPopup();
    session.Run(1);
    EXPECT_FALSE(game::BasePopup::IsAnyPopupOpened());
  }
  // Each name is followed by a space, the last one too, so the expected texts end with one. A
  // missing fact shows as "?".
  static std::string Worn() {
    std::string worn;
    for (const char* fact : {"hat", "outfit", "pet"}) worn += engine::Facts::Get(fact).value_or("?") + " ";
    return worn;
  }

 private:
  const std::filesystem::path folder_ =
      std::filesystem::path(testing::TempDir()) / ("wardrobe-test-" + std::to_string(getpid()));
  engine::LogCapture log_;
};

TEST_F(WardrobeTest, WhatWasBoughtAndPutOnIsWornAfterARestart) {
  const std::vector<WardrobeItem> items{{Hat, 1}, {Outfit, 2}, {Pet, 1}};
  {
    Session session(Play());
    session.Run(4);
    // Types and indices belong together by position: Head 1, Outfit 2 and Pet 1 are the three
    // items above. With the refresh put off for good, the offers can't change during the test.
    game::PlayerPrefsProperties::DailyOutfitStoreItemTypes.Set({game::NanoTokenShopItemType::Head,
                                                                game::NanoTokenShopItemType::Outfit,
                                                                game::NanoTokenShopItemType::Pet});
    game::PlayerPrefsProperties::DailyOutfitStoreItemIndex.Set({1, 2, 1});
    game::PlayerPrefsProperties::OutfitStoreNextRefreshTime.Set(engine::DateTime::Max());
    const auto gems = game::Wallet::Of(game::CurrencyType::Gem);
    // Brings him to exactly 105 whatever he had: with 20 he gains 85. That is used up by the first
    // two purchases, so the third has to be refused.
    gems.Gain(15 + 90 - gems.Amount());

    game::UIManager::Instance()->OpenIAPPopup(game::TargetPackType::OutfitSotre);
    session.Run(1);
    const auto slots = game::BasePopup::LastOpened()->Owner().FindBelow<game::OutfitStore>()->itemSlots;
    for (const auto& slot : slots) slot->OnBuyBtnClick();
    EXPECT_EQ(gems.Amount(), 0);
    EXPECT_FALSE(items[2].IsOwned());  // he couldn't pay for it any more
    gems.Gain(60);
    // The button must wake up as the gems arrive, without the shop being opened again.
    EXPECT_TRUE(slots[2]->purchaseBtn->button->Interactable);
    slots[2]->OnBuyBtnClick();
    Close(session);
    Open(session);
    for (const WardrobeItem& item : items) Tap(session, item);
    Close(session);
    EXPECT_EQ(Worn(), "BeanieBrown Corn WhiteKitty ");
  }
  {
    Session session(Play());
    session.Run(4);
    EXPECT_EQ(Worn(), "BeanieBrown Corn WhiteKitty ");
    Open(session);
    // Tapping what is worn takes it off, so the hat and the pet go.
    for (const WardrobeItem& item : items) Tap(session, item);  // an outfit stays on
    Close(session);
    EXPECT_EQ(Worn(), "NoHat Corn none ");
  }
  // A third start shows that taking things off is saved as well as putting them on.
  Session session(Play());
  session.Run(4);
  EXPECT_EQ(Worn(), "NoHat Corn none ");
}

TEST_F(WardrobeTest, WhatIsOnlyTriedOnIsGoneAfterwards) {
  Session session(Play());
  session.Run(4);
  const std::string before = Worn();
  Open(session);
  // Neither of the two was given to him, so they can only be tried on.
  Tap(session, {Pet, 30});
  Tap(session, {Hat, 7});
  session.Run(0.5);
  EXPECT_EQ(Mirror().WornId(), 7);
  Close(session);
  EXPECT_EQ(Worn(), before);
  // Trying on a pet mustn't leave pets switched on, either.
  EXPECT_FALSE(game::PlayerPrefsProperties::EnableShowPet());
}

TEST_F(WardrobeTest, TheLastOfManyIsWorn) {
  Session session(Play());
  session.Run(4);
  for (int id = 0; id < 20; ++id) WardrobeItem{Hat, id}.Give();
  Open(session);
  session.Run(0.5);
  const auto cells = Popup().Owner().FindAll<game::CustomizationItem>();
  const auto countNews = [&] {
    return std::ranges::count_if(cells, [](auto* cell) { return cell->notificationDot->IsActiveSelf(); });
  };
  EXPECT_EQ(countNews(), 19);  // he has the first one on
  // All 19 clicks come without a frame between them, so each hat is replaced before the game has
  // run on. The last one has to win, whatever the earlier ones set going.
  for (int id = 1; id < 20; ++id) {
    for (auto* cell : cells) {
      if (cell->Item() == WardrobeItem{Hat, id}) cell->interactButton->Click();
    }
  }
  session.Run(0.5);
  EXPECT_EQ(countNews(), 0);
  EXPECT_EQ(Mirror().WornId(), 19);
  // A single child means that none of the earlier hats was left on his head.
  EXPECT_EQ(Mirror().Owner().Children().size(), 1);
  Close(session);
  EXPECT_EQ(engine::Facts::Get("hat"), "Dryad");
}

}  // namespace
}  // namespace app
