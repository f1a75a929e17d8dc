#pragma once

#include "engine/picture/Visual.h"
#include "engine/scene/FrameTask.h"
#include "game/store/player/ErrandList.h"

namespace game {

class MainPlayerController;

// Leads the player from one errand to the next. Each lasts until it is done, comes to nothing, or he goes
// elsewhere; and nothing turns him round while he gets on with it.
class Errands {
 public:
  explicit Errands(MainPlayerController& player) : player_(player), list_(player) {}

  ErrandList& List() { return list_; }
  // What the player has asked for begins at once.
  void Want(const Wish& wish);
  // Where he is led; none while a pad calls him, which has an arrow of its own.
  engine::SceneObject* Place() const { return place_.Get(); }
  bool IsBringing() const { return place_ && isBringing_; }
  // He is on his way there, or to the pad.
  bool IsFollowed() const;
  // Customers are served because he stands there.
  bool IsServingThere() const;

  engine::FrameTask Watch();

 private:
  void NoticeTrade();
  void NoticePad();
  void NoticeWhereHeGoes();
  void Look();
  void Begin(const Errand& errand);
  void End();
  bool IsOver() const;
  bool IsThere() const;
  bool HasGoods() const;
  bool HasNoRoomForIt() const;

  MainPlayerController& player_;
  ErrandList list_;
  engine::Ref<engine::SceneObject> place_;
  bool isBringing_ = false;
  bool hasGoods_ = false;  // when it began, for him to fetch
  size_t order_ = 0;  // in the list
  double began_ = 0;
  double lastDue_ = 0;    // when nothing came before it
  double lastStep_ = 0;   // towards it, or when something changed hands there
  double lastTrade_ = 0;  // there, or when he wasn't there yet
  bool hasTraded_ = false;
  double strayed_ = 0;                        // for how long he has gone elsewhere
  engine::Ref<engine::SceneObject> avoided_;  // where nothing came of it
  double avoidedUntil_ = 0;

  engine::Ref<engine::Visual> pad_;  // which calls him
  int carriedNum_ = 0;
  bool hasOtherGoods_ = false;  // than when it began
  int money_ = 0;
};

}  // namespace game
