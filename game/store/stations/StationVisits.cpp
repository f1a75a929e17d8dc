#include "game/store/stations/StationVisits.h"

#include <algorithm>

#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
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
        if (player_.WantsToTradeWith(*visit.station)) {
          player_.resourceProcesserHandler->HandleResourceProcessorItem(*visit.station, 0, visit.itemId);
        }
      }
    }
    co_await engine::NextFrame();
  }
}

}  // namespace game
