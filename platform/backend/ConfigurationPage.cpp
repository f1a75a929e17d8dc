/*
 * Shows the tables of the configuration as HTML and takes back what is edited there. Show leads
 * the way: without a "type" it lists the tables, with one it shows that table, and with a "pass"
 * as well it stores the cells that were sent before showing them. ReadTables turns rows of
 * "name=value;" into columns and cells, WritePage makes a form of them, and ReadRows turns the
 * sent form back into such rows. WritePage and ReadRows must agree on the names of the fields and
 * on their order.
 */
#include <algorithm>

#include "engine/base/Cipher.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/base/Url.h"
#include "platform/backend/Endpoints.h"

// "/brimvelFlights/viewData.php?type=TABLE", a table of the configuration as a page in which it can be
// edited. What is sent from there is kept in "tables": {TABLE: [ROW, ...]}, and games have it from their next
// start on.

namespace platform {
namespace {

using engine::Value;

constexpr const char* kPage = "viewData.php";

// Cell i of a row belongs to column i, and each row has as many cells as there are columns. Add
// keeps it so when rows differ: after "pk_key=corn;price=5;" and "pk_key=rye;size=2;" the columns
// are pk_key, price and size, and the rows are corn, 5, "" and rye, "", 2.
struct Table {
  std::vector<std::string> columns;
  std::vector<std::vector<std::string>> rows;

