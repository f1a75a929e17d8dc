#pragma once

namespace game {

// The pet that follows the player.
class PetManager {
 public:
  // None outside a store.
  static PetManager* Instance() { return nullptr; }

  void EnablePet(int /*id*/) {}
};

}  // namespace game
