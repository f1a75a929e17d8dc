#include "game/comeback/ComebackGifts.h"

#include "game/comeback/ComebackProperties.h"
#include "game/comeback/ComebackRewardConfigTable.h"
#include "game/growth/CashReward.h"
#include "game/save/SaveTogether.h"
#include "game/tables/Constant.h"
#include "game/terms/Amount.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

constexpr WardrobeItem kHat{CustomizeType::Hat, Constant::COME_BACK_REWARD_HAT};

}  // namespace

int ComebackGifts::Today() {
  return Saved::CurrentLoginDay() % kDays;
}

bool ComebackGifts::HasHat(int day) {
  return day == kDays - 1 && !kHat.IsOwned();
}

WardrobeItem ComebackGifts::Hat() {
  return kHat;
}

Income ComebackGifts::Of(int day, bool isDouble) {
  const std::string row = std::to_string(day);
  const double factor = isDouble ? 2 : 1;
  const int amount = ComebackRewardConfigTable::GetRewardAmount(row);
  Income gift{.Source = "comeback_reward", .ItemId = "comeback_reward"};
  if (!HasHat(day)) gift.Gems = ToAmount(ComebackRewardConfigTable::GetExtraRewardAmount(row) * factor);
  switch (ComebackRewardConfigTable::GetRewardType(row)) {
    case CurrencyType::Money: gift.Money = ToAmount(CashReward::WorthSoFar(amount) * factor); break;
    case CurrencyType::RvTicket: gift.Tickets = ToAmount(amount * factor); break;
    case CurrencyType::Gem: gift.Gems = ToAmount(gift.Gems + amount * factor); break;
    default: break;
  }
  return gift;
}

void ComebackGifts::Take(bool isDouble) {
  const int day = Today();
  const Income gift = Of(day, isDouble);
  SaveTogether([&] {
    if (HasHat(day)) kHat.Give();
    gift.Give();
    Saved::ReceivedComebackReward.Set(true);
    Saved::CurrentLoginDay.Set((day + 1) % kDays);
  });
}

}  // namespace game
