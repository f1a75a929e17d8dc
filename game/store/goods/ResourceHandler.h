#pragma once

#include "game/store/goods/IStationWorker.h"
#include "game/store/people/WorkerController.h"

namespace game {

class InHandItemsController;
class ResourceProcesserHandler;
class ResourceProcessor;

// A worker who carries goods between stations. Where others are before him he waits until it is his turn.
class ResourceHandler : public WorkerController, public IStationWorker {
 public:
  // ---- set in the content
  engine::Ref<InHandItemsController> _inHandItemsController;
  engine::Ref<ResourceProcesserHandler> resourceProcesserHandler;

  static engine::FieldList<ResourceHandler> Fields();

  const InHandItemsController& inHandItemsController() const { return *_inHandItemsController; }

  bool IsFillingFoodProcessor() const override { return false; }
  // Several may see to one station, where each of them may bring something else.
  virtual bool IsBringing(int /*itemId*/, const ResourceProcessor& /*station*/) const { return false; }
  // What he carries there, or will when he has fetched it.
  int CountFor(const ResourceProcessor& station, int itemId) const;

  void EnableMoving(bool isEnable) override;
  void OnCreated() override;

 protected:
  // Where he goes for a good of the station; boxes open when he has come. A worker near enough doesn't walk.
  void MoveCharcterToCurrentProcessor(int itemId, engine::Callback<> callback);
  void AddWorkerToCurrentProcessor();
  // Gives and takes, as ResourceProcesserHandler does.
  void HandOver(ResourceProcessor& station, int requestNum, int itemId, engine::Callback<> callback = {});
  void RemoveWorkerFromCurrentProcessor();
  static bool IsNear(const glm::vec3& place, const glm::vec3& other);
  // How many goods he may take where he is: not those for which the player comes.
  int CountToTake() const;
  // To the nearest one, which he opens. Where there is none, what he carries is gone.
  void MoveToTrashBin(engine::Callback<> callback);

  void OnEnterOverworld() override;

  engine::Ref<ResourceProcessor> currentProcessor;  // where he is, or walks to
  int requestResourceNum = 0;                       // how many goods he wants there

 private:
  void StandAtCurrentProcessor();
  // He goes on with what he does there, but beside the player, once that one has stopped where he stands.
  engine::FrameTask StepAside();

  engine::TaskHandle stepAside_;
};

}  // namespace game
