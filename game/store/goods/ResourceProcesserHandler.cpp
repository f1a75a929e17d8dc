/*
 * Moves goods between a carrier's stack and a station, and joins the pet's stack to the player's
 * for counting, giving and taking. In a hand-over the station receives first, drawing goods
 * through `Give` or `ThrowAway`; after that `HandleProducer` asks it for goods and
 * `TakeResourceFromProducer` sends them to the hands. Stacks are booked when a flight starts, not
 * when it lands, so the counts run ahead of what is seen. The flights and the event tasks run on
 * this component, which is why `OnChangeMap` can end them together.
 */
#include "game/store/goods/ResourceProcesserHandler.h"

#include <algorithm>

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/TrashBin.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

using engine::SceneObject;
using framework::BvDebug;
using framework::EventCenter;

namespace {

const engine::Registered<ResourceProcesserHandler> registeredResourceProcesserHandler;

constexpr std::string_view kTag = "ResourceProcesserHandler";

}  // namespace

engine::FieldList<ResourceProcesserHandler> ResourceProcesserHandler::Fields() {
  using H = ResourceProcesserHandler;
  return engine::Fields<&H::_inHandItemsController, &H::_resourceItemTransformer>();
}

// ---- what is carried

MainPlayerController* ResourceProcesserHandler::Player() const {
  return _inHandItemsController->IsMainCharacter() ? MainPlayerController::Instance() : nullptr;
}

InHandItemsController* ResourceProcesserHandler::PetStack() const {
  return _inHandItemsController->IsMainCharacter() ? InHandItemsController::OfPet() : nullptr;
}

// Own and pet's slots are added up: with 1 free of his own and 2 on the pet, the player can take
// 3. For other carriers `PetStack` is null and only their own count.
int ResourceProcesserHandler::GetFreeSlotNum() const {
  const auto* pet = PetStack();
  return _inHandItemsController->GetFreeSlotNum() + (pet ? pet->GetFreeSlotNum() : 0);
}

int ResourceProcesserHandler::GetItemNumById(int id) const {
  const auto* pet = PetStack();
  return _inHandItemsController->GetItemNumById(id) + (pet ? pet->GetItemNumById(id) : 0);
}

int ResourceProcesserHandler::GetItemNum() const {
  const auto* pet = PetStack();
  return _inHandItemsController->InHandItemNum() + (pet ? pet->InHandItemNum() : 0);
}

void ResourceProcesserHandler::RefreshItemPlacement() {
  _inHandItemsController->RefreshItemPlacement();
  if (auto* pet = PetStack()) pet->RefreshItemPlacement();
}

// The own stack is asked only for what the pet couldn't give: of 4 requested with 2 on the pet, it
// is asked for 2. The pet's goods stand first in the list, so they also set off first. Entries may
// be null, which `Give` sorts out.
ResourceProcesserHandler::Objects ResourceProcesserHandler::GetItemsInHandById(int id, int requestNum) {
  auto* pet = PetStack();
  Objects items = pet ? pet->ReturnItemObjectsByTypeFromHand(id, requestNum) : Objects();
  const int rest = requestNum - static_cast<int>(items.size());
  const Objects own = _inHandItemsController->ReturnItemObjectsByTypeFromHand(id, rest);
  items.insert(items.end(), own.begin(), own.end());
  return items;
}

// The tasks stop first, so that no flight goes on moving an object that is already back in the
// pool.
void ResourceProcesserHandler::OnChangeMap() {
  StopAllTasks();
  _resourceItemTransformer->ReturnMovingObjectsToPool();
}

// ---- the hand-over

void ResourceProcesserHandler::HandleResourceProcessorItem(ResourceProcessor& resourceProcessor,
                                                           int requestProducedNum, int itemId,
                                                           Callback callback) {
  if (auto* player = Player()) player->isWorking = true;
  // Giving comes before taking: the slots that it empties are already counted as free when
  // `HandleProducer` looks for room.
  resourceProcessor.Receive(*this, itemId);
  if (!resourceProcessor.HandsOut(itemId)) return Finish(callback);
  HandleProducer(resourceProcessor, requestProducedNum, callback);
}

