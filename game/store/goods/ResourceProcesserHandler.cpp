#include "game/store/goods/ResourceProcesserHandler.h"

#include <algorithm>

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/quests/QuestEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/CarProducer.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/Shelf.h"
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

void CompleteTutorialStep(TutorialGuideStep step, int itemId) {
  if (itemId == Constant::CORN_ITEM_ID && PlayerPrefsProperties::CurrentTutorialGuide() == step &&
      EnableFeatureTable::EnableNewOnboardingToggle()) {
    EventCenter::PostEvent<OnTutorialStepComplete>();
  }
}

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

ResourceProcesserHandler::Objects ResourceProcesserHandler::GetItemsInHandById(int id, int requestNum) {
  auto* pet = PetStack();
  Objects items = pet ? pet->ReturnItemObjectsByTypeFromHand(id, requestNum) : Objects();
  const int rest = requestNum - static_cast<int>(items.size());
  const Objects own = _inHandItemsController->ReturnItemObjectsByTypeFromHand(id, rest);
  items.insert(items.end(), own.begin(), own.end());
  return items;
}

void ResourceProcesserHandler::OnChangeMap() {
  StopAllTasks();
  _resourceItemTransformer->ReturnMovingObjectsToPool();
}

// ---- the hand-over

void ResourceProcesserHandler::HandleResourceProcessorItem(ResourceProcessor& resourceProcessor,
                                                           int requestProducedNum, int itemId,
                                                           Callback callback) {
  if (auto* player = Player()) player->isWorking = true;
  switch (resourceProcessor.ProcessorType) {
    case ResourceProcessorType::Shelf:
      HandleShelf(static_cast<Shelf&>(resourceProcessor));
      return Finish(callback);
    case ResourceProcessorType::FoodProcessor:
      HandleFoodProcessor(static_cast<FoodProcessor&>(resourceProcessor), itemId);
      if (itemId != resourceProcessor.ProduceItemId) return Finish(callback);
      return HandleProducer(resourceProcessor, requestProducedNum, callback);
    case ResourceProcessorType::FoodCounter:
    case ResourceProcessorType::DriveThru:
      HandleFoodCounter(static_cast<FoodCounter&>(resourceProcessor), itemId);
      return Finish(callback);
    case ResourceProcessorType::TrashBin:
      return HandleTrashBin(static_cast<TrashBin&>(resourceProcessor), callback);
    case ResourceProcessorType::CarProducer:
      if (!static_cast<CarProducer&>(resourceProcessor).CanHandleProducer(GetFreeSlotNum() > 0)) {
        return Finish(callback);
      }
      return HandleProducer(resourceProcessor, requestProducedNum, callback);
    case ResourceProcessorType::NaturalProducer:
    case ResourceProcessorType::ItemBox:
      return HandleProducer(resourceProcessor, requestProducedNum, callback);
    case ResourceProcessorType::TYPE_NUM: return Finish(callback);
  }
}

void ResourceProcesserHandler::Finish(const Callback& callback) {
  if (auto* player = Player()) player->isWorking = false;
  callback();
}

void ResourceProcesserHandler::MarkInteraction() const {
  if (auto* player = Player()) player->interactWithObject = true;
}

template <class Event>
engine::FrameTask ResourceProcesserHandler::TellOfEach(int count) {
  constexpr float kInterval = 0.05f;
  for (int i = 0; i < count; ++i) {
    EventCenter::PostEvent<Event>();
    co_await engine::Seconds(kInterval);
  }
}

// ---- giving

