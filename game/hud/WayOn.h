#pragma once

#include <string>

#include "game/terms/MapName.h"

namespace game {

// Where the game goes on besides its pads: in a store that is bought, but that the player has never entered,
// or, once all is bought here, in building this one anew.
class WayOn {
 public:
  enum class Kind { None, NewStore, Remodel, MoreStores };  // the last one opens remodelling

  static WayOn Find();

  Kind GetKind() const { return kind_; }
  MapName Store() const { return store_; }
  std::string Words() const;
  void Follow() const;

  bool operator==(const WayOn&) const = default;

 private:
  Kind kind_ = Kind::None;
  MapName store_ = MapName::None;
};

}  // namespace game
