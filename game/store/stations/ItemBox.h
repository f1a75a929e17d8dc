#pragma once

#include "game/store/stations/NaturalProducer.h"

namespace game {

// Never empty and never full.
class ItemBox : public NaturalProducer {
 public:
  static auto Fields() { return NaturalProducer::Fields() + engine::NoFields<ItemBox>(); }

  void Init() override;
  bool IsFullProduced() const override { return false; }
  void ReturnProducedObjectList(int requestNum, const ItemsCallback& callback) override;

  void OnCreated() override;
  void OnDisabled() override { LockMenu(false); }

 protected:
  void OnPlayerIn() override;
  void OnPlayerOut() override;

 private:
  // The menu stays shut while the player stands at a box, where he has come for one thing only.
  void LockMenu(bool isLocked);

  bool hasLockedMenu_ = false;
};

}  // namespace game