template <class Reserve>
int ResourceProcesserHandler::Give(int itemId, int num, Reserve reserve, const Landing& landed) {
  num = std::min(num, GetItemNumById(itemId));
  if (num <= 0) return 0;
  MarkInteraction();
  Objects items = GetItemsInHandById(itemId, num);
  if (std::ranges::any_of(items, [](const auto& item) { return !item; })) LogMissing(items);
  std::erase_if(items, [](const auto& item) { return !item; });
  const int count = static_cast<int>(items.size());
  if (Player()) StartTask(TellOfEach<OnPlaceObjectEvent>(count));
  for (int i = 0; i < count; ++i) {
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

void ResourceProcesserHandler::HandleShelf(Shelf& shelf) {
  if (shelf.IsFullConsumed()) return;
  const int itemId = shelf.ProduceItemId;
  const Landing landed{{&shelf, [&shelf](SceneObject& item) { shelf.AddConsumeObject(item); }},
                       {&shelf, [&shelf](SceneObject& item) {
                          shelf.AddConsumeObject(item);
                          shelf.OnWorkerFinishHandling();
                        }}};
  const int given = Give(
      itemId, shelf.GetAvailableConsumeItemNum(), [&] { return shelf.ReturnFreeItemSlotPlace(); }, landed);
  if (given == 0) return;
  EventCenter::PostEvent(OnStockShelves{.StockingNum = given});
  CompleteTutorialStep(TutorialGuideStep::MoveCornToBooth, itemId);
  if (Player()) EventCenter::PostEvent<OnItemsPlacedInShelf>();
}

void ResourceProcesserHandler::HandleFoodProcessor(FoodProcessor& foodProcessor, int itemId) {
  if (!foodProcessor.IsConsumeType(itemId)) return;
  const ResourceItemTransformer::Landed landed{&foodProcessor, [&foodProcessor, itemId](SceneObject& item) {
                                                 foodProcessor.AddConsumeObject(itemId, item);
                                               }};
  Give(itemId, foodProcessor.GetAvailableConsumeItemNum(itemId),
       [&] { return foodProcessor.ReturnFreeItemSlotPlace(itemId); }, {landed, landed});
}

void ResourceProcesserHandler::HandleFoodCounter(FoodCounter& foodCounter, int itemId) {
  if (itemId == -1) return BvDebug::LogError("HandleFoodCounter", "handling type is none!");
  const Landing landed{
      {&foodCounter, [&foodCounter, itemId](SceneObject& item) { foodCounter.AddItem(itemId, item); }},
      {&foodCounter, [&foodCounter, itemId](SceneObject& item) {
         foodCounter.AddItem(itemId, item);
         foodCounter.OnWorkerFinishHandling();
       }}};
  Give(
      itemId, foodCounter.GetAvailableConsumeItemNum(itemId),
      [&] { return foodCounter.ReturnFreeItemSlotPlace(itemId); }, landed);
}

void ResourceProcesserHandler::HandleTrashBin(TrashBin& trashBin, const Callback& callback) {
  if (GetItemNum() == 0) return Finish(callback);
  MarkInteraction();
  Items items = _inHandItemsController->ReturnItemsToTrashBin();
  if (Player()) EventCenter::PostEvent<OnThrowItemEvent>();
  if (auto* pet = PetStack()) {
    const Items more = pet->ReturnItemsToTrashBin();
    items.insert(items.end(), more.begin(), more.end());
  }
  ThrowItemsToTrashBin(&trashBin, items, callback);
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
    const ResourceItemTransformer::Turn turn{i == 0 ? 0 : i + kGap, count + kGap};
    const auto& [itemId, object] = consumingObjects[count - 1 - i];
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
  const int free = GetFreeSlotNum();
  const bool hasSome =
      producer.ProcessorType == ResourceProcessorType::ItemBox || producer.ProducedItemNum() > 0;
  if (free == 0 || !hasSome) return Finish(callback);
  MarkInteraction();
  // What can't be had doesn't hold up the rest, and the answer comes in any case.
  producer.ReturnProducedObjectList(
      requestNum > 0 ? std::min(requestNum, free) : free,
      {this, [this, producer = engine::Ref(&producer), callback](const std::vector<SceneObject*>& objects) {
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
    const bool isForPet = pet && !_inHandItemsController->HasSlotAvailableForResourceItem();
    InHandItemsController& stack = isForPet ? *pet : *_inHandItemsController;
    const auto place = stack.SetItemInHand(*objects[i], itemId);
    StartTask(_resourceItemTransformer->MoveResourceItemToContainer(objects[i], place.Parent, place.Position,
                                                                    place.Angles, {},
                                                                    {&stack,
                                                                     [&stack](SceneObject&) {
                                                                       stack.OnAddItem();
                                                                       stack.RefreshItemPlacement();
                                                                     }},
                                                                    {i, count}));
  }
  if (!Player() && producer.ProcessorType == ResourceProcessorType::ItemBox) {
    producer.PlayProduceAnimation(false);
  }
  if (count == 0) return;
  CompleteTutorialStep(TutorialGuideStep::PickUpCorn, itemId);
  if (Player()) EventCenter::PostEvent<OnItemsPickedUp>();
}

}  // namespace game
