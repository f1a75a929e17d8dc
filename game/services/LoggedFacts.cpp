#include "core/device/DeviceSpy.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/FlightHelper.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/services/ApplicationUserDetect.h"
#include "game/services/Localytics.h"
#include "game/services/LoggingTcrHelper.h"
#include "game/services/NotificationApi.h"
#include "game/services/RateMeProperties.h"
#include "game/services/SessionProperties.h"

// What this room and those below it tell the events of the game.

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

SaveDataManager& Player() {
  return SaveDataManager::Instance();
}

// The number 7 is never given.
int NumberWithGap(MapName map) {
  const int number = static_cast<int>(map);
  return number <= 5 ? number + 1 : number + 2;
}

// ---- the program and its device
const LoggedFact now{"now", [] { return static_cast<float>(engine::Clock::RealSeconds()); }};
const LoggedFact flight{"flight", [] { return framework::GlobalContext::Flight().FlightNumberForLogging(); }};
const LoggedFact fps{"fps", [] { return Localytics::Instance() ? Localytics::Instance()->AverageFPS() : 0; }};
const LoggedFact ram{"ram", [] { return core::DeviceSpy::CurrentRAM(); }};
const LoggedFact totalRam{"total_ram", [] { return engine::Device::Current().memorySize; }};
const LoggedFact isTablet{"is_tablet", [] { return Localytics::IsTablet(); }};
const LoggedFact isSandbox{"is_sandbox", [] { return Localytics::IsSandbox(); }};
const LoggedFact hasPush{"has_push", [] { return NotificationApi::Instance().HasPushNotification(); }};
const LoggedFact brand{"brand", [] { return framework::DeviceInfoUtility::Instance().GetDeviceName(); }};

// ---- the player's time
const LoggedFact dayOfPlaying{"day_of_playing", [] { return LoggingTcrHelper::Instance().DayOfPlaying(); }};
const LoggedFact sessions{"session_count", [] { return Saved::SessionCount(); }};
const LoggedFact sessionsToday{"session_count_today", [] { return Saved::SessionCountToday(); }};
const LoggedFact playedTime{"cumulative_time_played",
                            [] { return ApplicationUserDetect::TotalPlayedTime(); }};
// Seconds since he last bought a node or a store.
const LoggedFact unlockTime{"unlock_time", [] {
                              const auto passed = engine::Clock::UtcNow() - Saved::LatestUnlockTime();
                              return static_cast<int>(passed.TotalSeconds());
                            }};

// ---- what he has
const LoggedFact level{"user_level", [] { return Saved::UserLevel(); }};
const LoggedFact purchases{"iap_count", [] { return Saved::HardCurrencyPurchaseCount(); }};
const LoggedFact coins{"coin_bal", [] { return Saved::Money(); }};
const LoggedFact gems{"gem_bal", [] { return Saved::Gem(); }};
const LoggedFact tickets{"ticket_bal", [] { return Saved::RvTicket(); }};
const LoggedFact tokens{"nano_token_bal", [] { return Saved::NanoToken(); }};
const LoggedFact sameTokens{"nanotoken_bal", [] { return Saved::NanoToken(); }};
const LoggedFact clothes{"total_customization", [] { return Player().GetTotalCustomizationNum(); }};
const LoggedFact passType{"pass_type", [] { return Saved::HasBattlePassPremium() ? "premium" : "free"; }};
const LoggedFact ratings{"rate_attempts", [] { return Saved::RateMeAttempt(); }};
const LoggedFact coinStack{"coin_stack", [] { return Saved::TotalMoneyGained(); }};
const LoggedFact coinsSpent{"minute_coins_spent", [] { return Player().LastMinuteMoneySpent(); }};
const LoggedFact coinsEarned{"minute_coins_earned", [] { return Player().LastMinuteMoneyGained(); }};
const LoggedFact gemsSpent{"minute_gems_spent", [] { return Player().LastMinuteGemSpent(); }};
const LoggedFact gemsEarned{"minute_gems_earned", [] { return Player().LastMinuteGemGained(); }};

// ---- where he is
const LoggedFact map{"map", [] { return Saved::CurrentMap(); }};
const LoggedFact lastMap{"last_map", [] { return Player().PreviousMap; }};
const LoggedFact storeNumber{"store_number", [] { return NumberWithGap(Saved::CurrentMap()); }};
const LoggedFact storeLabel{
    "store_label", [] { return engine::Format("Store_{0:D}", static_cast<int>(Saved::CurrentMap()) + 1); }};
const LoggedFact starLevel{"star_level",
                           [] { return RemodelSystemManager::Instance().GetCurrentStoreLevel(); }};

}  // namespace
}  // namespace game
