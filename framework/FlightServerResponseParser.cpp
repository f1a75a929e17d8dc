#include "framework/FlightServerResponseParser.h"

#include "framework/ResultParser.h"

namespace framework {
namespace {

using engine::Value;

const Value& GetMember(const Value& object, std::string_view name) {
  const Value& member = object[name];
  if (member.IsNone()) throw engine::FormatError("\"" + std::string(name) + "\" is missing");
  return member;
}

}  // namespace

FlightServerResponseParser::Flight FlightServerResponseParser::ParseFlight(std::string_view response) {
  const Value result = ResultParser::ParseDictionary(response);
  Flight flight = Parse(result, true);
  flight.flightNumber = engine::ToNumber<int>(GetMember(result, "flight").Format());
  return flight;
}

FlightServerResponseParser::Flight FlightServerResponseParser::ParseFlightNoPrimaryKey(
    std::string_view response) {
  return Parse(ResultParser::ParseDictionary(response), false);
}

FlightServerResponseParser::Flight FlightServerResponseParser::Parse(const Value& result, bool hasKeys) {
  Flight flight;
  const auto* summary = GetMember(result, "summaryData").As<Value::List>();
  if (!summary) throw engine::CastError("\"summaryData\" is no list");
  int number = 0;
  for (const Value& element : *summary) {
    const std::string tableName = GetMember(element, "dataType").Format();
    std::string row = GetMember(element, "dataValue").Format();
    if (!hasKeys) row = "pk_id=" + std::to_string(number++) + ";" + row;
    if (!flight.tables.Contains(tableName)) {
      std::string key = FindPrimaryKey(row);
      if (key.empty()) {
        BvDebug::LogError("Flight", "Primary key not found " + row);
        continue;
      }
      flight.tables[tableName] = std::make_shared<FlightTableData>(tableName, std::move(key));
    }
    flight.tables[tableName]->AddData(row);
  }
  flight.lastUpdateHash = result["lastUpdateHash"].Format();
  return flight;
}

std::string FlightServerResponseParser::FindPrimaryKey(std::string_view rowData) {
  for (const std::string_view field : engine::Split(rowData, ';')) {
    if (field.starts_with("pk_")) return std::string(field.substr(0, field.find('=')));
  }
  return {};
}

}  // namespace framework