// The flag falls before the callback runs. If the callback starts another hand-over, that one's
// flag isn't cleared behind its back.
void ResourceProcesserHandler::Finish(const Callback& callback) {
  if (auto* player = Player()) player->isWorking = false;
  callback();
}

void ResourceProcesserHandler::MarkInteraction() const {
  if (auto* player = Player()) player->interactWithObject = true;
}

// The first event is posted as soon as the task runs, the next ones 0.05 seconds apart: three
// goods are told of at 0, 0.05 and 0.1 seconds. With a count of 0 nothing is posted.
template <class Event>
engine::FrameTask ResourceProcesserHandler::TellOfEach(int count) {
  constexpr float kInterval = 0.05f;
  for (int i = 0; i < count; ++i) {
    EventCenter::PostEvent<Event>();
    co_await engine::Seconds(kInterval);
  }
}

void ResourceProcesserHandler::CompleteTutorialStep(TutorialGuideStep step, int itemId) {
  if (itemId == Constant::CORN_ITEM_ID && PlayerPrefsProperties::CurrentTutorialGuide() == step &&
      EnableFeatureTable::EnableNewOnboardingToggle()) {
    EventCenter::PostEvent<OnTutorialStepComplete>();
  }
}

// ---- giving

int ResourceProcesserHandler::Give(int itemId, int num, const std::function<SceneObject*()>& reserve,
                                   const Landing& landed) {
  // More than is carried can't be given. A result of 0 or less ends here, before the interaction
  // is marked, so standing at a full shelf doesn't count as one.
  num = std::min(num, GetItemNumById(itemId));
  if (num <= 0) return 0;
  MarkInteraction();
  Objects items = GetItemsInHandById(itemId, num);
  // The log is written while the gaps are still in the list, so that its indexes show where they
  // were.
  if (std::ranges::any_of(items, [](const auto& item) { return !item; })) LogMissing(items);
  std::erase_if(items, [](const auto& item) { return !item; });
  // Counted after the gaps are gone, since the last index decides who gets `landed.last`: three
  // goods get each, each, last. When nothing is left, neither callback comes, and the caller has
  // only the returned 0 to tell.
  const int count = static_cast<int>(items.size());
  if (Player()) StartTask(TellOfEach<OnPlaceObjectEvent>(count));
  for (int i = 0; i < count; ++i) {
    // `reserve` is called once per good, in the order of flight, so the station can name a
    // different place for each.
    StartTask(_resourceItemTransformer->MoveResourceItemToProcessor(
        items[i], reserve(), itemId, i + 1 < count ? landed.each : landed.last, {i, count}));
  }
  return count;
}

void ResourceProcesserHandler::LogMissing(const Objects& items) const {
  BvDebug::LogErrorFormat(kTag,
                          "MoveResourceToShelfRoutine: consumingObject=null! "
                          "consumingObjects.Count={0},handler name={1},handler position={2}",
                          items.size(), Owner().Name, engine::TextForm<glm::vec3>::Write(Owner().Position()));
  for (size_t i = 0; i < items.size(); ++i) {
    BvDebug::LogErrorFormat(kTag, "index={0},obj={1},name={2}", i, items[i] ? "SceneObject" : "null",
                            items[i] ? items[i]->Name : std::string());
  }
}

// Empties both stacks. The pet's goods are put behind the player's, and as the list is flown from
// its end, the pet's go first. `OnThrowItemEvent` is posted once for the whole throw, not per
// good.
void ResourceProcesserHandler::ThrowAway(TrashBin& trashBin) {
  if (GetItemNum() == 0) return;
  MarkInteraction();
  Items items = _inHandItemsController->ReturnItemsToTrashBin();
  if (Player()) EventCenter::PostEvent<OnThrowItemEvent>();
  if (auto* pet = PetStack()) {
    const Items more = pet->ReturnItemsToTrashBin();
    items.insert(items.end(), more.begin(), more.end());
  }
  ThrowItemsToTrashBin(&trashBin, items);
}

