/*
 * Turns JSON texts into engine values, looks up nodes in them by path and writes rows as CSV.
 * Reading ends in Parse, unless the provider is None, when the text is only wrapped. The makers of
 * maps and lists aren't passed down but lie in the shared settings, so the Deserialize methods put
 * theirs there with a Scope and then call the plain readers.
 */
#include "core/JsonAuthority.h"

#include "core/Parsing.h"
#include "engine/base/Json.h"

namespace core {

engine::Value JsonAuthority::Read(const JsonSource& json) {
  return Provider() == JsonProvider::None ? Value(std::string_view(json)) : Parse(json);
}

std::optional<engine::Value::Map> JsonAuthority::ReadDictionary(const JsonSource& json) {
  if (Provider() == JsonProvider::None) return Value::Map{{"json", Value(std::string_view(json))}};
  return TryRead<Value::Map>(json);
}

std::optional<engine::Value::List> JsonAuthority::ReadArray(const JsonSource& json) {
  if (Provider() == JsonProvider::None) return Value::List{Value(std::string_view(json))};
  return TryRead<Value::List>(json);
}

engine::Value JsonAuthority::Deserialize(const JsonSource& json, ObjMaker mapMaker, ArrMaker listMaker) {
  // An empty maker leaves the one in force. The scope has to outlive the read, since Parse takes
  // the makers from the settings.
  const Scope scope(std::move(mapMaker), std::move(listMaker));
  return Read(json);
}
std::optional<engine::Value::Map> JsonAuthority::DeserializeObject(const JsonSource& json, ObjMaker mapMaker,
                                                                   ArrMaker listMaker) {
  const Scope scope(std::move(mapMaker), std::move(listMaker));
  return ReadDictionary(json);
}
std::optional<engine::Value::List> JsonAuthority::DeserializeArray(const JsonSource& json, ObjMaker mapMaker,
                                                                   ArrMaker listMaker) {
  const Scope scope(std::move(mapMaker), std::move(listMaker));
  return ReadArray(json);
}

engine::Value JsonAuthority::Parse(std::string_view json) {
  auto read = engine::ReadJson(
      json, {.isLenient = true, .makeMap = settings->objMaker, .makeList = settings->arrMaker});
  return read ? std::move(*read) : Value();
}

const engine::Value& JsonAuthority::FindNode(const Value& root, std::string_view path) {
  const Value* node = &root;
  for (std::string_view step : engine::Split(path, '.', engine::EmptyParts::Drop)) {
    const auto index = Parsing::TryParseLastIndex(step);
    if (index) step = step.substr(0, index->bracket);
    // For "items[3]" the step is cut to "items", whose member is looked up before item 3. A node
    // that is a list already needs no name, so "a.b.[0]" takes item 0 of b directly.
    if (!index || !node->As<Value::List>()) node = &(*node)[step];
    if (index) node = &(*node)[static_cast<size_t>(index->index)];
  }
  return *node;
}

std::string JsonAuthority::WriteCSV(const Value::List& rows, std::vector<std::string> colNames) {
  if (colNames.empty() && !rows.empty()) {
    for (const auto& [name, cell] : rows[0].Members()) colNames.push_back(name);
  }
  std::string text;
  const auto writeLine = [&](const auto& textOf) {
    for (size_t i = 0; i < colNames.size(); ++i) {
      text += i == 0 ? "\"" : ",\"";
      text += engine::Replace(textOf(colNames[i]), "\"", "\"\"");
      text += '"';
    }
    // Without columns not even an empty line is written, so no rows and no names give an empty
    // text.
    if (!colNames.empty()) text += '\n';
  };
  writeLine([](const std::string& name) { return name; });
  for (const Value& row : rows) {
    writeLine([&row](const std::string& name) { return MiniJson::ToText(row[name]); });
  }
  return text;
}

}  // namespace core
