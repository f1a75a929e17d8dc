#include "game/pass/BattlepassGachaResultPopup.h"

#include "game/popups/UIManager.h"

namespace game {

void UIManager::ShowBattlepassGachaResult(std::vector<BattlepassBoxReward> rewards) {
  Fetch<BattlepassGachaResultPopup>(PopUpType::BattlepassGachaResult, {},
                                    [=](BattlepassGachaResultPopup& popup) { popup.ShowPopUp(rewards); });
}

}  // namespace game
