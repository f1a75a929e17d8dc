#pragma once

#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceItemTransformer.h"

namespace game {

class MainPlayerController;
class ResourceProcessor;
class TrashBin;
enum class TutorialGuideStep;

// The hands of a carrier: all that is given to a station or taken from one goes through them. The player's
// reach what his pet carries, too.
class ResourceProcesserHandler : public engine::Component {
 public:
  using Items = InHandItemList::Items;
  using Objects = InHandItemList::Objects;

  engine::Ref<InHandItemsController> _inHandItemsController;
  engine::Ref<ResourceItemTransformer> _resourceItemTransformer;

  static engine::FieldList<ResourceProcesserHandler> Fields();

  // Gives the station what it takes of what is carried, then takes what it hands out: up to
  // `requestProducedNum` goods, as many as can be carried when that is 0. `itemId` says which good is meant
  // where a station has several. The callback comes once, as soon as everything is on its way.
  void HandleResourceProcessorItem(ResourceProcessor& resourceProcessor, int requestProducedNum, int itemId,
                                   engine::Callback<> callback = {});
  // The topmost flies first. Nothing happens without a bin, but that the callback comes.
  void ThrowItemsToTrashBin(TrashBin* trashBin, const Items& consumingObjects,
                            engine::Callback<> callback = {});

  // ---- for stations, which say themselves what happens at them
  // What a station does with goods that have come: with each of them, and with the last one.
  struct Landing {
    ResourceItemTransformer::Landed each;
    ResourceItemTransformer::Landed last;
  };
  // Sends up to that many to the places that the station reserves for them; says how many.
  int Give(int itemId, int num, const std::function<engine::SceneObject*()>& reserve, const Landing& landed);
  void ThrowAway(TrashBin& trashBin);
  bool IsOfPlayer() const { return Player(); }
  // Somebody was taught to do this, and has.
  static void CompleteTutorialStep(TutorialGuideStep step, int itemId);

  // The carrier leaves: whatever still flies ends.
  void OnChangeMap();

  // ---- what is carried, the pet's included
  void RefreshItemPlacement();
  int GetFreeSlotNum() const;
  int GetItemNumById(int id) const;
  int GetItemNum() const;
  // Takes them out, the pet's first.
  Objects GetItemsInHandById(int id, int requestNum);

 private:
  using Callback = engine::Callback<>;

  // None for any other carrier.
  MainPlayerController* Player() const;
  InHandItemsController* PetStack() const;

  void LogMissing(const Objects& items) const;

  void HandleProducer(ResourceProcessor& producer, int requestNum, const Callback& callback);
  void TakeResourceFromProducer(ResourceProcessor& producer,
                                const std::vector<engine::SceneObject*>& objects);

  // Whoever hears of it makes a sound: one after another, as the goods set off.
  template <class Event>
  engine::FrameTask TellOfEach(int count);
  void MarkInteraction() const;
  void Finish(const Callback& callback);
};

}  // namespace game
