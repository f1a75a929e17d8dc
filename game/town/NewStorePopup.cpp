#include "game/town/NewStorePopup.h"

#include "game/popups/UIManager.h"
#include "game/store/building/InGameDataManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "game/town/TownStore.h"

namespace game {
namespace {

const engine::Registered<NewStorePopup> registeredNewStorePopup;

}  // namespace

engine::FieldList<NewStorePopup> NewStorePopup::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&NewStorePopup::storeIcon, &NewStorePopup::storeName, &NewStorePopup::messageText>();
}

void NewStorePopup::ShowPopUp(MapName store, engine::Callback<> onShow, engine::Callback<> onClose) {
  Describe(store, EnableFeatureTable::EnableStoreUnlockPlot() ? "StoreOpened" : "UnlockNewStore");
  ShowPopUp(std::move(onShow), std::move(onClose));
}

void NewStorePopup::ShowComplete(MapName store, engine::Callback<> onClose) {
  Describe(store, "StoreComplete");
  ShowPopUp({}, std::move(onClose));
}

void NewStorePopup::Describe(MapName store, const char* message) {
  if (const auto* pictures = InGameDataManager::Instance()) storeIcon->Show(pictures->GetStoreImage(store));
  Wording::Put(*storeName, [store] { return TownStore::Name(store); });
  Wording::Put(*messageText,
               [=] { return LocalizationHelperBase::FormatText(message, TownStore::Name(store)); });
}

// ---- how the game opens it

void UIManager::ShowNewStorePopup(MapName map, Callback onClose) {
  BasePopup::StampClickOpenTime();
  Fetch<NewStorePopup>(PopUpType::NewStore, onClose,
                       [=](NewStorePopup& popup) { popup.ShowPopUp(map, {}, onClose); });
}

}  // namespace game
