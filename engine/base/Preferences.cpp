/*
 * Keeps named values in memory and stores them as JSON in the data folder. The first access in a
 * run loads the file; setting and deleting change only the map and mark it, and Flush writes it
 * when it is marked. ResetStatics() drops the store with whatever wasn't flushed, and the next
 * access reads the file again.
 */
#include "engine/base/Preferences.h"

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace engine {
namespace {

struct Store {
  Value::Map values;
  bool isChanged = false;
};

std::string Path() {
  return Files::Join(Folders::Data(), "preferences.json");
}

// Turns a FileError into a Failure, so that Load has one path for all content it can't use.
Result<Value> Read() {
  try {
    return ReadJson(Files::ReadText(Path()));
  } catch (const FileError& error) {
    return Failure{error.what()};
  }
}

// Gives an empty store when the file is missing or unusable, even if setting it aside fails too.
Store Load() {
  if (!Files::Exists(Path())) return {};
  auto content = Read();
  if (content && content->As<Value::Map>()) return {std::move(*content->As<Value::Map>())};
  const std::string reason = content ? "the file holds something else" : content.Reason();
  try {
    // The old file is moved away before anything else is stored, or the next Flush would write
    // over it.
    Log::Error("The preferences can't be read and begin anew, the old ones are kept in \"" +
               Files::SetAside(Path()) + "\": " + reason);
  } catch (const FileError& error) {
    Log::Exception(error);
  }
  return {};
}

PerRun<Store> store(&Load);

void Set(std::string_view key, Value value) {
  Value& held = store->values[key];
  // Setting the same value again leaves the mark alone, so that it causes no write.
  if (held.GetKind() == value.GetKind() && held == value) return;
  held = std::move(value);
  store->isChanged = true;
}

// Whether a number was set as an int or a float doesn't show in the file.
std::optional<double> Number(std::string_view key) {
  const Value* value = store->values.Find(key);
  return value && value->IsNumber() ? std::optional(value->To<double>()) : std::nullopt;
}

}  // namespace

bool Preferences::Has(std::string_view key) {
  return store->values.Contains(key);
}

int Preferences::GetInt(std::string_view key, int otherwise) {
  const auto number = Number(key);
  // The range is checked before the cast, which is undefined for a number that doesn't fit: 3e9
  // gives the default, while 2.7 is cut to 2.
  return number && *number >= INT32_MIN && *number <= INT32_MAX ? static_cast<int>(*number) : otherwise;
}

float Preferences::GetFloat(std::string_view key, float otherwise) {
  const auto number = Number(key);
  return number ? static_cast<float>(*number) : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
  const Value* value = store->values.Find(key);
  const auto* text = value ? value->As<std::string>() : nullptr;
  return text ? *text : std::string(otherwise);
}

void Preferences::SetInt(std::string_view key, int value) {
  Set(key, value);
}

void Preferences::SetFloat(std::string_view key, float value) {
  Set(key, value);
}

void Preferences::SetText(std::string_view key, std::string_view value) {
  Set(key, value);
}

void Preferences::Delete(std::string_view key) {
  if (store->values.Remove(key)) store->isChanged = true;
}

void Preferences::DeleteAll() {
  // Worked out before the map is cleared. An earlier mark stays, since the map may be empty by
  // deletions that the file doesn't know yet.
  store->isChanged = store->isChanged || !store->values.empty();
  store->values.clear();
}

bool Preferences::Flush() {
  if (!store->isChanged) return true;
  try {
    Files::Write(Path(), WriteJson(store->values, 2));
    // Reached only when the write didn't throw; otherwise the mark stays, which makes the result
    // false and the next call write.
    store->isChanged = false;
  } catch (const FileError& error) {
    Log::Error("The preferences can't be written: " + std::string(error.what()));
  }
  return !store->isChanged;
}

}  // namespace engine
