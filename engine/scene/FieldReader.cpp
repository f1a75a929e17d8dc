/*
 * Fills values of described types from outline nodes. Read switches on the form of the type and
 * calls itself for what lies within, down to the texts that ReadText turns into single values. On
 * the way down steps_ holds the path from the outermost value, one step pushed before each inner
 * Read and popped after it. References are not set: each is kept with a copy of that path, until
 * the caller takes them or has them refused.
 */
#include "engine/scene/FieldReader.h"

#include <charconv>

#include "engine/base/Text.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Content.h"
#include "engine/scene/ReadAhead.h"

namespace engine {
namespace {

template <class Number>
bool ReadNumber(std::string_view text, void* value) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text must be used up and the number must fit: "12px" fails at the "p", "300" fails
  // as a uint8_t, and an empty text fails too. The value is untouched then.
  if (error != std::errc{} || end != text.data() + text.size()) return false;
  *static_cast<Number*>(value) = number;
  return true;
}

bool ReadInteger(Kind kind, std::string_view text, void* value) {
  switch (kind) {
    case Kind::Int8: return ReadNumber<int8_t>(text, value);
    case Kind::UInt8: return ReadNumber<uint8_t>(text, value);
    case Kind::Int16: return ReadNumber<int16_t>(text, value);
    case Kind::UInt16: return ReadNumber<uint16_t>(text, value);
    case Kind::Int32: return ReadNumber<int32_t>(text, value);
    case Kind::UInt32: return ReadNumber<uint32_t>(text, value);
    case Kind::Int64: return ReadNumber<int64_t>(text, value);
    case Kind::UInt64: return ReadNumber<uint64_t>(text, value);
    default: return false;
  }
}

bool ReadScalar(Kind kind, std::string_view text, void* value) {
  switch (kind) {
    case Kind::Bool:
      if (text != "true" && text != "false") return false;
      *static_cast<bool*>(value) = text == "true";
      return true;
    case Kind::Float: return ReadNumber<float>(text, value);
    case Kind::Double: return ReadNumber<double>(text, value);
    case Kind::Text:
      // Quotes are taken off only as a pair; a lone quote mark has size 1 and stays as it is.
      if (text.size() >= 2 && text.front() == '"' && text.back() == '"')
        text = text.substr(1, text.size() - 2);
      *static_cast<std::string*>(value) = text;
      return true;
    default: return ReadInteger(kind, text, value);
  }
}

}  // namespace

bool ReadText(const Type& type, std::string_view text, void* value) {
  switch (type.form) {
    case Form::Scalar: return ReadScalar(type.kind, text, value);
    case Form::Written: return type.read(text, value);
    case Form::Enumeration: {
      const auto found = type.enumeration().Find(text);
      // The number behind the name goes through text again, so that ReadInteger stores it in the
      // width of the enumeration.
      return found && ReadInteger(type.kind, std::to_string(*found), value);
    }
    default: return false;
  }
}

void* PendingReference::Find(void* value) const {
  // Each step turns the address of a container into that of something inside it, for example
  // offset 16 in a record and then item 2 of the list found there. The default case serves lists
  // and optionals.
  for (const Step& step : steps) {
    switch (step.in->form) {
      case Form::Record: value = static_cast<char*>(value) + step.offset; break;
      case Form::Map: value = step.in->entry(value, step.key); break;
      default: value = step.in->item(value, step.index); break;
    }
  }
  return value;
}

void FieldReader::Fail(const OutlineNode& node, const std::string& sentence) const {
  throw ContentError(file_, node.line, sentence);
}

void FieldReader::Read(const Type& type, const OutlineNode& node, void* value) {
  switch (type.form) {
    case Form::Record: ReadRecord(type, node, value); return;
    case Form::List: ReadList(type, node, value); return;
    case Form::Map:
      for (const OutlineNode& child : node.children) {
        steps_.push_back({&type, 0, 0, child.name});
        Read(type.element(), child, type.entry(value, child.name));
        steps_.pop_back();
      }
      return;
    case Form::Optional:
      type.resize(value, node.text == "none" ? 0 : 1);
      if (node.text == "none") return;
      steps_.push_back({&type, 0, 0, {}});
      Read(type.element(), node, type.item(value, 0));
      steps_.pop_back();
      return;
    case Form::Reference:
      // Nothing is written to the value here; "none" leaves it as it was.
      if (node.text != "none") references_.push_back({steps_, &type, node.text, node.line});
      return;
    default:
      if (!ReadText(type, node.text, value)) {
        Fail(node, node.name + ": \"" + node.text + "\" is no " + type.name);
      }
      if (&type == &TypeOf<TemplateRef>() && node.text != "none") ReadAhead::Note(node.text);
  }
}

void FieldReader::ReadRecord(const Type& type, const OutlineNode& node, void* record) {
  if (!node.text.empty())
    Fail(node, "a " + type.name + " is written as its fields, not as \"" + node.text + "\"");
  for (const OutlineNode& child : node.children) {
    // Children of other forms are passed over in silence, while an unknown field name is an error.
    if (child.form != OutlineNode::Form::Field) continue;
    const Field* field = type.FindField(child.name);
    if (!field) Fail(child, type.name + " has no field \"" + child.name + "\"");
    steps_.push_back({&type, static_cast<size_t>(field->offset), 0, {}});
    Read(field->type(), child, field->At(record));
    steps_.pop_back();
  }
}

// Items stand a line each, or on the field's line with ";" between.
void FieldReader::ReadList(const Type& type, const OutlineNode& node, void* list) {
  std::vector<OutlineNode> written;
  // "a; b;" gives the items "a" and "b", as the empty part after the last ";" is dropped. The
  // nodes made here carry the field's line, so that errors in an item still point at it.
  for (const std::string_view item : Split(node.text, ';', EmptyParts::Drop)) {
    written.push_back({.form = OutlineNode::Form::Item, .line = node.line, .name = node.name});
    written.back().text = Trim(item);
  }
  // Items on the field's own line win over lines below it; with neither, the list becomes empty.
  const auto& items = written.empty() ? node.children : written;
  type.resize(list, items.size());
  // A list that did not take the wanted size is refused here, before an item beyond its end is
  // asked for.
  if (type.count(list) != items.size()) {
    Fail(node, node.name + " holds " + std::to_string(type.count(list)) + " items, not " +
                   std::to_string(items.size()));
  }
  for (size_t i = 0; i < items.size(); ++i) {
    if (items[i].form != OutlineNode::Form::Item) Fail(items[i], "the items of a list begin with \"- \"");
    steps_.push_back({&type, 0, i, {}});
    Read(type.element(), items[i], type.item(list, i));
    steps_.pop_back();
  }
}

std::vector<PendingReference> FieldReader::TakeReferences() {
  return std::exchange(references_, {});
}

void FieldReader::RefuseReferences() {
  // Throws for the first reference, so the body runs once at most; with none, nothing happens.
  for (const PendingReference& reference : TakeReferences()) {
    throw ContentError(file_, reference.line,
                       "there are no objects here that \"" + reference.path + "\" could name");
  }
}

}  // namespace engine
