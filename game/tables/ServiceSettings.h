#pragma once

#include <string>
#include <string_view>

#include "game/tables/FlightConfigTable.h"

namespace game {

// What a service is set to by the remote configuration. The build's settings may name a table and a column of
// its own for it; where they don't, its values stand in GameConfig.
class ServiceSettings {
 public:
  ServiceSettings(const std::string& ownTable, const std::string& ownColumn);

  const std::string table;
  const std::string column;

  template <class T>
  T Get(std::string_view key, const T& defaultValue, const Limits& limits = {}) const {
    return FlightConfigTable::Find(table).GetValue(key, column, defaultValue, limits);
  }
  // For what the table needn't have.
  template <class T>
  T GetIfThere(std::string_view key, const T& defaultValue, const Limits& limits = {}) const {
    const auto reader = FlightConfigTable::Find(table);
    return reader.HasValue(key, column) ? reader.GetValue(key, column, defaultValue, limits) : defaultValue;
  }
};

}  // namespace game
