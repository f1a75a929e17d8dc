#include "game/store/stations/ItemBox.h"

#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessorType.h"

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

void ItemBox::OnPlayerIn() {
  menuLock_.Set(true);
  PlayProduceAnimation(true);
  NaturalProducer::OnPlayerIn();
}

void ItemBox::OnPlayerOut() {
  menuLock_.Set(false);
  PlayProduceAnimation(false);
  NaturalProducer::OnPlayerOut();
}

}  // namespace game