  // "pk_key=corn;price=5;"
  void Add(std::string_view row) {
    std::vector<std::string> cells(columns.size());
    for (const std::string_view field : engine::Split(row, ';', engine::EmptyParts::Drop)) {
      // Only the first "=" divides, so "a=b=c" puts "b=c" into column a. A field without one is a
      // column with an empty cell.
      const size_t sign = std::min(field.find('='), field.size());
      const auto place = std::ranges::find(columns, field.substr(0, sign)) - columns.begin();
      if (place == std::ssize(columns)) {
        columns.emplace_back(field.substr(0, sign));
        // The row being read isn't among the others yet, so it gets its new cell separately.
        for (auto& others : rows) others.emplace_back();
        cells.emplace_back();
      }
      cells[static_cast<size_t>(place)] = field.substr(std::min(sign + 1, field.size()));
    }
    rows.push_back(std::move(cells));
  }
  void SortBy(std::string_view column) {
    const auto place = static_cast<size_t>(std::ranges::find(columns, column) - columns.begin());
    // A column that doesn't exist leaves the order as it was. Cells are compared as text, so "10"
    // comes before "9".
    if (place == columns.size()) return;
    std::ranges::stable_sort(rows, {}, [=](const auto& cells) { return cells[place]; });
  }
};

std::string Escape(std::string text) {
  // "&" must come first, or the marks put in for the others would be escaped again, and "<" would
  // end as "&amp;lt;".
  for (const auto& [sign, mark] :
       {std::pair("&", "&amp;"), {"'", "&#39;"}, {"\"", "&quot;"}, {"<", "&lt;"}, {">", "&gt;"}}) {
    text = engine::Replace(text, sign, mark);
  }
  return text;
}

engine::OrderedMap<std::string, Table> ReadTables(const Backend& backend) {
  engine::OrderedMap<std::string, Table> tables;
  const auto content = engine::ReadJson(ReadConfiguration(backend));
  if (!content) throw Refusal("noTables", content.Reason(), 500);
  for (const Value& row : (*content)["result"]["summaryData"].Items()) {
    tables[row["dataType"].Format()].Add(row["dataValue"].Format());
  }
  return tables;
}

// Programs read it line by line, too.
std::string WritePage(const std::string& name, const Table& table, const std::string& pass) {
  const std::string type = Escape(name);
  const std::string sort =
      engine::Format("{0}?type={1}&amp;sort=", kPage, Escape(engine::PercentEncode(name)));
  // A browser that sends a form by GET drops the query of its action, so the type has to go along
  // as a hidden field.
  std::string page = engine::Format(
      "<html><meta charset=\"utf-8\"><body>\n<form action=\"{0}\" method=\"get\">\n"
      "<input type=\"hidden\" name=\"type\" value=\"{1}\"><input type=\"hidden\" name=\"pass\" "
      "value=\"{2}\">\n<h3>type = {{{1}}}</h3>\n<table border=\"1\"><tbody><tr>\n",
      sort, type, pass);
  for (const std::string& column : table.columns) {
    page += engine::Format("<td><a href='{0}{1}'>{2}</a></td>\n", sort, Escape(engine::PercentEncode(column)),
                           Escape(column));
  }
  for (const auto& cells : table.rows) {
    // Closes the row before, which for the first one is the heading; the last is closed after the
    // loop.
    page += "</tr><tr>\n";
    for (size_t i = 0; i < cells.size(); ++i) {
      // A price in the table crops is named "crops===price[]", in every row alike. ReadRows looks
      // for just this.
      page += engine::Format("<td><input type='text' name='{0}==={1}[]' value='{2}'></td>\n", type,
                             Escape(table.columns[i]), Escape(cells[i]));
    }
  }
  return page + "</tr>\n</table><br><input type=\"submit\" value=\"Send\">\n</form></body></html>\n";
}

std::string WriteList(const engine::OrderedMap<std::string, Table>& tables) {
  std::string page = "<html><meta charset=\"utf-8\"><body>\n";
  for (const auto& [name, table] : tables) {
    page += engine::Format("<a href=\"{0}?type={1}\">{2}</a><br>\n", kPage, engine::PercentEncode(name),
                           Escape(name));
  }
  return page + "</body></html>\n";
}

// Cells come row by row, each with the name of its column.
Value::List ReadRows(const std::string& name, const Table& table, std::string_view parameters) {
  Value::List rows;
  std::string row;
  size_t column = 0;
  // Goes through the raw parameters, since the same names come back with each row and only their
  // order tells the rows apart.
  for (const std::string_view parameter : engine::Split(parameters, '&', engine::EmptyParts::Drop)) {
    const auto [field, cell] = *engine::FormDecode(parameter).begin();
    if (!field.starts_with(name + "===")) continue;
    // The column returns to 0 after each whole row, so the first check holds only for a table
    // without columns, and keeps the second from reading past the end.
    if (column == table.columns.size() || field != name + "===" + table.columns[column] + "[]") {
      throw Refusal("badRow", "a row hasn't got the columns of the table", 400);
    }
    // Either sign would change the row: "5;size=2" as a price would come back as two columns.
    if (cell.find_first_of(";=") != std::string::npos) {
      throw Refusal("badCell", "\"" + cell + "\" must hold neither \";\" nor \"=\"", 400);
    }
    row += table.columns[column] + "=" + cell + ";";
    // With the columns pk_key and price, "pk_key=corn;" waits here for "price=5;", and then the
    // row is whole.
    if (++column < table.columns.size()) continue;
    column = 0;
    rows.push_back(std::exchange(row, {}));
  }
  // Without any cells nothing is stored, so a link with a pass alone can't empty the table.
  if (column > 0 || rows.empty()) throw Refusal("badRow", "a row is not whole", 400);
  return rows;
}

// Any page in the player's browser can send him here, but only this one knows its pass.
void Keep(Backend& backend, const std::string& name, const Table& table, const engine::HttpQuery& query,
          const std::string& pass) {
  // Show calls this only when there is a "pass", so Find has something to point to.
  if (*query.fields.Find("pass") != pass) throw Refusal("badPass", "this page is too old", 403);
  Value tables = backend.Read("tables");
  // Replaces this table and leaves the other edited ones alone. If ReadRows refuses a cell,
  // nothing has been written yet.
  tables[name] = ReadRows(name, table, query.parameters);
  backend.Write("tables", tables);
}

std::string Show(Backend& backend, const engine::HttpQuery& query, const std::string& pass) {
  auto tables = ReadTables(backend);
  const std::string* name = query.fields.Find("type");
  if (!name) return WriteList(tables);
  // Has to come before the lookups below, since the operator makes an entry for a name it doesn't
  // know, as ReadTables relies on.
  if (!tables.Contains(*name)) throw Refusal("noTable", "there is no table \"" + *name + "\"", 404);
  if (query.fields.Contains("pass")) {
    Keep(backend, *name, tables[*name], query, pass);
    // Read again so that the page shows what was stored. The reference below is taken only after
    // this.
    tables = ReadTables(backend);
  }
  Table& table = tables[*name];
  // Sorting changes just the page, but a form sent from it brings its rows in the order shown, and
  // so they are kept.
  if (const std::string* column = query.fields.Find("sort")) table.SortBy(*column);
  return WritePage(*name, table, pass);
}

}  // namespace

void AddConfigurationPage(Backend& backend) {
  const std::string path = std::string("/brimvelFlights/") + kPage;
  backend.AddRaw(path, [&backend, pass = std::string()](const engine::HttpQuery& query,
                                                        const engine::HttpAnswer& answer) mutable {
    if (query.method != "GET") return answer.Send({.status = 405});
    // Made at the first GET and then kept in the lambda, so pages from before a restart are
    // refused.
    if (pass.empty()) pass = engine::NewGuid();
    answer.Send({.type = "text/html; charset=utf-8", .body = Show(backend, query, pass)});
  });
}

}  // namespace platform
