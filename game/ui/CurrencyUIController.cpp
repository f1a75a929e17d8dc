/*
 * Switches three currency bars by the bits of a mask and writes the player's saved amounts into
 * them.
 */
#include "game/ui/CurrencyUIController.h"

#include "engine/base/Text.h"
#include "engine/ui/Label.h"
#include "game/tables/save/SaveDataManager.h"

namespace game {
namespace {

const engine::Registered<CurrencyUIController> registered;

}  // namespace

void CurrencyUIController::ShowUI(CurrencyType mask, bool /*isSaved*/) {
  const auto show = [mask](const engine::Ref<engine::SceneObject>& bar, CurrencyType type, int amount) {
    if (!bar) return;
    // A bar whose bit is not in the mask is switched off, not left as it was.
    bar->SetActive(static_cast<int>(mask) & static_cast<int>(type));
    if (auto* label = bar->FindBelow<engine::Label>(true)) label->Text = engine::Format("{0:N0}", amount);
  };
  // Amounts are read anew on each call, so calling again refreshes them.
  const SaveDataManager& player = SaveDataManager::Instance();
  show(moneyUI, CurrencyType::Money, player.CurrentMoney());
  show(gemUI, CurrencyType::Gem, player.CurrentGem());
  show(rvticketUI, CurrencyType::RvTicket, player.CurrentRvTicket());
}

}  // namespace game
