#include "game/store/stations/StationVisits.h"

#include <algorithm>

#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {

void StationVisits::Enter(ResourceProcessor& station, int itemId) {
  const auto isThis = [&](const Visit& visit) {
    return visit.station.Get() == &station && visit.itemId == itemId;
  };
  if (std::ranges::none_of(handlingProcessorTypeList, isThis)) {
    handlingProcessorTypeList.push_back({&station, itemId});
  }
  if (!handleProcessorFrameTask) player_.StartTask(handleProcessorFrameTask, TradeInTurns());
}

void StationVisits::Leave(ResourceProcessor& station, int itemId) {
  std::erase_if(handlingProcessorTypeList, [&](const Visit& visit) {
    return !visit.station || (visit.station.Get() == &station && visit.itemId == itemId);
  });
  if (handlingProcessorTypeList.empty()) Stop();
}

// What nobody takes yet would fill his arms for good, as long as there is no bin.
bool StationVisits::IsServedAt(const Visit& visit) {
  if (!player_.WantsToTradeWith(*visit.station) || IsOnlyPassing(visit)) return false;
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  const bool hasBin = stations && stations->GetClosestTrashBin(player_.Owner().Position());
  return player_.isAIEnable || hasBin || !visit.station->HandsOut(visit.itemId) ||
         HasGoodsTaker(visit.itemId);
}

// Whoever goes where his arrow leads would come there with arms full of what grows on the way, or without
// the goods that he was to bring. As soon as he stops, he is served.
bool StationVisits::IsOnlyPassing(const Visit& visit) {
  constexpr double kStop = 0.2;  // a thumb may leave the stick for less
  const engine::SceneObject* goal = player_.PlaceShownByArrow();
  if (player_.isAIEnable || (goal && IsOfUseAt(*goal, visit))) return false;
  const bool isForLater = goal || visit.station->HandsOut(visit.itemId);  // on the way to a pad he gives
  if (isForLater && player_.IsFollowingArrow()) lastPassing_ = engine::Time::Now();
  return engine::Time::Now() < lastPassing_ + kStop;
}

// Whether he comes there the better for it.
bool StationVisits::IsOfUseAt(const engine::SceneObject& goal, const Visit& visit) const {
  const ResourceProcessor* station = FindStationAt(goal);
  if (station == visit.station.Get()) return true;
  const bool isForGoods = player_.PlaceForGoods();
  const bool isWantedThere = isForGoods && (!station || HasRoomAt(goal, visit.itemId));
  if (!visit.station->HandsOut(visit.itemId)) return !isWantedThere;
  return isWantedThere || (!isForGoods && station && station->ProduceItemId == visit.itemId);
}

void StationVisits::Stop() {
  handlingProcessorTypeList.clear();
  engine::Component::StopTask(handleProcessorFrameTask);
}

engine::FrameTask StationVisits::TradeInTurns() {
  while (!handlingProcessorTypeList.empty()) {
    if (!player_.isWorking && !player_.IsHandlingPopup()) {
      const Visit visit = handlingProcessorTypeList.front();
      handlingProcessorTypeList.pop_front();
      if (visit.station) {
        handlingProcessorTypeList.push_back(visit);
        if (IsServedAt(visit)) {
          player_.resourceProcesserHandler->HandleResourceProcessorItem(*visit.station, 0, visit.itemId);
        }
      }
    }
    co_await engine::NextFrame();
  }
}

}  // namespace game
