/*
 * Manages what is in a customer's hands through one visit, from Begin to End. Goods fly into the
 * basket if it has arrived, or else onto the pile, and a box may replace them at the register.
 * Baskets and boxes are borrowed from NormalObjectPool and go back to it.
 */
#include "game/store/people/CustomerHands.h"

#include <limits>
#include <utility>

#include "game/store/NormalObjectPool.h"
#include "game/store/checkout/CheckoutBox.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/people/BasketTray.h"
#include "game/store/people/CustomerController.h"

namespace game {

void CustomerHands::Begin(bool withBasket) {
  ++visit_;
  customer_.SetIsHoldingItem(withBasket);
  if (withBasket) FetchBasket();
  if (auto* pile = customer_._inHandItemsController.Get()) {
    pile->SetInHandCapacity(std::numeric_limits<int>::max());
  }
}

void CustomerHands::FetchBasket() {
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (!pool || !customer_.basketTransform) return;
  pool->FetchBasketFromPool(*customer_.basketTransform,
                            {this, [this, pool, visit = visit_](BasketTray& tray) {
                               // The pool may answer after the visit is over. Begin and End both
                               // change visit_, so a basket that comes late goes straight back
                               // instead of into the next visit.
                               if (visit == visit_) {
                                 basket = &tray;
                               } else {
                                 pool->ReturnBasketToPool(tray);
                               }
                             }});
}

void CustomerHands::Take(engine::SceneObject& item, int itemId, engine::Callback<> landed, int index,
                         int count) {
  ResourceItemTransformer* transformer = customer_.ResourceItemTransformerHandle();
  InHandItemsController* pile = basket ? nullptr : customer_._inHandItemsController.Get();
  // With nowhere to put the item the callback still comes, at once, so that the caller isn't left
  // waiting.
  if (!transformer || (!basket && !pile)) return landed();

  InHandItemsController::ItemPosDetail place;
  if (pile) {
    // The place is fixed before the flight starts, while OnAddItem follows only on landing.
    place = pile->SetItemInHand(item, itemId);
  } else {
    place = {.Parent = &basket->Owner(), .Position = basket->GetItemPosInBasket()};
  }
  const auto land = [pile = engine::Ref(pile), landed = std::move(landed)](engine::SceneObject&) {
    if (pile) pile->OnAddItem();
    landed();
    if (pile) pile->RefreshItemPlacement();
  };
  customer_.StartTask(transformer->MoveResourceItemToContainer(
      &item, place.Parent, place.Position, place.Angles, {}, {this, land}, {index, count}));
}

void CustomerHands::PutAway() {
  if (auto* pile = customer_._inHandItemsController.Get()) pile->ResetItems();
  ReturnBasket();
  customer_.SetIsHoldingItem(false);
}

void CustomerHands::ReturnBasket() {
  BasketTray* tray = std::exchange(basket, {}).Get();
  if (!tray) return;
  tray->Reset();
  if (NormalObjectPool* pool = NormalObjectPool::Instance()) pool->ReturnBasketToPool(*tray);
}

// Has to come after PutAway, which would set the holding state back to false.
void CustomerHands::TakeBox(CheckoutBox& box) {
  _inHandBox = &box;
  if (customer_.boxTransform) box.Owner().SetParent(customer_.boxTransform.Get());
  customer_.SetIsHoldingItem(true);
}

void CustomerHands::End() {
  // Counted up before the basket is returned, so that one still on its way is refused even if no
  // new visit begins.
  ++visit_;
  PutAway();
  CheckoutBox* box = std::exchange(_inHandBox, {}).Get();
  if (!box) return;
  box->Reset();
  if (NormalObjectPool* pool = NormalObjectPool::Instance()) pool->ReturnCheckoutBoxToPool(*box);
}

void CustomerHands::SetWalking(bool isWalking) {
  if (auto* pile = customer_._inHandItemsController.Get()) {
    pile->Owner().SetLocalPosition(isWalking ? customer_.inHandItemControllerWalkingPos : glm::vec3(0));
  }
}

}  // namespace game
