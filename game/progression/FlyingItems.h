#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

// Goods that fly straight from one place to another and then go back to their pool: bills, energy. The
// flights are frame tasks of the sender, who calls Clear when he goes.
class FlyingItems {
 public:
  explicit FlyingItems(engine::Component& sender) : sender(sender) {}

  // Units a second. `arrived` is called once, also when there is nothing to be seen of it; not after Clear.
  void Send(int itemId, engine::SceneObject& from, engine::Ref<engine::SceneObject> target, float speed,
            std::function<void()> arrived = {});
  void Clear();

 private:
  struct Flight {
    int number;
    int itemId;
    engine::Ref<engine::SceneObject> item;
  };

  engine::FrameTask Fly(Flight flight, engine::Ref<engine::SceneObject> target, float speed,
                        std::function<void()> arrived);
  bool Land(int number);

  engine::Component& sender;
  std::vector<Flight> flights;
  int lastNumber = 0;
};

}  // namespace game
