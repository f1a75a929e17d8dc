#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"

namespace game {

class BasketTray;
class CheckoutBox;
class CustomerController;

// What a customer carries: a pile or a basket while he shops, and the box that he gets for it at the
// register.
class CustomerHands : public engine::Object {
 public:
  explicit CustomerHands(CustomerController& customer) : customer_(customer) {}

  // He comes in, and takes a basket if he wants much.
  void Begin(bool withBasket);
  // Something flies to him, as one of several; the callback comes when it is there.
  void Take(engine::SceneObject& item, int itemId, engine::Callback<> landed, int index, int count);
  // What he carries is in the box, and he puts away the rest.
  void PutAway();
  void TakeBox(CheckoutBox& box);
  // He is gone.
  void End();

  // Piles lean forward with whoever walks.
  void SetWalking(bool isWalking);

 private:
  void FetchBasket();
  void ReturnBasket();

  CustomerController& customer_;
  engine::Ref<BasketTray> basket;
  engine::Ref<CheckoutBox> _inHandBox;
  int visit_ = 0;  // whatever comes late for an earlier one is given back
};

}  // namespace game
