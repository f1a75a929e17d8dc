#pragma once

#include <string>

#include "game/stage/MonoInstance.h"

namespace game {

// What the player can buy for money of this world.
class IAPManager : public MonoSingletonPersistent<IAPManager> {
 public:
  static engine::FieldList<IAPManager> Fields() { return {}; }

  void Init() {}
  bool IsIapProcessing() const { return false; }

  // The price as the device's store writes it; the default while the store has none.
  static std::string GetLocalizedPriceText(const std::string& productId, const std::string& defaultText);
};

}  // namespace game
