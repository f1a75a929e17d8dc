#pragma once

#include "game/popups/MenuLock.h"
#include "game/store/stations/NaturalProducer.h"

namespace game {

// Never empty and never full.
class ItemBox : public NaturalProducer {
 public:
  static auto Fields() { return NaturalProducer::Fields() + engine::NoFields<ItemBox>(); }

  void Init() override;
  bool IsFullProduced() const override { return false; }
  bool HasGoods() const override { return true; }
  void Open(bool isOpen) override { PlayProduceAnimation(isOpen); }
  void ReturnProducedObjectList(int requestNum, const ItemsCallback& callback) override;

  void OnCreated() override;
  void OnDisabled() override { menuLock_.Set(false); }

 protected:
  void OnPlayerIn() override;
  void OnPlayerOut() override;

 private:
  MenuLock menuLock_;  // while the player stands at it, where he has come for one thing only
};

}  // namespace game
