#pragma once

#include "engine/scene/Component.h"

namespace game {

// Opens a store that stands by itself, and fills one of its shelves after another.
class StoreHelper : public engine::Component {
 public:
  float SecondsBetweenDeliveries = 10;  // on average
  float Crowd = 1;                      // times as many customers as usual

  bool CarsCome = false;  // with orders, as if their node had been bought

  static auto Fields() {
    return engine::Fields<&StoreHelper::SecondsBetweenDeliveries, &StoreHelper::Crowd,
                          &StoreHelper::CarsCome>();
  }

  void OnStart() override;

 private:
  engine::FrameTask Deliver();
};

}  // namespace game
