#pragma once

#include <optional>
#include <string>

#include "engine/picture/Visual.h"

namespace game {

class MainPlayerController;

// The arrow at the player's feet that points to where he has to go next, as long as that is out of sight.
// While it leads him aside, that place has no arrow of its own, for two of them contradict each other.
class GuideArrow {
 public:
  explicit GuideArrow(MainPlayerController& player) : player_(player) {}

  engine::Visual* Target() const { return target_.Get(); }
  void SetTarget(engine::Visual* target);
  // To that place first, in sight or not, until he has unloaded there.
  void LeadWithGoodsTo(engine::SceneObject& place);
  // The same for goods that nobody waits for, so that he may do something else instead.
  void ShowWhereGoodsBelong(engine::SceneObject& place);
  // In another colour, and for a moment only: he may do something else instead.
  void HintAt(engine::SceneObject& place, double seconds);
  // He has better things to do than to unload.
  void EndAdvice();
  // There is nothing to do there any more.
  void EndHint(const engine::SceneObject& place);
  // Where either of these leads him just now.
  engine::SceneObject* Aside() const { return aside_.Get(); }
  engine::SceneObject* PlaceForGoods() const { return asideEnd_ ? nullptr : aside_.Get(); }
  // He is on his way there.
  bool IsFollowedAside() const;
  // Or to the pad that calls him.
  bool IsFollowedToPad() const;
  // What it leads to, in sight or not.
  std::string Tell() const;
  void UpdateArrow();
  // Keeps it up to date as long as he walks.
  void FollowPlayer();

 private:
  void EndLead();
  void HideWaymark() const;
  void LeadAside(engine::SceneObject& place, std::optional<double> end);
  engine::FrameTask WatchAside();
  void NoticeWhereHeGoes();
  bool IsLedAside();
  bool HasSeenHint();
  bool IsServingThere() const;
  bool HasBeenEmptied() const;
  bool HasNoRoomForIt() const;
  bool IsHeadingFor(const glm::vec3& place) const;
  bool IsThere() const;
  bool StandsThere() const;
  bool HasUnloaded();
  double SecondsSinceTrade();
  bool HasBeenFilled();
  bool HasOtherPlans() const;
  void ShowTargetsArrow(bool isShown) const;
  void Paint(bool isHint);
  void Turn(engine::SceneObject& arrow, const glm::vec3& place) const;
  engine::FrameTask UpdateWhileHeWalks();
  engine::FrameTask UpdateSoon();
  engine::FrameTask WatchTarget();

  MainPlayerController& player_;
  engine::Ref<engine::Visual> target_;
  engine::Ref<engine::SceneObject> aside_;
  std::optional<double> asideEnd_;  // of a hint
  bool isAdvice_ = false;
  std::optional<double> lastRoom_;  // when there was some for his goods
  int wantedThere_ = 0;             // of those
  int carriedNum_ = 0;
  bool hasTraded_ = false;  // there
  float strayed_ = 0;       // for how long he has walked without coming nearer
  float nearest_ = 0;
  double lastStep_ = 0;   // or when he stood of his own will
  double lastTrade_ = 0;  // or when he wasn't there yet
  bool isHint_ = false;
  engine::TaskHandle updateFrameTask;
  engine::TaskHandle visibilityFrameTask;
  engine::TaskHandle asideFrameTask;
  bool isArrowTargetVisible = false;
};

}  // namespace game
