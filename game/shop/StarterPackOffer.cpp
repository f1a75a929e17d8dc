#include "game/shop/StarterPackOffer.h"

#include "game/save/ServerNow.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/StoreStarterPackTable.h"

namespace game {

bool StarterPackOffer::IsRunning() {
  return StoreStarterPackTable::Instance().CurrentStarterPackData() &&
         !PlayerPrefsProperties::StarterPackIsPurchased() &&
         !PlayerPrefsProperties::StarterPackHasExpired() && TimeLeft() > engine::TimeSpan();
}

engine::TimeSpan StarterPackOffer::TimeLeft() {
  const auto& end = PlayerPrefsProperties::StarterPackExpireTime;
  const auto pack = StoreStarterPackTable::Instance().CurrentStarterPackData();
  if (!pack || end() == engine::DateTime::Min()) return {};
  return TimeUntil(end, engine::TimeSpan::FromHours(pack->expirationHours));
}

void StarterPackOffer::Begin() {
  const auto pack = StoreStarterPackTable::Instance().CurrentStarterPackData();
  if (pack)
    PlayerPrefsProperties::StarterPackExpireTime.Set(ServerNow() +
                                                     engine::TimeSpan::FromHours(pack->expirationHours));
}

}  // namespace game
