#include "game/store/stations/ItemBox.h"

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/store/stations/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<ItemBox> registeredItemBox;

// The menu stays shut while the player stands at a box, where he has come for one thing only.
void LockMenu(bool isLocked) {
  framework::EventCenter::PostEvent(LockMainMenuEvent{.IsLock = isLocked});
}

}  // namespace

void ItemBox::OnCreated() {
  NaturalProducer::OnCreated();
  ProcessorType = ResourceProcessorType::ItemBox;
}

void ItemBox::Init() {
  keyName = Key;
  InitCollders();
  if (auto* manager = ProcessorsManager::Instance()) manager->AddNaturalProducer(*this);
}

void ItemBox::ReturnProducedObjectList(int requestNum, const ItemsCallback& callback) {
  ItemStock::HandOutNew(ProduceItemId, FirstSlot(), requestNum, callback);
}

void ItemBox::OnPlayerIn() {
  LockMenu(true);
  PlayProduceAnimation(true);
  NaturalProducer::OnPlayerIn();
}

void ItemBox::OnPlayerOut() {
  LockMenu(false);
  PlayProduceAnimation(false);
  NaturalProducer::OnPlayerOut();
}

}  // namespace game
