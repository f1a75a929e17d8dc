#include "game/store/stations/StationVisits.h"

#include <algorithm>
#include <limits>

#include "engine/walk/Area.h"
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

// Fields lie close together, and a shoulder is in the next one: from there he only gets what is missing in
// the one that is nearer. Or else whoever fills an oven would be left with flour from the barrel beside it.
// And what nobody takes yet would fill his arms for good, as long as there is no bin.
int StationVisits::CountWanted(const Visit& visit) {
  constexpr int kAll = std::numeric_limits<int>::max();
  const int itemId = visit.itemId;
  if (IsOnlyPassing(visit)) return 0;
  if (player_.isAIEnable || !visit.station->HandsOut(itemId)) return kAll;
  if (!HasGoodsTaker(itemId) && !ProcessorsManager::Instance()->GetClosestTrashBin({})) return 0;
  const engine::SceneObject* goal = player_.PlaceForGoods() ? nullptr : player_.PlaceShownByArrow();
  if (goal && FindStationAt(*goal) == visit.station.Get()) return kAll;  // for which he has come
  const float distance = DistanceTo(visit);
  for (const Visit& other : handlingProcessorTypeList) {
    if (!other.station || other.station.Get() == visit.station.Get() || DistanceTo(other) >= distance)
      continue;
    const int missing = other.itemId == itemId ? other.station->GetAvailableConsumeItemNum(itemId) : 0;
    return missing - player_.resourceProcesserHandler->GetItemNumById(itemId);
  }
  return kAll;
}

// None when he stands in it.
float StationVisits::DistanceTo(const Visit& visit) const {
  const auto* field = visit.station->PlaceFor(visit.itemId).Find<engine::Area>();
  const glm::vec2 here = engine::OnGround(player_.Owner().Position());
  return field ? std::max(0.0f, field->GetFootprint().Measure(here).distance) : 0;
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
        const int wanted = player_.WantsToTradeWith(*visit.station) ? CountWanted(visit) : 0;
        if (wanted > 0) {
          player_.resourceProcesserHandler->HandleResourceProcessorItem(*visit.station, wanted, visit.itemId);
        }
      }
    }
    co_await engine::NextFrame();
  }
}

}  // namespace game
