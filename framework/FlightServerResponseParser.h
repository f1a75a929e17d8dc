#pragma once

#include <string>
#include <string_view>

#include "framework/FlightTableData.h"

namespace framework {

// A reply to a request for the remote configuration. The cache and the built-in text have the same form:
//
//   {"status":"ok", "timestamp":0, "result":{"flight":12, "lastUpdateHash":"...",
//     "summaryData":[{"dataType":"GameConfig", "dataValue":"pk_key=7;value=12;"}, ...]}}
class FlightServerResponseParser {
 public:
  struct Flight {
    int flightNumber = -1;
    std::string lastUpdateHash;
    FlightTableMap tables;
  };

  // Raises an engine::ConversionError when any part of the text is wrong. A table's key is its first column
  // whose name begins with "pk_"; a row that would begin a table without one is left out.
  static Flight ParseFlight(std::string_view response);
  // For texts without keys and number: the rows of all tables together are numbered from "0" on.
  static Flight ParseFlightNoPrimaryKey(std::string_view response);
  // Empty when there is none.
  static std::string FindPrimaryKey(std::string_view rowData);

 private:
  static Flight Parse(const engine::Value& result, bool hasKeys);
};

}  // namespace framework
