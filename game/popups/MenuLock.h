#pragma once

namespace game {

// Keeps the menu shut for somebody who has a reason to. The menu counts all of them, so each counts once
// however often it is set, and whoever has one takes it back also when he goes himself.
class MenuLock {
 public:
  void Set(bool isLocked);
  bool IsSet() const { return isLocked_; }

 private:
  bool isLocked_ = false;
};

}  // namespace game
