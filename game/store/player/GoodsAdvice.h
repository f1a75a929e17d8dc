#pragma once

#include "engine/scene/FrameTask.h"

namespace game {

class MainPlayerController;
class ResourceProcessor;

// Helps a player who waits for nothing, because a shelf takes none of what he carries, or because he came to
// fetch something with full hands: a sign tells him so, and the arrow at his feet leads him to where his
// goods belong.
class GoodsAdvice {
 public:
  explicit GoodsAdvice(MainPlayerController& player) : player_(player) {}

  // A station may have several fields, one for each of its goods: he leaves one while he stands on the next.
  void Enter(ResourceProcessor& station, int itemId);
  void Leave(const ResourceProcessor& station, int itemId);
  // Who needs what he carries, if anybody does.
  engine::SceneObject* FindTaker() const;
  // The same, if customers wait for it, or would if one came: its shelf is empty. For a piece or two only
  // those who stand there count, once he is called away.
  engine::SceneObject* FindAwaitingTaker() const;
  // Where customers stand and get none of it.
  engine::SceneObject* FindSoldOutTaker() const;
  // The next one, where there is one.
  engine::SceneObject* FindBin() const;
  // With those of his pet, which carries along.
  bool HasFullHands() const;
  // He can buy something, good money lies on the tables, or somebody has got nothing for long.
  bool IsCalledAway() const;
  // At most half of what he can carry, for which nobody goes out of his way.
  bool HasLeftoversOnly() const;

 private:
  engine::FrameTask WaitAt(engine::Ref<ResourceProcessor> station, bool hadFullHands);
  bool TellWhatIsWrong(ResourceProcessor& station, bool hadFullHands) const;
  engine::SceneObject* FindTakerOf(int itemId) const;

  MainPlayerController& player_;
  engine::Ref<ResourceProcessor> at_;
  int field_ = 0;
  engine::TaskHandle task_;
};

}  // namespace game
