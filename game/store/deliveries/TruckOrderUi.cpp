#include "game/store/deliveries/TruckOrderUi.h"

#include "engine/base/Text.h"
#include "game/store/deliveries/CarDeliveryNeeds.h"

namespace game {

void TruckOrderUi::ShowOrder(const CarDeliveryNeeds& order) {
  for (size_t i = 0; i < carDeliveryBtnNeedUis.size(); ++i) {
    CarDeliveryBtnNeedUi& row = *carDeliveryBtnNeedUis[i];
    const bool isNeeded = i < order.deliveryNeeds.size();
    row.Owner().SetActive(isNeeded);
    if (!isNeeded) continue;
    const CustomerNeed& need = order.deliveryNeeds[i];
    row.Init(need.ResourceId, need.CollectedResourcesAmount, need.TotalNeedResourcesAmount());
  }
  cashAmountText->Text = engine::Format("{0:N0}", order.GetValue());
}

}  // namespace game
