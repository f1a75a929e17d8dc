#pragma once

#include <string>

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"

namespace game {

// What a node of the store's graph reveals.
class UnlockObject : public engine::Component {
 public:
  std::string Key;                // of its node: "1_2"
  engine::TemplateRef ObjectRef;  // what it was made from, held until it is gone
  std::string ItemName;           // in analytics

  static auto Fields() { return engine::Fields<&UnlockObject::Key, &UnlockObject::ItemName>(); }

  // It was bought, or stood there already when the store was entered.
  virtual void Init() {}
};

}  // namespace game
