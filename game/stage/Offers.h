#pragma once

#include <deque>

#include "engine/base/Callback.h"
#include "game/stage/MonoInstance.h"

namespace game {

// When the game may show something that the player hasn't asked for.
enum class OfferMoment {
  Hidden,    // a store or the town is there, but the loading screen still covers it
  Arrival,   // the player sees the store that he has come to
  Purchase,  // he has bought something, and seen it
  Return,    // he has come back to the game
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

  // The lower `order` comes first; no two offers of a moment have the same, or the game doesn't start. It has
  // ended when its task has.
  Offer(OfferMoment moment, int order, IsDue isDue, Show show);

  const OfferMoment moment;
  const int order;
  const IsDue isDue;
  const Show show;
};

// Shows what is due, one thing after another, and only while the player is free: not in a break, nor while he
// pays, is being shown something or has his finger on the stick. One that fails is logged, and doesn't keep
// the others from their turn.
class Offers : public MonoInstance<Offers> {
 public:
  static engine::FieldList<Offers> Fields() { return {}; }

  // Behind what is shown already, and once, however often the moment comes until then.
  static void Begin(OfferMoment moment);
  // Also while it waits for its turn.
  static bool IsShowing(OfferMoment moment);
  // Until he has had the store to himself for so long; for longer when there is a break before.
  static engine::FrameTask UntilPlayerIsFree(float seconds = 0);
  // Runs the offers of a moment as a part of the caller's task.
  engine::FrameTask ShowAll(OfferMoment moment);
  // Something more, once, behind all that is shown now.
  static void WaitUntilUnlockPopupSequence(engine::Callback<> action);

  void OnCreated() override;

 private:
  bool IsWaiting(OfferMoment moment) const;
  engine::FrameTask Run();
  void Stop();

  std::deque<OfferMoment> moments_;  // the first is the one that is shown
  std::deque<engine::Callback<>> additional_;
  engine::TaskHandle running_;
};

}  // namespace game
