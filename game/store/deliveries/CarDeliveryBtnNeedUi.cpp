#include "game/store/deliveries/CarDeliveryBtnNeedUi.h"

#include "engine/base/Text.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryBtnNeedUi> registeredCarDeliveryBtnNeedUi;

}  // namespace

void CarDeliveryBtnNeedUi::Init(int itemId, int currentAmount, int requireAmount) {
  icon->SetImage(itemId);
  UpdateAmount(currentAmount, requireAmount);
}

void CarDeliveryBtnNeedUi::UpdateAmount(int currentAmount, int requireAmount) {
  const bool isComplete = currentAmount >= requireAmount;
  completeIcon->SetActive(isComplete);
  reqText->Owner().SetActive(!isComplete);
  reqText->Text = engine::Format("{0}/{1}", currentAmount, requireAmount);
}

}  // namespace game
