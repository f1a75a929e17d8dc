#include "game/gacha/VideoBoxConfig.h"

#include "game/gacha/GachaProperties.h"
#include "game/save/ServerNow.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

int VideoBoxConfig::RemainCount() const {
  return RvSkipLimitPerDay() - PlayerPrefsProperties::TodayVideoBoxRvSkipCount();
}

engine::TimeSpan VideoBoxConfig::RemainTime() const {
  const auto& end = PlayerPrefsProperties::NextVideoBoxUnlockTimer;
  if (end() == engine::DateTime::Max()) end.Set(ServerNow());
  return TimeUntil(end, engine::TimeSpan::FromHours(CoolDownTime()));
}

bool VideoBoxConfig::isReady() const {
  return EnableFeatureTable::EnableRotatingStoreSystem()
             ? RemainTime() <= engine::TimeSpan()
             : PlayerPrefsProperties::TodayVideoBoxRvSkipCount() == 0;
}

float VideoBoxConfig::CoolDownProgress() const {
  if (CoolDownTime() <= 0) return 1;
  return 1 - static_cast<float>(RemainTime().TotalHours()) / static_cast<float>(CoolDownTime());
}

}  // namespace game
