#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace game {

// The basket in which a customer carries more than a few things: in rows, and layer upon layer.
class BasketTray : public engine::Component {
 public:
  struct ResourcePlacement {
    glm::vec3 StartPos{0};
    int MaxRow = 1;
    int MaxCol = 1;
    float XIncrement = 0;
    float YIncrement = 0;
    float ZIncrement = 0;

    static engine::FieldList<ResourcePlacement> Fields();

    glm::vec3 GetCurrentPos(int currNum) const;
  };

  ResourcePlacement resourcePlacement;

  static auto Fields() { return engine::Fields<&BasketTray::resourcePlacement>(); }

  // Hands out the next place.
  glm::vec3 GetItemPosInBasket() { return resourcePlacement.GetCurrentPos(itemNum++); }
  void Reset() { itemNum = 0; }

 private:
  int itemNum = 0;
};

}  // namespace game
