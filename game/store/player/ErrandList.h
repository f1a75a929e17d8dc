#pragma once

#include <optional>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace game {

class MainPlayerController;
class ResourceProcessor;

// Where the player goes next, with what he carries or for something else. Without a place it is the pad that
// calls him, which has an arrow of its own.
struct Errand {
  engine::SceneObject* place = nullptr;
  bool isBringing = false;
};

// Somebody wants to lead him: there, or with some of these goods there, and to them first.
struct Wish {
  engine::Ref<engine::SceneObject> place;
  std::vector<int> goods;   // each as often as it is missing
  bool isBringing = false;  // what he carries, whatever it is
  bool isAsked = true;      // by himself, so that nothing comes before it
  double end = 0;
};

// What there is to do for the player. The list itself stands at the top of ErrandList.cpp.
class ErrandList {
 public:
  explicit ErrandList(const MainPlayerController& player) : player_(player) {}

  struct Entry {
    size_t order;  // the lower is more urgent
    std::optional<Errand> errand;
  };
  // The first that is due; `avoided`, where nothing came of it, only when there is nothing else.
  Entry FindFirst(const engine::SceneObject* avoided) const;

  static bool IsForWish(size_t order) { return order < 2; }
  // Who needs what he carries, if anybody does.
  engine::SceneObject* FindTaker() const;
  engine::SceneObject* FindTakerWorthAWay() const;
  engine::SceneObject* FindBin() const;
  // With those of his pet, which carries along.
  int CountFreeHands() const;
  bool HasFullHands() const;
  bool HasWholeOrder() const;      // all that the car still lacks to which he is led
  bool IsAnyRoomForGoods() const;  // also where a helper brings such goods

  Wish wish;
  double growthEnd = 0;       // of the time in which customers wait for what makes the store grow
  bool isOthersTurn = false;  // he has just bought something: the next thing waits for them
  double lastErrand = 0;      // that he had
  double lastNews = 0;        // of his money or his goods
  double lastTrade = 0;       // of his goods, or when there was room for them

 private:
  using Due = std::optional<Errand>;
  enum class When { Always, AfterTutorial, AtLoss, Idle };
  struct Line {
    When when;
    Due (ErrandList::*find)() const;
  };
  static const Line kLines[];  // the first two are for wishes

  Due DoWhatHeAskedFor() const { return Follow(true); }
  Due BringWhatIsSoldOut() const;
  Due BringWhatIsAwaited() const;
  Due DoWhatIsRightHere() const;
  Due LetStoreGrow() const;
  Due ServeWhoHasWaited() const;
  Due GoToPad() const;
  Due DoWhatIsNewToHim() const { return Follow(false); }
  Due ServeAnybody() const;
  Due LetCarPay() const;
  Due CollectCash() const;
  Due CollectSmallChange() const;
  Due BringTheRest() const;
  Due FetchWhatSells() const;
  Due ThrowAway() const;
  Due WaitWhereItSells() const;
  Due HelpHelpers() const;

  Due Follow(bool isAsked) const;
  engine::SceneObject* FindMachineForWish() const;
  const ResourceProcessor* FindForWish() const;
  Due FetchFrom(const ResourceProcessor* source) const;
  std::vector<int> Goods() const;
  int CountCarried(int itemId) const;
  bool HasEnoughOf(int itemId) const;  // for the order
  bool IsMostForCar() const;
  bool HasLeftoversOnly() const;
  engine::SceneObject* FindTakerOf(int itemId) const;
  bool MaySellSoon() const;
  engine::SceneObject* FindNextPlace() const;
  glm::vec3 Here() const;
  bool IsNearer(const engine::SceneObject& place, const engine::SceneObject& other) const;
  bool IsRightHere(const engine::SceneObject& place) const;

  const MainPlayerController& player_;
};

}  // namespace game
