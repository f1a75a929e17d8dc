/*
 * Checks CSV tables and flattens their rows into one list, which is then wrapped in the JSON of a
 * backend reply. AddFolder hands the files one by one to AddTable, which throws at the first thing
 * that the row format can't carry and otherwise appends to `summary_`. Write only reads that list,
 * so tables have to be added before it, and it can be called again after more of them.
 */
#include "framework/FlightWriter.h"

#include <filesystem>
#include <set>

#include "engine/base/Cipher.h"
#include "engine/base/Csv.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"

namespace framework {

using engine::Value;

void FlightWriter::AddTable(const std::string& name, std::string_view csv, const std::string& file) {
  const auto records = engine::ReadCsv(csv);
  if (!records) throw engine::ContentError(file, 1, records.Reason());
  if (records->empty()) throw engine::ContentError(file, 1, "the names of the columns are missing");

  const auto& columns = records->front().fields;
  const auto refuse = [&](const engine::CsvRecord& record, const std::string& sentence) {
    throw engine::ContentError(file, record.line, sentence);
  };
  std::set<std::string> names;
  for (const std::string& column : columns) {
    if (column.empty()) refuse(records->front(), "a column has no name");
    if (!names.insert(column).second) refuse(records->front(), "there are two columns \"" + column + "\"");
  }
  if (hasKeys_ && !columns.front().starts_with("pk_")) {
    refuse(records->front(), "the first column is the key: its name begins with \"pk_\"");
  }

  std::set<std::string> keys;
  for (const engine::CsvRecord& record : *records) {
    if (record.fields.size() != columns.size()) {
      refuse(record,
             engine::Format("there are {0} cells, but {1} columns", record.fields.size(), columns.size()));
    }
    std::string row;
    for (size_t i = 0; i < columns.size(); ++i) {
      const std::string& cell = record.fields[i];
      // Both characters are separators in the row text below, so a cell that held one couldn't be
      // told apart from its neighbours. The names of the columns are checked here too, as the
      // first record goes through the same loop.
      if (cell.find_first_of(";=") != std::string::npos) {
        refuse(record, columns[i] + ": \"" + cell + "\" must hold neither \";\" nor \"=\"");
      }
      // With the columns pk_key,value the record startMoney,50 becomes
      // "pk_key=startMoney;value=50;".
      row += columns[i] + "=" + cell + ";";
    }
    // The header, known by its address, is checked but not stored.
    if (&record == &records->front()) continue;
    if (hasKeys_ && !keys.insert(record.fields.front()).second) {
      refuse(record, "there are two rows \"" + record.fields.front() + "\"");
    }
    summary_.push_back(Value::Map{{"dataType", name}, {"dataValue", row}});
  }
}

void FlightWriter::AddFolder(const std::string& folder, const Edit& edit) {
  for (const std::string& file : engine::Content::List(folder, ".csv")) {
    const std::string name = std::filesystem::path(file).stem();
    const std::string csv = engine::Content::Read(file);
    AddTable(name, edit ? edit(name, csv) : csv, file);
  }
}

std::string FlightWriter::Write(int flightNumber) const {
  // Made once, so that the hash is taken of the very text that WriteRaw puts into the reply.
  const std::string summary = engine::WriteJson(summary_);
  std::string text;
  engine::JsonWriter json(text);
  json.BeginMap();
  json.Name("status").Write("ok");
  json.Name("result").BeginMap();
  json.Name("flight").Write(flightNumber);
  json.Name("summaryData").WriteRaw(summary);
  json.Name("lastUpdateHash").Write(engine::Md5(summary));
  json.EndMap();
  json.Name("timestamp").Write(0);
  json.EndMap();
  return text;
}

}  // namespace framework
