/*
 * Reports no bills on the field. The empty list is static, so the reference handed out stays valid
 * after the call returns.
 */
#include "game/store/StartMoneyItem.h"

namespace game {

namespace {
const engine::Registered<StartMoneyItem> registered;
}
engine::FieldList<StartMoneyItem> StartMoneyItem::Fields() {
  return engine::Fields<&StartMoneyItem::moneyCollider, &StartMoneyItem::moneyFlyToAirCurve>();
}
const std::vector<engine::Ref<StartMoneyItem>>& StartMoneyItem::StartMoneyOnField() {
  static const std::vector<engine::Ref<StartMoneyItem>> none;
  return none;
}
void StartMoneyItem::OnCreated() {}

}  // namespace game