void ResourceProcesserHandler::ThrowItemsToTrashBin(TrashBin* trashBin, const Items& consumingObjects,
                                                    Callback callback) {
  if (!trashBin || consumingObjects.empty()) return Finish(callback);
  SceneObject* slot = trashBin->ReturnFreeItemSlotPlace();
  const int count = static_cast<int>(consumingObjects.size());
  if (Player()) StartTask(TellOfEach<OnPlaceObjectEvent>(count));
  for (int i = 0; i < count; ++i) {
    // The first one goes ahead, as if others came between: so everybody sees where the rest will end.
    constexpr int kGap = 4;
    // With three goods the turns are 0, 5 and 6 out of 7; the count grows by the same gap, so the
    // last turn still lies within it.
    const ResourceItemTransformer::Turn turn{i == 0 ? 0 : i + kGap, count + kGap};
    // The list is read from its end: of three goods, index 2 flies first and index 0 last.
    const auto& [itemId, object] = consumingObjects[count - 1 - i];
    // The id is copied into the callback because the list that it comes from may be gone when the
    // good lands. Only then does the object go back to the pool.
    StartTask(_resourceItemTransformer->MoveResourceItemToProcessor(
        object, slot, itemId,
        {trashBin, [id = itemId](SceneObject& thrown) { ItemStock::ReturnToPool(id, thrown); }}, turn));
  }
  if (!Player()) trashBin->PlayAnimation(false);
  Finish(callback);
}

// ---- taking

void ResourceProcesserHandler::HandleProducer(ResourceProcessor& producer, int requestNum,
                                              const Callback& callback) {
  // Asks for no more than fits: with 3 slots free, a request of 1 asks for 1, while 0 and 5 both
  // ask for 3. Full hands or an empty station finish at once, without marking an interaction.
  const int free = GetFreeSlotNum();
  if (free == 0 || !producer.HasGoods()) return Finish(callback);
  MarkInteraction();
  // What can't be had doesn't hold up the rest, and the answer comes in any case.
  producer.ReturnProducedObjectList(
      requestNum > 0 ? std::min(requestNum, free) : free,
      {this, [this, producer = engine::Ref(&producer), callback](const std::vector<SceneObject*>& objects) {
         // The answer may come later, so the station is checked again. If it is gone nothing is
         // taken, but the hand-over still finishes and the player is released.
         if (producer) TakeResourceFromProducer(*producer, objects);
         Finish(callback);
       }});
}

void ResourceProcesserHandler::TakeResourceFromProducer(ResourceProcessor& producer,
                                                        const std::vector<SceneObject*>& objects) {
  const int itemId = producer.ProduceItemId;
  const int count = static_cast<int>(objects.size());
  if (Player()) StartTask(TellOfEach<OnCollectObjectEvent>(count));
  for (int i = 0; i < count; ++i) {
    auto* pet = PetStack();
    // Decided anew for each good, as the one before may have filled the last slot. With 3 own
    // slots and 2 of the pet, goods 0 to 2 go to the player, 3 and 4 to the pet.
    const bool isForPet = pet && !_inHandItemsController->HasSlotAvailableForResourceItem();
    InHandItemsController& stack = isForPet ? *pet : *_inHandItemsController;
    // Books the slot before the flight starts; otherwise the next good would find the same slot
    // still free.
    const auto place = stack.SetItemInHand(*objects[i], itemId);
    StartTask(_resourceItemTransformer->MoveResourceItemToContainer(objects[i], place.Parent, place.Position,
                                                                    place.Angles, {},
                                                                    {&stack,
                                                                     [&stack](SceneObject&) {
                                                                       // Runs at the landing, on the stack that was chosen
                                                                       // for this good, be it the player's or the pet's.
                                                                       stack.OnAddItem();
                                                                       stack.RefreshItemPlacement();
                                                                     }},
                                                                    {i, count}));
  }
  if (!Player()) producer.Open(false);
  // An empty answer must not complete the tutorial step or be told as a pick-up.
  if (count == 0) return;
  CompleteTutorialStep(TutorialGuideStep::PickUpCorn, itemId);
  if (Player()) EventCenter::PostEvent<OnItemsPickedUp>();
}

}  // namespace game
