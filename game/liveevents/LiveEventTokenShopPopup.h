#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "game/liveevents/LiveEventBasePopup.h"

namespace game {

class LiveEventTokenShopItem;

enum class LiveEventTokenShopItemType { Head = 0, Outfit = 1, Money = 2 };

// Where the event's money is spent on what lasts: also for a day after the event.
class LiveEventTokenShopPopup : public LiveEventBasePopup {
 public:
  struct ShopItemConfig {
    engine::Ref<LiveEventTokenShopItem> shopItem;
    LiveEventTokenShopItemType itemType{};
    static engine::FieldList<ShopItemConfig> Fields();
  };

  engine::Ref<engine::Label> remainTimeText;
  std::vector<ShopItemConfig> shopItemConfigs;

  static engine::FieldList<LiveEventTokenShopPopup> Fields();

  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  std::string LogSource() const override { return "live_event"; }

 private:
  void InitShopItems(const LiveEventData& event);
  engine::FrameTask UpdateRemainTime();
};

}  // namespace game
