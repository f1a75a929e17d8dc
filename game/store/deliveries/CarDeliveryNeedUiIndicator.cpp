/*
 * Shows one need as a picture with a count, and can be emptied again. ShowNeed stores the total
 * before it calls SetAmount, which prints against it; later calls then bring the new amount alone.
 */
#include "game/store/deliveries/CarDeliveryNeedUiIndicator.h"

#include "engine/base/Text.h"
#include "game/store/people/CustomerNeed.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryNeedUiIndicator> registeredCarDeliveryNeedUiIndicator;

}  // namespace

void CarDeliveryNeedUiIndicator::ShowNeed(const CustomerNeed& need) {
  resourceId = need.ResourceId;
  fullAmountNeed = need.TotalNeedResourcesAmount();
  needRootObject->SetActive(true);
  resourceImage->SetImage(resourceId);
  // The call is virtual, so a row with a bar moves that as well.
  SetAmount(need.CollectedResourcesAmount);
}

void CarDeliveryNeedUiIndicator::SetAmount(int amount) {
  textResourceNeed->Text = engine::Format("{0}/{1}", amount, fullAmountNeed);
}

void CarDeliveryNeedUiIndicator::ResetUI(const engine::Color& textColor) {
  CustomerNeedUIBase::ResetUI(textColor);
  resourceImage->SetImage(-1);
  textResourceNeed->Tint = textColor;
  needRootObject->SetActive(false);
}

}  // namespace game
