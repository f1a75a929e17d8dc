#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"
#include "framework/BvDebug.h"
#include "framework/FlightFaults.h"
#include "framework/ParseApi.h"

namespace framework {

inline constexpr std::string_view kFlightTag = "Flight";  // in the log

// Tables of the remote configuration. Cells are kept as texts and converted whenever they are read; reads
// never fail: they give the default, and say in the log what was wrong.

struct FlightTables {
  static constexpr std::string_view GAME_CONFIG = "GameConfig";
  static constexpr std::string_view ENABLE_FEATURES = "EnableFeatures";  // this game's is called otherwise
};

struct FlightColumns {
  static constexpr std::string_view VALUE = "value";  // of tables that hold one value a key
};

class FlightRowData {
 public:
  using Cells = engine::OrderedMap<std::string, std::string>;  // by column

  FlightRowData() = default;
  FlightRowData(std::string tableName, std::string key, Cells data)
      : tableName_(std::move(tableName)), key_(std::move(key)), data_(std::move(data)) {}

  const std::string& TableName() const { return tableName_; }
  const std::string& Key() const { return key_; }
  const Cells& Data() const { return data_; }

  template <class T>
  T GetValue(std::string_view column, const T& defaultValue = T()) const {
    const std::string* cell = data_.Find(column);
    if (!cell) {
      BvDebug::LogWarningFormat(kFlightTag, "Column {0}.{1}.{2} doesn't exist", tableName_, key_, column);
      return defaultValue;
    }
    try {
      return ParseApi::ParseObject<T>(*cell);
    } catch (const std::exception& failure) {
      LogError(column, failure.what());
      return defaultValue;
    }
  }
  // Says what is wrong with a cell.
  void LogError(std::string_view column, std::string_view failure) const {
    FlightFaults::Log(engine::Format("Get flight value error: key = {0}.{1}, column = {2}, error = {3}",
                                     tableName_, key_, column, failure));
  }

 private:
  friend class FlightTableData;

  std::string tableName_;
  std::string key_;
  Cells data_;
};

//   for (const FlightRowData& row : *table) ...
class FlightTableData {
 public:
  using Rows = engine::OrderedMap<std::string, FlightRowData>;

  FlightTableData(std::string tableName, std::string primaryKeyName)
      : tableName(std::move(tableName)), primaryKeyName(std::move(primaryKeyName)) {}

  const std::string tableName;
  const std::string primaryKeyName;

  // "pk_key=7;value=12;". A row with the same key takes the place of the one before. Raises an
  // engine::FormatError.
  void AddData(std::string_view rawData);

  int Count() const { return static_cast<int>(data_.size()); }
  bool ContainsKey(std::string_view key) const { return data_.Contains(key); }
  // Raises std::out_of_range when there is no such row.
  const FlightRowData& GetRowData(std::string_view key) const;
  // None when there is no such row.
  const FlightRowData* TryGetRowData(std::string_view key) const { return data_.Find(key); }

  template <class T>
  T GetValue(std::string_view key, std::string_view column, const T& defaultValue = T(),
             bool showWarningLog = true) const {
    const std::string* cell = FindCell(key, column, showWarningLog);
    if (!cell) return defaultValue;
    try {
      return ParseApi::ParseObject<T>(*cell);
    } catch (const std::exception& failure) {
      FlightFaults::Log(
          engine::Format("Get flight value error: tableName={0}, key={1}, column={2}, data={3}, error={4}",
                         tableName, key, column, *cell, failure.what()));
      return defaultValue;
    }
  }
  // In the editor only, and only for cells that are there.
  void SetValue(std::string_view key, std::string_view column, std::string value);

  // Goes on whenever a table may answer differently than before, so that what was read can be kept till then.
  static const uint32_t& Revision() { return revision; }
  static void Revise() { ++revision; }

  class Iterator {
   public:
    explicit Iterator(Rows::const_iterator row) : row_(row) {}
    const FlightRowData& operator*() const { return row_->second; }
    Iterator& operator++() {
      ++row_;
      return *this;
    }
    bool operator==(const Iterator&) const = default;

   private:
    Rows::const_iterator row_;
  };
  Iterator begin() const { return Iterator(data_.begin()); }
  Iterator end() const { return Iterator(data_.end()); }

 private:
  const std::string* FindCell(std::string_view key, std::string_view column, bool showWarningLog) const;

  static inline constinit uint32_t revision = 1;  // never goes back, not even in another run
  Rows data_;
};

// Whoever holds a table may go on reading it after a newer configuration has come.
using FlightTableMap = engine::OrderedMap<std::string, std::shared_ptr<FlightTableData>>;

}  // namespace framework
