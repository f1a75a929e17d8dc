/*
 * Sets up the remodel button for a store and opens the remodel popup when it is pressed. Show
 * settles in one pass whether the button is there, whether it can be pressed and what it says, so
 * it has to be called again when the store or its progress changes.
 */
#include "game/town/RemodelOffer.h"

#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/services/Localytics.h"
#include "game/store/building/InGameDataManager.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

const engine::Registered<RemodelOffer> registeredRemodelOffer;

}  // namespace

engine::FieldList<RemodelOffer> RemodelOffer::Fields() {
  return engine::Fields<&RemodelOffer::remodelButton, &RemodelOffer::remodelText,
                        &RemodelOffer::completeMoreStoreText>();
}

void RemodelOffer::Show(MapName store) {
  const RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  Owner().SetActive(remodel.IsEnableRemodelSystem());
  const bool isOpen = remodel.IsRemodelUnlock();
  // The level is only asked for once remodelling is unlocked; before that no store counts as
  // highest.
  const bool isHighest = isOpen && remodel.GetStoreLevel(store) >= RemodelSystemManager::kHighestLevel;
  const bool canRemodel =
      isOpen && !isHighest && StoreProgressManager::Instance().GetStoreProgress(store) >= 1;
  // Needs all three: remodelling unlocked, a level left to reach and a progress of at least 1.
  remodelButton->Interactable = canRemodel;
  Wording::Put(*remodelText, isHighest ? "Upgrade_Max" : "Remodel");
  if (const auto* catalogue = InGameDataManager::Instance()) {
    remodelText->Tint = catalogue->GetInteractableTextColor(canRemodel);
  }
  completeMoreStoreText->Owner().SetActive(!isOpen);
  // With 3 stores needed and 1 complete it says 2. The text is also set while its object is
  // hidden.
  Wording::Put(*completeMoreStoreText, "CompleteMoreStore",
               GameConfigTable::RemodelUnlockStoreNum() - remodel.StoreCompletedNum());
}

void RemodelOffer::OnClickRemodelButton() {
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::Remodel);
  Localytics::Log_InteractWithMenu("other", "mainmenu", "open_remodel_pannel");
}

}  // namespace game
