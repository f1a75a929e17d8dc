/*
 * Fills the page of the store that was tapped, logs what the player does with it, and leads into
 * that store or back to the map. ShowUi notes the time, fills the page through InitUi and only
 * then makes it visible. A change of language or a finished remodel runs InitUi again for the same
 * store. They share currentStore, which closing the page doesn't reset.
 */
#include "game/town/TownMapStoreUi.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "framework/EventCenter.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/services/Localytics.h"
#include "game/store/building/InGameDataManager.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/TextsEvents.h"
#include "game/texts/Wording.h"
#include "game/town/PrestigeOffer.h"
#include "game/town/RemodelOffer.h"
#include "game/town/StoreStars.h"
#include "game/town/TownMapManager.h"
#include "game/town/TownStore.h"

namespace game {
namespace {

const engine::Registered<TownMapStoreUi> registeredTownMapStoreUi;

float Now() {
  return static_cast<float>(engine::Clock::RealSeconds());
}

}  // namespace

engine::FieldList<TownMapStoreUi> TownMapStoreUi::Fields() {
  using U = TownMapStoreUi;
  return engine::Fields<&U::canvasGroup, &U::storeImg, &U::storeName, &U::starIcons, &U::progressBar,
                        &U::progressText, &U::incomePerMinText, &U::maxStorageText, &U::remodel,
                        &U::prestige>();
}

engine::HandlerList TownMapStoreUi::Handlers() {
  using U = TownMapStoreUi;
  return engine::Handlers<&U::OnClickEnterButton, &U::OnClickClickCloseButton>();
}

void TownMapStoreUi::OnCreated() {
  framework::EventCenter::RegisterEvent<LocalizationUpdateEvent, &TownMapStoreUi::OnLocalizationUpdate>(this);
}

void TownMapStoreUi::OnLocalizationUpdate() {
  // Before the first ShowUi there is no store to fill in.
  if (currentStore != MapName::None) InitUi(currentStore);
}

void TownMapStoreUi::Log(const std::string& state, const std::string& choice) const {
  Localytics::Log_InteractWithPopUp(state, "town_map_store", choice, "overworld", 0, Now() - startTime,
                                    "none");
}

void TownMapStoreUi::ShowUi(MapName store, float openTime) {
  // openTime must be taken from the same clock as Now, because the log gets the difference: asked
  // for at 12 and shown at 12.5 gives 0.5.
  Localytics::Log_InteractWithPopUp("show", "town_map_store", "show", "overworld", Now() - openTime, 0,
                                    "none");
  // Log measures from here, so entering or closing reports how long the page stood open.
  startTime = Now();
  InitUi(store);
  // OnClickEnterButton turns this off, so a page that is shown again has to turn it back on.
  canvasGroup->Interactable = true;
  Owner().SetActive(true);  // which plays its motion
}

void TownMapStoreUi::InitUi(MapName store) {
  currentStore = store;
  // A store that the table doesn't have available leaves the title as it was.
  if (StoreConfigTable::Instance().CheckMapAvailable(store)) storeName->Text = TownStore::Title(store);
  if (const auto* pictures = InGameDataManager::Instance()) storeImg->Show(pictures->GetStoreImage(store));
  InitStoreProgress();
  remodel->Show(store);
  prestige->Show(store);
}

void TownMapStoreUi::InitStoreProgress() {
  const float progress = StoreProgressManager::Instance().GetStoreProgress(currentStore);
  progressBar->Value = progress;
  // The share is shown as a whole percentage: 0.456 becomes 45.6 and then 46.
  progressText->Text = LocalizationHelperBase::FormatText("StoreProgressText",
                                                          static_cast<int>(std::nearbyint(progress * 100)));
  Wording::Put(*incomePerMinText, "PerMinute", IncomeUtility::GetIncomePerMinute(currentStore));
  Wording::Put(*maxStorageText, "UpTo", IncomeUtility::GetLimitIncome(currentStore));
  starIcons->Show(RemodelSystemManager::Instance().GetStoreLevel(currentStore));
}

void TownMapStoreUi::OnClickEnterButton() {
  // Comes before the rest, so that a second tap can't log and enter once more while the store
  // loads.
  canvasGroup->Interactable = false;
  Log("confirm", "enter_store");
  TownStore::Enter(currentStore);
}

void TownMapStoreUi::OnClickClickCloseButton() {
  Log("close", "close");
  // The map may not exist; the page closes itself either way.
  if (auto* town = TownMapManager::Instance()) town->UnSelectStore();
  Owner().SetActive(false);
}

}  // namespace game
