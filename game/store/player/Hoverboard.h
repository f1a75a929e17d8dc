#pragma once

#include "engine/scene/SceneObject.h"

namespace game {

class MainPlayerController;

// The board that the player rides while a boost makes him faster.
class Hoverboard {
 public:
  explicit Hoverboard(MainPlayerController& player) : player_(player) {}

  bool IsLoaded() const { return isHoverboardLoaded; }  // or on its way
  bool IsRidden() const { return static_cast<bool>(hoverboardObj); }
  // `isPose`: for his portrait, without what he carries.
  void Load(bool isPose);
  void PutAway();

 private:
  MainPlayerController& player_;
  engine::Ref<engine::SceneObject> hoverboardObj;
  bool isHoverboardLoaded = false;
};

}  // namespace game
