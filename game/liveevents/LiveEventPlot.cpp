#include "game/liveevents/LiveEventPlot.h"

#include "framework/SaveDataHelper.h"

namespace game {

using framework::SaveDataHelper;

LiveEventPlot::LiveEventPlot(const std::string& eventSaveKey)
    : saveKey_(eventSaveKey + "_PlotStoredMoney"),
      cache_(SaveDataHelper::Instance().Get(saveKey_, Payments())) {}

int LiveEventPlot::GetStoredCurrency(const std::string& nodeKey) const {
  const int* stored = cache_.Find(nodeKey);
  return stored ? *stored : 0;
}

void LiveEventPlot::StoreCurrency(const std::string& nodeKey, int value) {
  cache_[nodeKey] += value;
  Save();
}

void LiveEventPlot::Reset() {
  cache_ = {};
  Save();
}

void LiveEventPlot::Save() const {
  SaveDataHelper::Instance().Set(saveKey_, cache_);
}

}  // namespace game
