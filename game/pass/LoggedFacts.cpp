#include <algorithm>

#include "game/pass/BattlePassRewardTrackConfigTable.h"
#include "game/pass/PassProperties.h"
#include "game/services/LoggedEvent.h"

namespace game {
namespace {

// Medals beyond the last reward don't count.
const LoggedFact medals{"pass_medals", [] {
                          return std::min(PlayerPrefsProperties::BattlePassTrackMedals(),
                                          BattlePassRewardTrackConfigTable::Instance().MaxMedalNum());
                        }};

}  // namespace
}  // namespace game
