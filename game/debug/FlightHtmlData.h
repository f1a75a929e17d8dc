#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

// One table of the remote configuration, as the backend shows it in a page to be edited. Every row has a
// value for each column.
class FlightHtmlData {
 public:
  const std::string& TableName() const { return tableName; }
  const std::vector<std::string>& ColumnList() const { return columnList; }
  const std::vector<std::vector<std::string>>& RowDataList() const { return rowDataList; }

  void ParseHtml(const std::string& allHtmlText);
  // The page that it came from with the table as it is now, to be sent from the browser.
  std::string ToHtmlText() const;

  // The table's name, its columns, and a line a row.
  std::string ToCsvText() const;
  // False, and nothing has changed, when the text is no CSV, or no page has said where to send it.
  bool ParseCsv(std::string_view text);

  // By the first value of its row; none when there is no such row or column.
  std::string* FindValueData(std::string_view key, std::string_view columnName);
  // What the lists are too short for stays empty.
  void AddRow(std::vector<std::string> dataList = {}) { InsertRow(rowDataList.size(), std::move(dataList)); }
  void InsertRow(size_t index, std::vector<std::string> dataList = {});
  void AddColumn(std::string columnName, const std::vector<std::string>& valueList = {}) {
    InsertColumn(columnList.size(), std::move(columnName), valueList);
  }
  void InsertColumn(size_t index, std::string columnName, const std::vector<std::string>& valueList = {});

 private:
  size_t ReadRow(const std::vector<std::string_view>& lines, size_t first);

  std::string tableName;
  std::string sortUrl;  // as the page has it, with its marks
  std::vector<std::string> columnList;
  std::vector<std::vector<std::string>> rowDataList;
  std::vector<std::string> headHtmlTextList;
  std::vector<std::string> endHtmlTextList;
};

}  // namespace game
