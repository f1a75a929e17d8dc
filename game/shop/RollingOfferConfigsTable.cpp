#include "game/shop/RollingOfferConfigsTable.h"

namespace game {

ColumnList<RollingOfferConfig> RollingOfferConfig::Columns() {
  return {{"img_type", &RollingOfferConfig::types_, Named()},
          {"value", &RollingOfferConfig::values_, AtLeast(1)},
          {"is_free", &RollingOfferConfig::isFree}};
}

void RollingOfferConfig::OnRead(const std::string& rowKey, int) {
  key = rowKey;
  if (values_.size() < types_.size()) throw engine::FormatError("a reward has no value");
  for (size_t i = 0; i < types_.size(); ++i) rewardInfos.push_back({types_[i], values_[i]});
}

}  // namespace game
