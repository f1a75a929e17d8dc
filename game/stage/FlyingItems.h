#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

// Small things that hop from one place to another and then go back to their pool: bills between the player
// and a pad. The flights are frame tasks of the sender, who calls Clear when he goes.
class FlyingItems {
 public:
  explicit FlyingItems(engine::Component& sender) : sender_(sender) {}

  // `speed` in units a second. `arrived` is called once, also when there is nothing to be seen of the flight.
  void Send(int itemId, engine::SceneObject& from, engine::Ref<engine::SceneObject> target, float speed,
            std::function<void()> arrived = {});
  // Takes back what flies. What was to follow when it arrives follows now.
  void Clear();

 private:
  struct Flight {
    int number;
    int itemId;
    std::function<void()> arrived;
    engine::Ref<engine::SceneObject> item;  // once the pool has brought it

    void End() const;
  };

  engine::FrameTask Fly(int number, engine::Ref<engine::SceneObject> target, float speed);
  // None for one that has landed or was taken back.
  Flight* Find(int number);
  void Land(int number);

  engine::Component& sender_;
  std::vector<Flight> flights_;
  int lastNumber_ = 0;
};

}  // namespace game
