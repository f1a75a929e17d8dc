#include "game/services/RateMeHelper.h"

#include "engine/base/Preferences.h"
#include "framework/ApplicationInfo.h"
#include "framework/FlightHelper.h"
#include "framework/SaveKeys.h"
#include "game/save/PlayerPrefsProperties.h"

namespace game {
namespace {

using engine::Preferences;
using framework::SaveKeys;

int GetSetting(std::string_view key, int otherwise) {
  const auto& environment = framework::GlobalContext::Environment();
  const std::string& table = environment.rateMeFlightTable;
  const std::string& column = environment.rateMeFlightColumn;
  return framework::FlightHelper::GetValue(table.empty() ? "GameConfig" : table, key,
                                           column.empty() ? "value" : column, otherwise);
}

}  // namespace

// Whoever has updated knows the game, and is asked earlier.
void RateMeHelper::CheckVersionUpgrade() {
  const std::string version = framework::ApplicationInfo::Version();
  const bool isFirstRun = !Preferences::Has(SaveKeys::LAST_RATE_ME_VERSION);
  if (!isFirstRun && Preferences::GetText(SaveKeys::LAST_RATE_ME_VERSION) == version) return;
  Preferences::SetText(SaveKeys::LAST_RATE_ME_VERSION, version);
  if (isFirstRun) return;
  Preferences::SetInt(SaveKeys::RATE_ME_IS_UPDATE_USER, 1);
  Preferences::SetInt(SaveKeys::RATE_ME_HAS_RATED, 0);
  Preferences::SetInt(SaveKeys::RATE_ME_COUNTER, 0);
}

bool RateMeHelper::ShouldShowRateMe() const {
  if (Preferences::GetInt(SaveKeys::RATE_ME_HAS_RATED) != 0) return false;
  const bool hasUpdated = Preferences::GetInt(SaveKeys::RATE_ME_IS_UPDATE_USER) != 0;
  const int initial = hasUpdated ? GetSetting("rateMeUpdateInitial", 5) : GetSetting("rateMeInitial", 10);
  const int interval = hasUpdated ? GetSetting("rateMeUpdateInterval", 30) : GetSetting("rateMeInterval", 30);
  const int since = Preferences::GetInt(SaveKeys::RATE_ME_COUNTER) - initial;
  return since == 0 || (since > 0 && interval != 0 && since % interval == 0);
}

void RateMeHelper::AddRateMeCounter() {
  Preferences::SetInt(SaveKeys::RATE_ME_COUNTER, Preferences::GetInt(SaveKeys::RATE_ME_COUNTER) + 1);
}

void RateMeHelper::Rate() {
  Preferences::SetInt(SaveKeys::RATE_ME_HAS_RATED, 1);
}

void RateMeHelper::UpdateRateMeCondition() {
  Preferences::SetInt(SaveKeys::RATE_ME_HAS_RATED, PlayerPrefsProperties::IsRated() ? 1 : 0);
  Preferences::SetInt(SaveKeys::RATE_ME_COUNTER, PlayerPrefsProperties::RateMeCounter());
}

}  // namespace game
