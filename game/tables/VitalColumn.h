#pragma once

#include <string_view>

#include "game/tables/Columns.h"

namespace game {

// Reads a number without which a store stands still, such as what its goods bring. Where the game came with
// one, a later table may change it, but can't take it away: what was there before counts for any slip, and
// for less than `least`.
//
//   {"price", &ReadVital<&ItemData::Price>}
template <auto Member, int least = 1, class Record>
void ReadVital(const framework::FlightRowData& row, std::string_view column, Record& record) {
  const framework::FlightRowData* own = FindOwnRow(row);
  if (own) record.*Member = own->GetValue(column, record.*Member);
  const Limits limits = own && record.*Member > 0 ? AtLeast(least) : kPrices;
  Column<Record>(column, Member, limits).Read(row, record);
}

}  // namespace game
