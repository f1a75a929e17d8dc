/*
 * Clears which good a line stands for and its amount; derived lines add their visuals.
 */
#include "game/store/people/CustomerNeedUIBase.h"

namespace game {
namespace {

const engine::Registered<CustomerNeedUIBase> registeredCustomerNeedUIBase;

}  // namespace

void CustomerNeedUIBase::ResetUI(const engine::Color& /*textColor*/) {
  resourceId = -1;
  fullAmountNeed = 0;
}

}  // namespace game
