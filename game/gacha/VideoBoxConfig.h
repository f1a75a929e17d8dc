#pragma once

#include "engine/base/TimeSpan.h"
#include "game/gacha/GachaBoxConfig.h"

namespace game {

template <class Table>
struct VideoBoxValues {
  static inline const Setting<Table, int> RvSkipLimitPerDay{"RvSkipLimit", 5, kCounts};  // boxes for a video
  // Hours between two free ones.
  static inline const Setting<Table, int> CoolDownTime{"CoolDownTime", 4, kCounts};

 protected:
  static inline const Setting<Table, int> FreeRewardPkKey{"FreeRewardPkKey", 0, AtLeast(-1)};  // -1: none
};

// The box that opens for nothing once in a while, and for a video in between.
class VideoBoxConfig : public GachaBoxConfig<VideoBoxConfig>, public VideoBoxValues<VideoBoxConfig> {
 public:
  static constexpr std::string_view NAME = FlightTable::VIDEO_BOX_CONFIG;
  static constexpr std::string_view ITEMS = FlightTable::VIDEO_BOX_ITEM_LIST;
  static constexpr DropRate DROP_RATES[] = {{GachaItemCategory::Cash, 85},
                                            {GachaItemCategory::Gems, 11},
                                            {GachaItemCategory::CommonHead, 3.5f},
                                            {GachaItemCategory::RareHead, 0.5f},
                                            {GachaItemCategory::NanoToken, 0}};

  // Today.
  int RemainCount() const;
  bool HaveRvDrawLeft() const { return RemainCount() > 0; }

  // Until the next free box; below 0 when it waits already. The first one waits at once.
  engine::TimeSpan RemainTime() const;
  bool isReady() const;
  // From 0, right after a free box, to 1.
  float CoolDownProgress() const;

  // What the first box holds; none when the table names no row for it.
  const GachaItemList::Row& TutorialRewardData() const { return Items().FreeReward(); }

 protected:
  std::optional<int> FreeRewardIndex() const override { return FreeRewardPkKey(); }
};

}  // namespace game
