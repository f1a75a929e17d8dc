/*
 * Registers the panel and opens it through the popup base, handing both callbacks on.
 */
#include "game/progression/UpgradePanel.h"

namespace game {
namespace {

const engine::Registered<UpgradePanel> registered;

}  // namespace

void UpgradePanel::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose, int /*index*/) {
  ShowPopUp(std::move(onShow), std::move(onClose));
}

}  // namespace game
