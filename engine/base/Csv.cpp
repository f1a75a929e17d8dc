/*
 * Splits CSV text into records in one pass, with one position moving forward and a line counter
 * beside it.
 */
#include "engine/base/Csv.h"

namespace engine {

Result<std::vector<CsvRecord>> ReadCsv(std::string_view text) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  std::vector<CsvRecord> records;
  int line = 1;
  size_t at = 0;
  const auto isLineEnd = [&] { return at >= text.size() || text[at] == '\n' || text[at] == '\r'; };

  while (at < text.size()) {
    CsvRecord record{line, {}};
    // Once there is a field, coming back here means that a comma was passed, so one more field
    // follows even at a line end: "a," gives "a" and an empty one.
    while (!isLineEnd() || !record.fields.empty()) {
      std::string field;
      if (at < text.size() && text[at] == '"') {
        const int start = line;
        for (++at;; ++at) {
          if (at >= text.size()) {
            return Failure{"line " + std::to_string(start) + ": the quotes are never closed"};
          }
          if (text[at] == '\n') ++line;
          // A quote closes unless another follows; of a pair, the second is kept.
          if (text[at] == '"' && text.substr(at + 1, 1) != "\"") break;
          if (text[at] == '"') ++at;
          field += text[at];
        }
        ++at;
      }
      while (!isLineEnd() && text[at] != ',') field += text[at++];
      record.fields.push_back(std::move(field));
      if (isLineEnd()) break;
      ++at;
    }
    if (!record.fields.empty()) records.push_back(std::move(record));
    // "\r\n" is one line end, or each would count as two lines.
    at += text.substr(at, 2) == "\r\n" ? 2 : 1;
    ++line;
  }
  return records;
}

}  // namespace engine
