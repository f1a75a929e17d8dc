/*
 * Extends the store popup with stars for the store's level and the remodel button. Both are set on
 * each refresh, after the base has done its own part for the same store.
 */
#include "game/town/RemodelStorePopUp.h"

#include "game/growth/RemodelSystemManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/terms/PopUpType.h"
#include "game/town/RemodelOffer.h"
#include "game/town/StoreStars.h"

namespace game {
namespace {

const engine::Registered<RemodelStorePopUp> registeredRemodelStorePopUp;

}  // namespace

void RemodelStorePopUp::SetPopupType() {
  popUpType = PopUpType::RemodelStore;
}

engine::FieldList<RemodelStorePopUp> RemodelStorePopUp::Fields() {
  return StorePopUp::Fields() + engine::Fields<&RemodelStorePopUp::stars, &RemodelStorePopUp::remodel>();
}

void RemodelStorePopUp::RefreshPopupWithNoAnim(MapName map) {
  StorePopUp::RefreshPopupWithNoAnim(map);
  const RemodelSystemManager& system = RemodelSystemManager::Instance();
  // Until remodelling is unlocked it shows no stars, and the level isn't even asked for.
  stars->Show(system.IsRemodelUnlock() ? system.GetStoreLevel(map) : 0);
  remodel->Show(map);
}

bool RemodelStorePopUp::HasIncome(MapName map) const {
  // Goes by the limit, not by what has gathered.
  return IncomeUtility::GetLimitIncome(map) > 0;
}

}  // namespace game
