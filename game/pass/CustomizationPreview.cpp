#include "game/pass/CustomizationPreview.h"

#include "game/popups/UIManager.h"

namespace game {

void UIManager::OpenCustomizePreviewPopup(BattlePassRewardType type, float rewardValue, float medalGap,
                                          bool isPremiumCell) {
  BackButton(false)();
  const Callback onClose = BackButton(true);
  Fetch<CustomizationPreview>(PopUpType::BattlePassCustomizePreview, onClose,
                              [=](CustomizationPreview& popup) {
                                popup.ShowPopUp({}, onClose);
                                popup.SetInfo(type, rewardValue, -medalGap, isPremiumCell);
                              });
}

void UIManager::OpenBattlepassBuyLevelPopup(Callback onClose) {
  const Callback close(this, [enable = BackButton(true), onClose] {
    enable();
    onClose();
  });
  OpenPopUp(PopUpType::BattlePassBuyLevelConfirm, BackButton(false), close);
}

}  // namespace game
