#pragma once

#include "engine/scene/FrameTask.h"
#include "game/store/player/ErrandList.h"

namespace game {

class MainPlayerController;
class ResourceProcessor;

// Leads the player from one errand to the next. Each lasts until it is done, comes to nothing, or he goes
// elsewhere; and nothing turns him round while he gets on with it.
class Errands {
 public:
  explicit Errands(MainPlayerController& player) : player_(player), list_(player) {}

  ErrandList& List() { return list_; }
  // What the player has asked for begins at once.
  void Want(const Wish& wish);
  // What he was to bring there, or to do, is done.
  void Forget(const engine::SceneObject& place);
  // Where he is led; none while a pad calls him, which has an arrow of its own.
  engine::SceneObject* Place() const { return errand_.place.Get(); }
  bool IsBringing() const { return errand_.place && errand_.isBringing; }
  // He runs there, or to the pad. A thumb may slip for a moment.
  bool IsOnHisWay() const;
  // He is about to fetch such goods, or to bring them there, maybe after his cash: helpers leave that to him.
  bool IsSeeingTo(const ResourceProcessor& taker, int itemId) const;
  // How many goods he is about to fetch there, when he takes all that he can carry.
  int CountComingFor(const ResourceProcessor& source) const;
  bool IsThere() const;
  // Customers are served because he stands there.
  bool IsServingThere() const;

  engine::FrameTask Watch();

 private:
  void NoticeTrade();
  bool NoticePad();  // whether another one calls him, or none any more
  void NoticeWhereHeGoes();
  bool HasComeNearer();
  void Look();
  void Begin(const Errand& errand);
  void End();
  bool IsFollowed() const;
  bool IsGettingOn() const;
  bool IsAboutToDoIt() const;
  bool IsOver() const;
  bool HasGoods() const;
  bool IsMoreBeingMade() const;
  bool HasNoRoomForIt() const;

  // What he makes of the errand that he is on. Without a place it is the pad.
  struct Current {
    engine::Ref<engine::SceneObject> place;
    bool isBringing = false;
    bool hadGoods = false;  // for him to fetch
    double began = 0;
    double lastStep = 0;   // towards it, or when something changed hands there
    float nearest = 0;     // that he has come
    double lastGain = 0;   // when he did
    double lastTrade = 0;  // there, or when he wasn't there yet
    bool hasTraded = false;
    bool hasOtherGoods = false;  // than when it began
    double strayed = 0;          // for how long he has gone elsewhere
  };

  MainPlayerController& player_;
  ErrandList list_;
  Current errand_;
  size_t order_ = 0;                          // of it in the list
  double lastDue_ = 0;                        // when nothing came before it
  engine::Ref<engine::SceneObject> avoided_;  // where nothing came of it
  double avoidedUntil_ = 0;

  std::optional<glm::vec3> pad_;  // where one calls him
  int carriedNum_ = 0;
  int money_ = 0;
};

}  // namespace game
