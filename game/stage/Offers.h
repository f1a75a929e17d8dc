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
  Closing,   // the store in which he is has been closed
};

// Whether it comes between the player and his store.
enum class Manner {
  Box,      // greets him, or waits until he comes the next time
  Novelty,  // a box about something new to him: only one each time that he comes, and they take turns
  AtOnce,   // he can't go on without it, or it is in nobody's way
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

  // The lower `order` comes first; no two offers of a moment have the same, or the game doesn't start. Nor
  // does it with a box after a purchase. What comes at once still waits for those before it. `isDue` may be
  // asked more than once. It has ended when its task has.
  Offer(OfferMoment moment, int order, IsDue isDue, Show show, Manner manner = Manner::Box);

  const OfferMoment moment;
  const int order;
  const IsDue isDue;
  const Show show;
  const Manner manner;
};

// Shows what is due, one thing after another, and only while the player is free: not in a break, nor while he
// pays, is being shown something or has his finger on the stick. One that fails is logged, and doesn't keep
// the others from their turn.
//
// A box only greets: it comes in the first seconds in which he could play, also while his thumb is down, or
// not before he comes again. Whoever stands still later reads, thinks or watches his customers. Those that
// greet him follow one another at once, so that he can play from then on; none comes within a minute after a
// film or another box, unless he has been away since.
class Offers : public MonoInstance<Offers> {
 public:
  static engine::FieldList<Offers> Fields() { return {}; }

  // Behind what is shown already, and once, however often the moment comes until then.
  static void Begin(OfferMoment moment);
  // Also while it waits for its turn.
  static bool IsShowing(OfferMoment moment);
  // In the first seconds in which he can play, since he has come or was greeted.
  static bool IsStillToBeGreeted();
  // Until he has had the store to himself for so long; for longer when there is a break before.
  static engine::FrameTask UntilPlayerIsFree(float seconds = 0, bool mayBeSteering = false);
  // For whoever shows a box by himself: the next one leaves the player his minute after it.
  static void LeaveInPeace();
  // Runs the offers of a moment as a part of the caller's task.
  engine::FrameTask ShowAll(OfferMoment moment);

  void OnCreated() override;
  void OnUpdate() override;

 private:
  bool IsWaiting(OfferMoment moment) const;
  engine::FrameTask Run();
  engine::FrameTask SeeThrough(OfferMoment moment, Offer::Show show);
  void Stop();

  std::deque<OfferMoment> moments_;  // the first is the one that is shown
  engine::TaskHandle running_;
  bool isShowing_ = false;
  double played_ = 0;  // for how long he could, since he has come or was greeted
};

}  // namespace game
