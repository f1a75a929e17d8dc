#pragma once

#include <string>

namespace game {

// What the player has of an event's money, and what he has ever earned of it, which is his score there.
class LiveEventMoney {
 public:
  explicit LiveEventMoney(const std::string& eventSaveKey)
      : saveKey_(eventSaveKey + "_money"), lifeTimeSaveKey_(eventSaveKey + "_lifetime_money") {}

  int Amount() const;
  int LifeTimeAmount() const;
  void Change(int change) const;
  // The same once the event is over: it can be spent, and the score stays.
  void ChangeAfterEnd(int change) const;

 private:
  std::string saveKey_;
  std::string lifeTimeSaveKey_;
};

}  // namespace game
