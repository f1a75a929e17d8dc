#include "game/store/stations/ItemBox.h"

#include <utility>

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/store/stations/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<ItemBox> registeredItemBox;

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

void ItemBox::LockMenu(bool isLocked) {
  if (std::exchange(hasLockedMenu_, isLocked) == isLocked) return;
  framework::EventCenter::PostEvent(LockMainMenuEvent{.IsLock = isLocked});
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
