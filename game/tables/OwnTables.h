#pragma once

#include <memory>
#include <string_view>

#include "framework/FlightTableData.h"

namespace game {

// What the game came with counts for whatever a later table lacks, and the log says so.

// None where the table itself is what the game came with, or where it came with none.
std::shared_ptr<const framework::FlightTableData> FindOwnTable(const framework::FlightTableData& table);

// The game's own row about the same thing; none where that is the row itself.
const framework::FlightRowData* FindOwnRow(const framework::FlightRowData& row);

// The row itself, or the game's own where only that one has the column.
const framework::FlightRowData& FindRowWith(std::string_view column, const framework::FlightRowData& row);

// The table itself, or the game's own where only that one has the column. Who leaves out a row wants the
// default.
const framework::FlightTableData& FindTableWith(std::string_view key, std::string_view column,
                                                const framework::FlightTableData& table);

}  // namespace game
