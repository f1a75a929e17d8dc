/*
 * Checks how popups close when they are asked repeatedly or lie on top of each other. The fixture
 * builds a small interface with a real pool, fetches popups from it and counts close callbacks.
 * Frames are run between the steps to let fetching and hiding finish.
 */
#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/popups/CommonPopup.h"
#include "game/popups/DecisionPopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/PopupPool.h"
#include "game/stage/GameJoystick.h"
#include "game/tables/ConfigTest.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

using framework::EventCenter;

class CommonPopupTest : public ConfigTest {
 protected:
  CommonPopupTest() {
    Apply({});
    pool = engine::Blueprint::Parse(R"(
object Interface
  Canvas
  PopupPool
)",
                                    "popups")
               ->Copy()
               .Find<PopupPool>();
  }
  // The class must match the type: the cast gives null for another class, and the result is
  // dereferenced after three frames without a check.
  template <class Popup>
  Popup& Fetch(PopUpType type) {
    Popup* fetched = nullptr;
    pool->FetchPopupFromPool(type, &pool->Owner(),
                             {pool.Get(), [&](BasePopup& popup) { fetched = dynamic_cast<Popup*>(&popup); }});
    RunFrames(3);
    return *fetched;
  }
  engine::Callback<> OnClose() {
    // Bound to the pool rather than to a popup, as the pool outlives the popups that are closed.
    return {pool.Get(), [this] { ++closeCount; }};
  }

  engine::Ref<PopupPool> pool;
  int closeCount = 0;
};

TEST_F(CommonPopupTest, ClosesOnceHoweverOftenItIsAsked) {
  Fetch<CommonPopup>(PopUpType::Common).Open("Thank you!", MessageType::BuyGemSuccess, OnClose());
  EXPECT_TRUE(GameJoystick::LockMovementCondition());
  // The tap starts the closing, and the request two lines down asks again. However far the hiding
  // has come by then, the callback must have run once.
  EventCenter::PostEvent<OnClickPopupBackground>();
  RunFrames(3);
  BasePopup::CloseLastPopup();
  RunFrames(4);
  EXPECT_EQ(closeCount, 1);
  EXPECT_EQ(BasePopup::PopupNum(), 0);
  EXPECT_FALSE(GameJoystick::LockMovementCondition());
  // A new message can be opened after the first has gone, this time as a warning and with an empty
  // callback.
  Fetch<CommonPopup>(PopUpType::Common).Open("Once more", MessageType::NoEnoughMoney, {});
}

TEST_F(CommonPopupTest, OnlyTheUppermostClosesByATapBesideIt) {
  Fetch<CommonPopup>(PopUpType::Common).Open("Below", MessageType::RestoreSucceed, OnClose());
  auto& question = Fetch<DecisionPopup>(PopUpType::Decision);
  question.Open("Above?", DecisionType::GoCrossPromoStore, OnClose());
  // Both popups are open when the tap comes, but just the question may react. That leaves one
  // callback and one popup.
  EventCenter::PostEvent<OnClickPopupBackground>();
  question.OnMainButtonClicked();  // too late: it is closing
  RunFrames(8);
  EXPECT_EQ(closeCount, 1);
  EXPECT_EQ(BasePopup::PopupNum(), 1);
}

}  // namespace
}  // namespace game
