#pragma once

#include <string_view>

#include "framework/FlightHelper.h"
#include "game/tables/Columns.h"

namespace game {

// Reads a number without which a store stands still, such as what its goods bring. Where the game came with
// one, a later table may change it, but can't take it away: what was there before counts for any slip.
//
//   {"price", &ReadVital<ItemDataTable, &ItemData::Price>}
template <class Table, auto Member, class Record>
void ReadVital(const framework::FlightRowData& row, std::string_view column, Record& record) {
  const auto own = framework::FlightHelper::GetBuiltInTable(Table::NAME);
  const auto* ownRow = own ? own->TryGetRowData(row.Key()) : nullptr;
  if (ownRow) record.*Member = ownRow->GetValue(column, record.*Member);
  const double least = ownRow && record.*Member > 0 ? 1 : kPrices.least;
  Column<Record>(column, Member, Between(least, kPrices.most)).Read(row, record);
}

}  // namespace game
