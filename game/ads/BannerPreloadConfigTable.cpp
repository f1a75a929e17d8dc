#include "game/ads/BannerPreloadConfigTable.h"

namespace game {

engine::OrderedMap<std::string, int> BannerPreloadConfigTable::GetBannerNetworkRefreshRateMap() const {
  engine::OrderedMap<std::string, int> rates;
  for (const auto& [id, row] : DataMap()) rates[id] = row->RefreshRate;
  return rates;
}

}  // namespace game
