/*
 * Fills the slots of the store panel with today's stock and counts down to the next one. OnEnabled
 * fills them and starts a task that looks at the time once a second. OutfitStoreStock draws and
 * keeps the goods, so the panel only has to ask for them.
 */
#include "game/wardrobe/OutfitStore.h"

#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/PopupPool.h"
#include "game/popups/UIManager.h"
#include "game/terms/PopUpType.h"
#include "game/texts/TimeLeft.h"
#include "game/wardrobe/OutfitStoreStock.h"
#include "game/wardrobe/WardrobeEvents.h"

namespace game {
namespace {

const engine::Registered<OutfitStore> registeredOutfitStore;

}  // namespace

void OutfitStore::OnCreated() {
  framework::EventCenter::RegisterEvent<DebugRefreshOutfitStore, &OutfitStore::Debug_refreshItem>(this);
}

void OutfitStore::OnEnabled() {
  nanoTokenShopButton->SetActive(PopupPool::Has(PopUpType::NanoTokenShop));
  InitStoreItem();
  StartTask(UpdateTime());
}

void OutfitStore::InitStoreItem() {
  const OutfitStoreStock::Items items = OutfitStoreStock::Today();
  for (size_t i = 0; i < itemSlots.size(); ++i) {
    // A slot beyond the stock gets an empty item, which hides it.
    itemSlots[i]->SetItemInfo(i < items.size() ? items[i] : WardrobeItem());
  }
}

engine::FrameTask OutfitStore::UpdateTime() {
  while (true) {
    engine::TimeSpan left = OutfitStoreStock::TimeLeft();
    if (left <= engine::TimeSpan()) {
      InitStoreItem();
      // InitStoreItem has had the stock renewed, which moved its end, so the time left is read
      // again before it is shown.
      left = OutfitStoreStock::TimeLeft();
    }
    remainTimePanel->SetActive(framework::ServerTimeHelper::Instance().IsServerTimeSynced());
    TimeLeft::Put(*remainTimeText, left, "OutfitStoreRemainTime");
    co_await engine::Seconds(1);
  }
}

void OutfitStore::OnNanoTokenShopButtonClick() {
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  framework::EventCenter::PostEvent<OnClickNanoTokenShopButtonEvent>();
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::NanoTokenShop);
}

void OutfitStore::Debug_refreshItem() {
  // Restock draws anew however much time is left; Today would keep the saved goods until their
  // end.
  OutfitStoreStock::Restock();
  InitStoreItem();
}

}  // namespace game
