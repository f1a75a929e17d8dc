/*
 * Turns the backend's table page into a name, columns and rows, and writes these out again as a
 * page or as CSV. ParseHtml() keeps the lines before the table's heading and from its end on as
 * they are, and ToHtmlText() puts the current table between them. ParseCsv() replaces only the
 * table, so a page has to be read before it. Names and cells are held as plain text: their marks
 * are resolved on reading and set again on writing.
 */
#include "game/debug/FlightHtmlData.h"

#include <algorithm>
#include <array>

#include "engine/base/Csv.h"
#include "engine/base/Text.h"

namespace game {
namespace {

using Rewrite = std::pair<std::string_view, std::string_view>;

// These are compared letter for letter, the first three at the start of a line, so a tag with
// other spacing is passed over.
constexpr std::string_view kForm = "<form action=\"";
constexpr std::string_view kColumn = "<td><a href=";
constexpr std::string_view kValue = "<td><input type='text' name=";
constexpr std::string_view kEnd = "</table><br><input type=\"submit\"";

// The ampersand has to be the first on the way out, and the last on the way back.
constexpr std::array<Rewrite, 4> kMarks{{{"&", "&amp;"}, {"'", "&#39;"}, {"<", "&lt;"}, {">", "&gt;"}}};

std::string Escape(std::string text) {
  // If "<" came before the ampersand, its "&lt;" would become "&amp;lt;". Double quotes stay as
  // they are, since ToHtmlText() encloses attributes in single ones.
  for (const auto& [plain, mark] : kMarks) text = engine::Replace(text, plain, mark);
  return text;
}
std::string Unescape(std::string text) {
  // Read although Escape() never writes it. It comes before the ampersand, so that "&amp;quot;"
  // ends as the text "&quot;" and not as a quote.
  text = engine::Replace(text, "&quot;", "\"");
  for (size_t i = kMarks.size(); i-- > 0;) text = engine::Replace(text, kMarks[i].second, kMarks[i].first);
  return text;
}

std::string Between(std::string_view line, std::string_view start, std::string_view end,
                    bool isLastEnd = false) {
  const size_t from = line.find(start);
  if (from == std::string_view::npos) return {};
  line.remove_prefix(from + start.size());
  // The last end is for values that may hold the end's own characters. A missing mark gives an
  // empty string, just as an empty value does.
  const size_t to = isLastEnd ? line.rfind(end) : line.find(end);
  return to == std::string_view::npos ? std::string() : std::string(line.substr(0, to));
}

std::string ToCsv(const std::string& value) {
  // Only a comma, a quote or a line break makes quotes necessary: {"cold":1} becomes
  // "{""cold"":1}", while soft & warm stays as it is.
  if (value.find_first_of(",\"\r\n") == std::string::npos) return value;
  return '"' + engine::Replace(value, "\"", "\"\"") + '"';
}
std::string ToCsv(const std::vector<std::string>& values) {
  std::vector<std::string> fields;
  for (const std::string& value : values) fields.push_back(ToCsv(value));
  return engine::Join(fields, ",") + "\n";
}

// Files of older versions have doubled quotes in values that are not enclosed.
std::string MendOldQuotes(std::string_view text) {
  std::string mended;
  for (size_t at = 0; at < text.size();) {
    const size_t start = at;
    const std::string_view next = text.substr(at, 3);
    // Two quotes at the start mean an empty enclosed value only if a separator or the end follows,
    // and three begin an enclosed value with a quote in it. So ""said"" is taken for an old value
    // that isn't enclosed.
    const bool isEnclosed =
        next.starts_with('"') && (next.substr(0, 2) != "\"\"" || next.size() < 3 ||
                                  std::string_view(",\"\r\n").find(next[2]) != std::string_view::npos);
    if (isEnclosed) {
      // Steps over doubled quotes in pairs and stops at a single one, so commas and line breaks
      // inside the quotes don't end the field.
      for (++at; at < text.size(); ++at) {
        if (text[at] != '"') continue;
        if (text.substr(at + 1, 1) != "\"") break;
        ++at;
      }
    }
    at = std::min(text.find_first_of(",\r\n", at), text.size());
    const std::string_view field = text.substr(start, at - start);
    const bool isOld = !isEnclosed && field.find("\"\"") != std::string_view::npos;
    // The old {""cold"":1} is first reduced to {"cold":1} and then enclosed by the present rules.
    // Other fields are copied unchanged.
    mended += isOld ? ToCsv(engine::Replace(field, "\"\"", "\"")) : std::string(field);
    // Stepping over the separator also moves the loop on when a field is empty.
    if (at < text.size()) mended += text[at++];
  }
  return mended;
}

}  // namespace

// ---- pages

void FlightHtmlData::ParseHtml(const std::string& allHtmlText) {
  *this = {};
  const std::vector<std::string_view> lines = engine::Split(allHtmlText, '\n');
  bool isHead = true;
  for (size_t i = 0; i < lines.size(); ++i) {
    const std::string_view line = lines[i];
    // Once the table's end was seen, the remaining lines are kept without being looked at.
    if (!endHtmlTextList.empty()) {
      endHtmlTextList.emplace_back(line);
    } else if (line.starts_with(kForm) && line.substr(kForm.size()).starts_with("http") &&
               line.find("sort=") != std::string_view::npos) {
      sortUrl = Between(line, kForm, "sort=") + "sort=";
    } else if (line.starts_with("<h3>type = {")) {
      // Cleared before the heading would be added to the head lines, because ToHtmlText() writes a
      // heading of its own.
      isHead = false;
      tableName = Unescape(Between(line, "<h3>type = {", "}"));
    } else if (line.starts_with(kColumn)) {
      // The columns have to come before the values: their number tells ReadRow() how many lines
      // make a row. Value lines before any column are passed over, so no row is empty, which
      // FindValueData() relies on for the first value.
      columnList.push_back(Unescape(Between(line, "'>", "</a></td>")));
    } else if (line.starts_with(kValue) && !columnList.empty()) {
      // Continues from the row's last line, which the loop then steps past.
      i = ReadRow(lines, i);
    } else if (line.find(kEnd) != std::string_view::npos) {
      // ToHtmlText() opens a tbody, which has to be closed here.
      endHtmlTextList.push_back(engine::Replace(line, "</table><br>", "</tbody></table><br>"));
    }
    if (isHead) headHtmlTextList.emplace_back(line);
  }
}

// Gives the last of its lines.
size_t FlightHtmlData::ReadRow(const std::vector<std::string_view>& lines, size_t first) {
  // Starts with an empty string for each column, so a page that breaks off still gives a full row.
  // Values are assigned by position, one line each; the names in the page aren't compared.
  std::vector<std::string>& row = rowDataList.emplace_back(columnList.size());
  size_t last = first;
  for (size_t i = 0; i < row.size() && first + i < lines.size(); ++i) {
    last = first + i;
    row[i] = Unescape(Between(lines[last], "value='", "'></td>", /*isLastEnd=*/true));
  }
  return last;
}

std::string FlightHtmlData::ToHtmlText() const {
  std::string page;
  const auto add = [&](std::string_view line) { page.append(line).append("\n"); };
  for (const std::string& line : headHtmlTextList) add(line);
  add("<h3>type = {" + Escape(tableName) + "}</h3>");
  add("<table border=\"1\">");
  add("<tbody><tr>");
  // The address still has the page's marks, and Escape() would turn an "&amp;" in it into
  // "&amp;amp;". Only the single quote, which would end the attribute, is replaced.
  const std::string sort = engine::Replace(sortUrl, "'", "&#39;");
  for (const std::string& column : columnList) {
    add(engine::Format("<td><a href='{0}{1}'>{1}</a></td>", sort, Escape(column)));
  }
  add("</tr>");
  for (const auto& row : rowDataList) {
    add("<tr>");
    for (size_t i = 0; i < row.size(); ++i) {
      // The field's name joins table and column, as in Prices===price[]. Rows must not be longer
      // than the column list, which is indexed alongside.
      add(engine::Format("<td><input type='text' name='{0}==={1}[]' value='{2}'></td>", Escape(tableName),
                         Escape(columnList[i]), Escape(row[i])));
    }
    add("</tr>");
  }
  for (const std::string& line : endHtmlTextList) add(line);
  return page;
}

// ---- CSV

std::string FlightHtmlData::ToCsvText() const {
  std::string text = ToCsv(std::vector{tableName}) + ToCsv(columnList);
  for (const auto& row : rowDataList) text += ToCsv(row);
  return text;
}

bool FlightHtmlData::ParseCsv(std::string_view text) {
  const auto records = engine::ReadCsv(MendOldQuotes(text));
  // All checks come before the first assignment, so a refused text leaves the table as it was. Two
  // records are needed, name and columns; a table without rows is accepted.
  if (sortUrl.empty() || !records || records->size() < 2) return false;
  tableName = (*records)[0].fields.front();
  columnList = (*records)[1].fields;
  rowDataList.clear();
  // Fits each row to the columns: with two of them, a lone 5 becomes "5" and "", and surplus
  // values are dropped.
  for (size_t i = 2; i < records->size(); ++i) AddRow((*records)[i].fields);
  return true;
}

// ---- changes

std::string* FlightHtmlData::FindValueData(std::string_view key, std::string_view columnName) {
  const auto column = static_cast<size_t>(std::ranges::find(columnList, columnName) - columnList.begin());
  if (column == columnList.size()) return nullptr;
  const auto row =
      std::ranges::find_if(rowDataList, [&](const auto& values) { return values.front() == key; });
  // The first of several equal keys is found. The pointer leads into the row itself, so it must
  // not be used after rows or columns were inserted or read anew.
  return row == rowDataList.end() ? nullptr : &(*row)[column];
}

void FlightHtmlData::InsertRow(size_t index, std::vector<std::string> dataList) {
  dataList.resize(columnList.size());
  // The index may equal the number of rows, which appends; a greater one isn't caught.
  rowDataList.insert(rowDataList.begin() + static_cast<std::ptrdiff_t>(index), std::move(dataList));
}

void FlightHtmlData::InsertColumn(size_t index, std::string columnName,
                                  const std::vector<std::string>& valueList) {
  const auto place = static_cast<std::ptrdiff_t>(index);
  columnList.insert(columnList.begin() + place, std::move(columnName));
  for (size_t i = 0; i < rowDataList.size(); ++i) {
    // Every row grows at the same place as the column list, which keeps their lengths equal. Rows
    // beyond the end of valueList get an empty value.
    rowDataList[i].insert(rowDataList[i].begin() + place,
                          i < valueList.size() ? valueList[i] : std::string());
  }
}

}  // namespace game
