/*
 * Names the daily quest rewards; Invalid is 999, as zero already means Money.
 */
#pragma once

namespace game {

enum class DailyQuestRewardType {
  Money = 0,
  RvTicket = 1,
  Gem = 2,
  Invalid = 999,
};

}  // namespace game
