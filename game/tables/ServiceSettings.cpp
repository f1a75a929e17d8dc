#include "game/tables/ServiceSettings.h"

#include "game/tables/FlightTable.h"

namespace game {

ServiceSettings::ServiceSettings(const std::string& ownTable, const std::string& ownColumn)
    : table(ownTable.empty() ? FlightTable::GAME_CONFIG : ownTable),
      column(ownColumn.empty() ? framework::FlightColumns::VALUE : ownColumn) {}

}  // namespace game
