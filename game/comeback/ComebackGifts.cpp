#include "game/comeback/ComebackGifts.h"

#include "game/comeback/ComebackRewardConfigTable.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"

namespace game {
namespace {

using Saved = PlayerPrefsProperties;

constexpr int kHat = 8;

bool OwnsHat() {
  const bool* isOwned = SaveDataManager::Instance().UnlockedHeadIds.Find(kHat);
  return isOwned && *isOwned;
}

}  // namespace

int ComebackGifts::Today() {
  return Saved::CurrentLoginDay() % kDays;
}

bool ComebackGifts::HasHat(int day) {
  return day == kDays - 1 && !OwnsHat();
}

Income ComebackGifts::Of(int day, bool isDouble) {
  const std::string row = std::to_string(day);
  const int factor = isDouble ? 2 : 1;
  const int amount = ComebackRewardConfigTable::GetRewardAmount(row) * factor;
  Income gift{.Source = "comeback_reward", .ItemId = "comeback_reward"};
  if (!HasHat(day)) gift.Gems = ComebackRewardConfigTable::GetExtraRewardAmount(row) * factor;
  switch (ComebackRewardConfigTable::GetRewardType(row)) {
    case CurrencyType::Money: gift.Money = amount; break;
    case CurrencyType::RvTicket: gift.Tickets = amount; break;
    case CurrencyType::Gem: gift.Gems += amount; break;
    default: break;
  }
  return gift;
}

void ComebackGifts::Take(bool isDouble) {
  const int day = Today();
  const Income gift = Of(day, isDouble);
  SaveDataManager::Instance().SaveTogether([&] {
    if (HasHat(day)) SaveDataManager::Instance().UnlockNewHat(kHat, true);
    gift.Give();
    Saved::ReceivedComebackReward.Set(true);
    Saved::CurrentLoginDay.Set((day + 1) % kDays);
  });
}

}  // namespace game
