#include "game/town/CarNode.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/growth/StoreConfigTable.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/store/building/InGameDataManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/AccessPanel.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/Wording.h"
#include "game/town/StaticPlayerCar.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CarNode> registeredCarNode;

}  // namespace

engine::FieldList<CarNode> CarNode::Fields() {
  return engine::Fields<&CarNode::panel, &CarNode::reqText, &CarNode::storeUnlockHeaderText,
                        &CarNode::toTownMapText, &CarNode::storeIcon>();
}

void CarNode::OnCreated() {
  panel->SetCompleteEvent(engine::Callback<>::To<&CarNode::SetOff>(this));
}

void CarNode::OnStart() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CarNode::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<OnBuyNodeWithData, &CarNode::OnBuyNode>(this);
  ShowWayOn();
}

// ---- what it says

// Nobody is sent to a store that is still closed.
void CarNode::ShowWayOn() {
  const MapName next = UnlockManager::GetNextMap();
  SetUnlockInfo(SaveDataManager::Instance().IsStoreUnlock(next) ? next : MapName::None);
}

void CarNode::SetUnlockInfo(MapName store) {
  const auto data = StoreConfigTable::Instance().TryGetStoreData(store);
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  storeIcon->Owner().SetActive(data && catalogue);
  if (data && catalogue) storeIcon->Show(catalogue->GetStoreImage(store));
  Wording::Put(*reqText, data ? "GotoText_CarNode" : "");
  Wording::Put(*storeUnlockHeaderText, data ? data->StoreName : "");
  toTownMapText->Owner().SetActive(!data);
  Wording::Put(*toTownMapText, "UnlockStore");
}

// ---- who stands on it

void CarNode::OnAreaEntered(engine::Body& visitor) {
  if (isEnteringOverworld || !MainPlayerController::IsPlayer(visitor)) return;
  menuLock.Set(true);
  Log();
  panel->ScaleUp();
  if (!WeakDevice::Is()) StaticPlayerCar->StartWaitToGo();
}

void CarNode::Log() const {
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  const int carried = MainPlayerController::Instance()->GetInHandItemNum();
  Localytics::Log_InteractWithObject("NextStorePlot", carried, carried, 0,
                                     engine::Format("{0}_NextStorePlot", store), 0, 0, 0);
}

void CarNode::OnAreaLeft(engine::Body& visitor) {
  if (isEnteringOverworld || !MainPlayerController::IsPlayer(visitor)) return;
  menuLock.Set(false);
  panel->Reset();
  if (!WeakDevice::Is()) StaticPlayerCar->StopWaitToGo();
}

void CarNode::SetOff() {
  StaticPlayerCar->ChangeScene();
}

void CarNode::OnEnterOverworld() {
  isEnteringOverworld = true;
  menuLock.Set(false);
  panel->Reset();
}

}  // namespace game
