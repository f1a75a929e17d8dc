#pragma once

#include <deque>

#include "game/stage/MonoInstance.h"

namespace game {

// When the game may show something that the player hasn't asked for.
enum class OfferMoment {
  Hidden,    // a store or the town is there, but the loading screen still covers it
  Arrival,   // the player sees the store that he has come to
  Purchase,  // he has bought something, and seen it
  Return,    // he has come back to the game
  News,      // something has begun or ended in the town while he is in a store
};

// Whether something can wait until nobody minds it.
enum class Manner {
  Box,     // comes between the player and his store
  AtOnce,  // he can't go on without it, or it is in nobody's way
};

// Something that a feature shows, or does, when a moment has come. Each stands in the room of its feature:
//
//   bool IsSpinFree() { ... }
//   engine::FrameTask ShowSpin() {
//     UIManager::Instance()->OpenPopUp(PopUpType::DailySpin);
//     co_await BasePopup::UntilClosed(PopUpType::DailySpin);
//   }
//   const Offer spinAtArrival{OfferMoment::Arrival, 60, &IsSpinFree, &ShowSpin};
struct Offer {
  using IsDue = bool (*)();
  using Show = engine::FrameTask (*)();

  // The lower `order` comes first; no two offers of a moment have the same, or the game doesn't start. What
  // comes at once still waits for those before it. `isDue` may be asked more than once. It has ended when its
  // task has.
  Offer(OfferMoment moment, int order, IsDue isDue, Show show, Manner manner = Manner::Box);
  // A box, and what is done for somebody who never rests, such as only adding its button to the menu. Without
  // that it waits for the next such moment.
  Offer(OfferMoment moment, int order, IsDue isDue, Show show, Show instead);

  const OfferMoment moment;
  const int order;
  const IsDue isDue;
  const Show show;
  const Manner manner;
  Show instead = nullptr;
};

// Shows what is due, one thing after another, and only while the player is free: not in a break, nor while he
// pays, is being shown something or has his finger on the stick. One that fails is logged, and doesn't keep
// the others from their turn.
//
// A box waits until he rests: for half a minute he has let go of the stick, has nothing in his hands, and
// stands nowhere that goods or cash change hands. What greets him comes before he has begun, or in a pause.
//
// Nothing nags: no box comes up by itself within a minute after a film or another one that did, and a
// purchase brings one new thing; what else is due waits for the next. Only what greets whoever comes follows
// at once, so that he can play from then on.
class Offers : public MonoInstance<Offers> {
 public:
  static engine::FieldList<Offers> Fields() { return {}; }

  // Behind what is shown already, and once, however often the moment comes until then.
  static void Begin(OfferMoment moment);
  // Also while it waits for its turn.
  static bool IsShowing(OfferMoment moment);
  // Until he has had the store to himself for so long; for longer when there is a break before.
  static engine::FrameTask UntilPlayerIsFree(float seconds = 0, bool mayBeSteering = false);
  // For whoever shows a box by himself: the next one leaves the player his minute after it.
  static void LeaveInPeace();
  // Runs the offers of a moment as a part of the caller's task.
  engine::FrameTask ShowAll(OfferMoment moment);

  void OnCreated() override;
  void OnUpdate() override;

 private:
  static bool IsInPeace();
  bool IsStillToBeGreeted(OfferMoment moment) const;
  bool IsPlayerAtRest(OfferMoment moment) const;
  engine::FrameTask UntilNobodyMinds(OfferMoment moment, bool isGreeted, double latest);
  bool IsWaiting(OfferMoment moment) const;
  engine::FrameTask Run();
  engine::FrameTask SeeThrough(OfferMoment moment, Offer::Show show);
  void Stop();

  std::deque<OfferMoment> moments_;  // the first is the one that is shown
  engine::TaskHandle running_;
  bool isShowing_ = false;
  std::optional<double> lastSteering_;  // by the player, since he has come
  double steered_ = 0;                  // for how long, since he has come or was greeted
};

}  // namespace game
