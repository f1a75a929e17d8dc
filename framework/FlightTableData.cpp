#include "framework/FlightTableData.h"

#include <stdexcept>

#include "engine/base/Device.h"

namespace framework {
// Whatever follows the last ";" is no field, and whatever follows a second "=" no part of the value.
void FlightTableData::AddData(std::string_view rawData) {
  std::string key;
  FlightRowData::Cells cells;
  auto fields = engine::Split(rawData, ';');
  fields.pop_back();
  for (const std::string_view field : fields) {
    const auto parts = engine::Split(field, '=');
    if (parts.size() < 2) {
      throw engine::FormatError("\"" + std::string(field) + "\" in a row of " + tableName + " has no value");
    }
    (parts[0] == primaryKeyName ? key : cells[parts[0]]) = parts[1];
  }
  data_[key] = FlightRowData(tableName, key, std::move(cells));
}

const FlightRowData& FlightTableData::GetRowData(std::string_view key) const {
  if (const FlightRowData* row = data_.Find(key)) return *row;
  throw std::out_of_range(tableName + " has no row \"" + std::string(key) + "\"");
}

const std::string* FlightTableData::FindCell(std::string_view key, std::string_view column,
                                             bool showWarningLog) const {
  const FlightRowData* row = data_.Find(key);
  const std::string* cell = row ? row->data_.Find(column) : nullptr;
  if (!cell && showWarningLog) {
    row ? BvDebug::LogWarningFormat(kFlightTag, "Column {0}.{1} doesn't exist", key, column)
        : BvDebug::LogWarningFormat(kFlightTag, "Value {0}.{1} doesn't exist", tableName, key);
  }
  return cell;
}

void FlightTableData::SetValue(std::string_view key, std::string_view column, std::string value) {
  if (!engine::Device::Current().isEditor) return;
  FlightRowData* row = data_.Find(key);
  std::string* cell = row ? row->data_.Find(column) : nullptr;
  if (!row) {
    BvDebug::LogErrorFormat(kFlightTag, "Value {0}.{1} doesn't exist", tableName, key);
  } else if (!cell) {
    BvDebug::LogErrorFormat(kFlightTag, "Column {0}.{1} doesn't exist", key, column);
  } else {
    *cell = std::move(value);
    Revise();
  }
}

}  // namespace framework
