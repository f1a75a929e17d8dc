#pragma once

#include <optional>

#include "engine/picture/Visual.h"

namespace game {

class GoodsAdvice;
class MainPlayerController;

// Leads a player to his customers before the next pad, since that calls him as soon as he can pay: with what
// they want in his arms at once, and with free hands when somebody has waited for long.
class CustomersFirst {
 public:
  CustomersFirst(MainPlayerController& player, const GoodsAdvice& goods) : player_(player), goods_(goods) {}

  // Several times a second. True when the arrow leads to them from now on.
  bool Look();

 private:
  // What he does for them.
  enum class Errand : uint8_t {
    None,
    Called,    // he is led to those who have waited for long, or to what they want
    Fetching,  // he has come to that, and has to be told where to bring it
    Bringing,  // he is led to where it belongs
  };

  bool LeadWithGoods();
  bool TurnToCustomers(const engine::SceneObject& place);
  void LetBring(engine::SceneObject& taker);
  void BeginPadsTurn();
  bool IsNear(const engine::SceneObject& place) const;
  bool LeadToLongWait();
  bool LeadToUnload();
  void FetchFrom(engine::SceneObject& place) const;
  void KeepFromBin() const;
  void NoticeCall();
  void LetHimServe() const;
  void NoticeEndOfErrand();
  void NoticeApproach();

  MainPlayerController& player_;
  const GoodsAdvice& goods_;
  int carriedNum_ = 0;
  int fewestCarried_ = 0;  // since he was sent somewhere
  bool isCalledAway_ = false;
  Errand errand_ = Errand::None;
  engine::Ref<engine::SceneObject> calledTo_;
  std::optional<double> lastLead_;       // with these goods
  std::optional<double> lastUnloading_;  // of these goods
  engine::Ref<engine::Visual> pad_;      // which calls him
  double padsTurnEnd_ = 0;
  double approachEnd_ = 0;  // to a pad
};

}  // namespace game
