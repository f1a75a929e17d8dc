/*
 * Writes typed data as JSON text, led by the descriptions in engine::Type. Writer has two
 * entrances that call each other: one goes by the form of a type, the other by what a Value holds
 * at the moment. Records, lists and maps go back to the first for each member, and all output
 * passes through one JsonWriter into the text that Serialize returns.
 */
#include "core/DateTimes.h"
#include "core/MiniJson.h"
#include "engine/base/Json.h"
#include "engine/base/ObjectJson.h"

namespace core {
namespace {

using engine::Form;
using engine::Kind;
using engine::Type;
using engine::Value;

class Writer {
 public:
  Writer(std::string& text, bool pretty, std::span<const MiniJson::ObjectType> whiteTypes)
      : json_(text, pretty ? 2 : 0), whiteTypes_(whiteTypes) {}

  void Write(const Type& type, const void* value);

 private:
  void Write(const Value& value) {
    value.Visit([&]<class T>(const T& held) {
      // Held types with a WriteHeld of their own are written by this class; the rest goes to the
      // JsonWriter as it is.
      if constexpr (requires { WriteHeld(held); }) {
        WriteHeld(held);
      } else {
        json_.Write(value);
      }
    });
  }
  void WriteHeld(const Value::Map& members) { Write(engine::TypeOf<Value::Map>(), &members); }
  void WriteHeld(const Value::List& items) { Write(engine::TypeOf<Value::List>(), &items); }
  void WriteHeld(const Value::Record& record) { Write(*record.type, record.object.get()); }
  void WriteHeld(engine::DateTime date) { json_.Write(DateTimes::ToISO8601(date.ToUtc())); }
  // Takes exactly a float. A plain float parameter would also accept integers and bools by
  // implicit conversion. Widened, 0.1f is about 0.10000000149.
  void WriteHeld(std::same_as<float> auto number) { json_.Write(double{number}); }

  void WriteRecord(const Type& type, void* record);
  void WriteList(const Type& type, void* list);
  void WriteMap(const Type& type, const void* map);
  void WriteObject(const engine::Object* object);

  engine::JsonWriter json_;
  // Only a view: the caller's array has to outlive the writer.
  std::span<const MiniJson::ObjectType> whiteTypes_;
};

void Writer::Write(const Type& type, const void* value) {
  void* const held = const_cast<void*>(value);  // descriptions reach items by pointers that could change them
  switch (type.form) {
    case Form::Scalar:
      if (type.kind == Kind::DateTime) return WriteHeld(*static_cast<const engine::DateTime*>(value));
      return Write(engine::ToValue(type, value));
    case Form::Enumeration:
      return json_.Write(type.enumeration().TextOf(engine::ToValue(type, value).To<int64_t>()));
    case Form::Written:
      // A Value is written as what it holds, through the other Write.
      if (*type.id == typeid(Value)) return Write(*static_cast<const Value*>(value));
      return Write(engine::ToValue(type, value));
    case Form::Record: return WriteRecord(type, held);
    case Form::List: return WriteList(type, held);
    case Form::Map: return WriteMap(type, value);
    case Form::Optional:
      return type.count(value) > 0 ? Write(type.element(), type.item(held, 0)) : json_.Write(nullptr);
    case Form::Reference: return WriteObject(type.target(value));
  }
}

// Objects lead to all others, so that as a rule nothing is said of them but that there is one.
void Writer::WriteObject(const engine::Object* object) {
  // The first match decides which fields are written, so a derived class has to stand before its
  // base to show its own. The cast also gives the address of that very class within the object, on
  // which the fields rely. A null object matches none and ends as null.
  for (const auto& [type, cast] : whiteTypes_) {
    if (const void* record = cast(object)) return Write(*type, record);
  }
  json_.WriteRaw(object ? "{}" : "null");
}

void Writer::WriteRecord(const Type& type, void* record) {
  // May change the record, so it has to run before the first field is read.
  if (type.beforeWrite) type.beforeWrite(record);
  json_.BeginMap();
  for (const engine::Field& field : type.fields) {
    if (field.mark == engine::FieldMark::NotSaved) continue;
    json_.Name(field.name);
    Write(field.type(), field.At(record));
  }
  json_.EndMap();
}

void Writer::WriteList(const Type& type, void* list) {
  json_.BeginList();
  for (size_t i = 0; i < type.count(list); ++i) Write(type.element(), type.item(list, i));
  json_.EndList();
}

void Writer::WriteMap(const Type& type, const void* map) {
  json_.BeginMap();
  type.walk(map, [&](const std::string& key, const void* member) {
    json_.Name(key);
    Write(type.element(), member);
  });
  json_.EndMap();
}

}  // namespace

std::string MiniJson::Serialize(const Type& type, const void* data, bool pretty,
                                std::span<const ObjectType> whiteTypes) {
  std::string text;
  Writer(text, pretty, whiteTypes).Write(type, data);
  return text;
}

std::string MiniJson::ToText(const Value& value) {
  // A text comes without the quotes and escapes that Serialize would give it.
  if (const auto* text = value.As<std::string>()) return *text;
  return value.IsNone() ? std::string() : Serialize(engine::TypeOf<Value>(), &value, false);
}

}  // namespace core
