#pragma once

#include <optional>
#include <utility>

#include "game/terms/DailyQuestType.h"
#include "game/terms/UnlockType.h"

namespace game {

// What the quests need to know of the store around the player. The rooms that build stores lie above theirs.
class IQuestPlaces {
 public:
  // The one that was made last is asked.
  IQuestPlaces() : before_(std::exchange(current, this)) {}
  virtual ~IQuestPlaces() { current = before_; }
  IQuestPlaces(const IQuestPlaces&) = delete;
  IQuestPlaces& operator=(const IQuestPlaces&) = delete;

  static IQuestPlaces& Current() { return *current; }

  // The player is in a store of his, and it is all there: not in the town, nor at a live event.
  virtual bool IsInStore() const = 0;
  virtual bool HasBuyable(UnlockType kind) const = 0;
  // What a node makes that can be bought now, one of them by chance; none when there is none.
  virtual std::optional<int> PickBuyable(UnlockType kind) const = 0;
  virtual bool HasCarOrders() const = 0;
  // Leads the player to where he can do it, in this store or another. False when there is nothing to do now,
  // and he should be told so.
  virtual bool Lead(DailyQuestType quest, int itemId) = 0;

 private:
  static inline constinit IQuestPlaces* current = nullptr;

  IQuestPlaces* const before_;
};

}  // namespace game
