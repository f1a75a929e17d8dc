#include "game/store/player/GoodsAdvice.h"

#include "game/store/goods/InHandItemsController.h"
#include "game/store/player/ErrandList.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProduceCapacityUi.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

constexpr float kPatience = 0.4f;  // whoever only runs past wants no advice

}  // namespace

void GoodsAdvice::Enter(ResourceProcessor& station, int itemId) {
  const bool hasComeHere = player_.IsMoving();  // not when he has just bought it, and stands where it rises
  const bool fillsShelf =
      dynamic_cast<const Shelf*>(&station) && player_.GetInHandItemNumByType(station.ProduceItemId) > 0;
  if (player_.isAIEnable || !hasComeHere || fillsShelf) return;
  at_ = &station;
  field_ = itemId;
  engine::Component::StopTask(task_);  // he may not have left the last one yet
  player_.StartTask(task_, WaitAt(at_, errands_.HasFullHands()));
}

void GoodsAdvice::Leave(const ResourceProcessor& station, int itemId) {
  if (at_.Get() != &station || field_ != itemId) return;
  at_ = {};
  engine::Component::StopTask(task_);
}

engine::FrameTask GoodsAdvice::WaitAt(engine::Ref<ResourceProcessor> station, bool hadFullHands) {
  constexpr double kLongestSearch = 20;
  do {
    co_await engine::Seconds(kPatience);
  } while (player_.IsMoving());
  if (!station || !TellWhatIsWrong(*station, hadFullHands)) co_return;
  engine::SceneObject* place = player_.PlaceForGoods() ? nullptr : FindWhereGoodsBelong(*station);
  if (!place) co_return;
  const double end = engine::Time::Now() + kLongestSearch;
  player_.Want({.place = place, .isBringing = true, .isAsked = false, .end = end});  // he may only pause here
}

bool GoodsAdvice::TellWhatIsWrong(ResourceProcessor& station, bool hadFullHands) const {
  if (const auto* shelf = dynamic_cast<const Shelf*>(&station)) {
    const bool hasNothingForIt =
        player_.GetInHandItemNum() > 0 && player_.GetInHandItemNumByType(shelf->ProduceItemId) == 0;
    if (hasNothingForIt && shelf->shelfUi) shelf->shelfUi->Refuse();
    return hasNothingForIt;
  }
  if (!hadFullHands || !errands_.HasFullHands()) return false;
  player_.InHandItems()->RemindAgain();
  return true;
}

// Who has brought a machine what it needs, but stands where its goods are fetched, only has to step to its
// other field. What nobody takes yet may be for the machine that he can buy next.
engine::SceneObject* GoodsAdvice::FindWhereGoodsBelong(const ResourceProcessor& station) const {
  const int itemId = player_.InHandItems()->GetLastItemType();
  if (station.GetAvailableConsumeItemNum(itemId) > 0 && !AreGoodsSoldOut(itemId)) {
    return &station.PlaceFor(itemId);
  }
  if (engine::SceneObject* taker = errands_.FindTaker()) return taker;
  const bool isForNobody =
      errands_.HasFullHands() && !player_.TargetGuideArrowRenderer() && !HasGoodsTaker(itemId);
  return isForNobody ? errands_.FindBin() : nullptr;
}

}  // namespace game
