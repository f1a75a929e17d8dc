#include "game/store/player/GoodsAdvice.h"

#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/StoreNeeds.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProduceCapacityUi.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/TrashBin.h"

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
  player_.StartTask(task_, WaitAt(at_, HasFullHands()));
}

void GoodsAdvice::Leave(const ResourceProcessor& station, int itemId) {
  if (at_.Get() != &station || field_ != itemId) return;
  at_ = {};
  engine::Component::StopTask(task_);
}

engine::FrameTask GoodsAdvice::WaitAt(engine::Ref<ResourceProcessor> station, bool hadFullHands) {
  do {
    co_await engine::Seconds(kPatience);
  } while (player_.IsMoving());
  if (!station || !TellWhatIsWrong(*station, hadFullHands)) co_return;
  engine::SceneObject* place = FindTaker();
  // What nobody has room for just now is wanted again in a moment; and what nobody takes yet may be for the
  // machine that he can buy next.
  const bool isForNobody = HasFullHands() && !player_.TargetGuideArrowRenderer() &&
                           !HasGoodsTaker(player_.InHandItems()->GetLastItemType());
  if (!place && isForNobody) place = FindBin();
  if (place && !player_.PlaceForGoods()) player_.ShowWhereGoodsBelong(*place);
}

bool GoodsAdvice::TellWhatIsWrong(ResourceProcessor& station, bool hadFullHands) const {
  if (const auto* shelf = dynamic_cast<const Shelf*>(&station)) {
    const bool hasNothingForIt =
        player_.GetInHandItemNum() > 0 && player_.GetInHandItemNumByType(shelf->ProduceItemId) == 0;
    if (hasNothingForIt && shelf->shelfUi) shelf->shelfUi->Refuse();
    return hasNothingForIt;
  }
  if (!hadFullHands || !HasFullHands()) return false;
  player_.InHandItems()->RemindAgain();
  return true;
}

bool GoodsAdvice::HasFullHands() const {
  return player_.resourceProcesserHandler && player_.resourceProcesserHandler->GetFreeSlotNum() == 0;
}

bool GoodsAdvice::IsCalledAway() const {
  return player_.TargetGuideArrowRenderer() || IsMoneyWaiting() || HasAnybodyWaitedLong();
}

bool GoodsAdvice::HasLeftoversOnly() const {
  const int free = player_.resourceProcesserHandler ? player_.resourceProcesserHandler->GetFreeSlotNum() : 0;
  return player_.GetInHandItemNum() <= free;
}

// Whoever waits outside doesn't wait for long, so he comes before the store's own stations, but nobody goes
// there with a part only. Who has brought a machine what it needs, but stands where its goods are fetched,
// only has to step to its other field.
engine::SceneObject* GoodsAdvice::FindTakerOf(int itemId) const {
  const int num = player_.GetInHandItemNumByType(itemId);
  const bool isAllHeCanCarry = HasFullHands() && num == player_.GetInHandItemNum();
  if (engine::SceneObject* taker = isAllHeCanCarry ? FindTakerOutside(itemId) : FindTakerOutside(itemId, num))
    return taker;
  const bool isBroughtHere = at_ && at_->GetAvailableConsumeItemNum(itemId) > 0 && !AreGoodsSoldOut(itemId);
  const ResourceProcessor* station = isBroughtHere ? at_.Get() : FindGoodsTaker(itemId);
  return station ? &station->PlaceFor(itemId) : FindTakerOutside(itemId);
}

engine::SceneObject* GoodsAdvice::FindTaker() const {
  engine::SceneObject* taker = FindTakerOf(player_.InHandItems()->GetLastItemType());
  return taker ? taker : FindTakerOf(player_.InHandItems()->GetFirstItemType());
}

engine::SceneObject* GoodsAdvice::FindSoldOutTaker() const {
  const InHandItemsController& hands = *player_.InHandItems();
  for (const int itemId : {hands.GetLastItemType(), hands.GetFirstItemType()}) {
    engine::SceneObject* taker = AreGoodsSoldOut(itemId) ? FindTakerOf(itemId) : nullptr;
    if (taker && !IsMachine(*taker)) return taker;
  }
  return nullptr;
}

engine::SceneObject* GoodsAdvice::FindAwaitingTaker() const {
  if (engine::SceneObject* taker = FindSoldOutTaker()) return taker;
  const InHandItemsController& hands = *player_.InHandItems();
  const bool canWait = IsCalledAway() && HasLeftoversOnly();
  engine::SceneObject* machine = nullptr;
  for (const int itemId : {hands.GetLastItemType(), hands.GetFirstItemType()}) {
    const bool isWanted = canWait ? AreGoodsSoldOut(itemId) : AreGoodsAwaited(itemId) || IsShelfEmpty(itemId);
    engine::SceneObject* taker = isWanted || !HasLeftoversOnly() ? FindTakerOf(itemId) : nullptr;
    constexpr float kBeside = 10;
    if (!isWanted && taker && glm::distance(taker->Position(), player_.Owner().Position()) > kBeside)
      continue;
    if (taker && !IsMachine(*taker)) return taker;
    if (!machine) machine = taker;
  }
  return machine;
}

engine::SceneObject* GoodsAdvice::FindBin() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  const TrashBin* bin = stations ? stations->GetClosestTrashBin(player_.Owner().Position()) : nullptr;
  return bin ? &bin->Owner() : nullptr;
}

}  // namespace game
