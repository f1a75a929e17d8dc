#pragma once

#include "game/store/goods/InHandItemsController.h"
#include "game/store/stations/StationTest.h"

namespace game {

// A store with ground to walk on, where a worker of any kind can be put.
class WorkerTest : public StationTest {
 protected:
  WorkerTest() { Add<engine::Component>("object Ground\n  Ground Width=40 Depth=40\n"); }

  // `component` names his kind and says more about him, if need be.
  template <class T>
  T& Hire(const std::string& component, const glm::vec3& place = glm::vec3(0)) {
    T& worker = Add<T>(R"(
object Worker
  Agent Speed=6
  ResourceItemTransformer
  ResourceProcesserHandler _inHandItemsController=self _resourceItemTransformer=self
  InHandItemsController _type=Worker startTransform=self
  )" + component + " _inHandItemsController=self resourceProcesserHandler=self\n");
    worker.Owner().SetPosition(place);
    return worker;
  }

  // A station with four slots, at work.
  template <class T>
  T& Place(const std::string& component, int itemId, const glm::vec3& place) {
    T& station = Add<T>("object Station\n  " + component + " ProduceItemId=" + std::to_string(itemId) +
                            "\n    _producedObjectParent: S1; S2; S3; S4\n",
                        4);
    station.Owner().SetPosition(place);
    station.Key = "1_" + std::to_string(++lastKey_);
    station.Init();
    return station;
  }

  void WaitUntil(const std::function<bool()>& condition) {
    for (int frame = 0; frame < 1000 && !condition(); ++frame) RunFrames();
  }
  static int OnHand(const engine::Component& worker, int itemId) {
    return worker.Find<InHandItemsController>()->GetItemNumById(itemId);
  }

 private:
  int lastKey_ = 0;
};

}  // namespace game
