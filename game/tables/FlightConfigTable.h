#pragma once

#include <memory>
#include <string_view>

#include "framework/FlightTableData.h"
#include "game/tables/Limits.h"
#include "game/tables/OwnTables.h"

namespace game {

// Reads one table of the remote configuration. Reads never fail: without a table, a row or a cell, and for
// what can't be converted, they give the default. For a whole column that is missing what the game came with
// counts.
class FlightConfigTable {
 public:
  enum class GeoFilterState { Disable = 0, EnableForGEOFiltered = 1, Enable = 2 };

  // Takes the table from the configuration in force. The game can't go on without one that is missing: the
  // first time, the player is told so, and the configuration is asked for anew.
  void Parse(std::string_view tableKey);
  // One that the game can do without.
  static FlightConfigTable Find(std::string_view tableKey);
  // None while the table is missing.
  const std::shared_ptr<const framework::FlightTableData>& TableData() const { return tableData_; }

  bool HasValue(std::string_view key, std::string_view column) const { return FindRow(key, column); }
  template <class T>
  T GetValue(std::string_view key, const T& defaultValue, const Limits& limits = {}) const {
    return GetValue(key, framework::FlightColumns::VALUE, defaultValue, limits);
  }
  template <class T>
  T GetValue(std::string_view key, std::string_view column, const T& defaultValue,
             const Limits& limits = {}) const {
    if (!tableData_) return defaultValue;
    const framework::FlightTableData& table = FindTableWith(key, column, *tableData_);
    const T value = table.GetValue(key, column, defaultValue);
    const framework::FlightRowData* row = table.TryGetRowData(key);
    if (!row || limits.Allow(value)) return value;
    row->LogError(column, limits.Refusal(value));
    return limits.Instead(value, defaultValue);
  }

  // Says what is wrong with a value.
  void LogError(std::string_view key, std::string_view failure) const {
    const auto* row = FindRow(key, framework::FlightColumns::VALUE);
    if (row) row->LogError(framework::FlightColumns::VALUE, failure);
  }

  // A switch that may be on in some countries only, which a second cell of its row lists.
  bool GetValueAfterGEOFiltered(std::string_view key, bool defaultValue) const;
  // Whether that answer may become another one as soon as the player's country is known better.
  bool DependsOnCountry(std::string_view key) const;

 private:
  const framework::FlightRowData* FindRow(std::string_view key, std::string_view column) const;
  // In which the row's switch is on; empty for all.
  std::string FindCountries(std::string_view key) const;

  std::shared_ptr<const framework::FlightTableData> tableData_;
};

}  // namespace game
