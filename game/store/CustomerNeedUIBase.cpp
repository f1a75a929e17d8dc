/*
 * Empties the state of a need line: id -1, amount 0. The colour goes unused here; CustomerNeedUI
 * applies it to its text.
 */
#include "game/store/CustomerNeedUIBase.h"

namespace game {
namespace {

const engine::Registered<CustomerNeedUIBase> registered;

}  // namespace

void CustomerNeedUIBase::ResetUI(const engine::Color& /*textColor*/) {
  resourceId = -1;
  fullAmountNeed = 0;
}

}  // namespace game
