/*
 * Keeps named values in a JSON map and hides numbers by storing them with a random offset. The
 * typed reads and writes of the header end in GetMasked and SetMasked for numbers, and in GetText
 * and SetText for the rest. Writes go through Entries, which drops the cached text that Serialize
 * makes again on demand. Sets also stamp the document with the time, while Merge and Extract take
 * over stored entries unchanged, offsets included. Without a map, reads give defaults and sets
 * raise.
 */
#include "framework/SaveData.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SaveKeys.h"

namespace framework {
namespace {

using engine::Value;

constexpr std::string_view kStamp = SaveKeys::SAVE_DATA_LAST_UPDATE_TIME;
constexpr int kOffsetLimit = 9999;

// The entries that belong to a key.
class EntryNames {
 public:
  // For Level the offset's entry is __Level, and the value's is the same text without its first
  // character, _Level. Both views point into offset_, so they must not outlive this object. A key
  // must not begin with an underscore itself: the value of _Level would stand under __Level, the
  // offset of Level.
  explicit EntryNames(std::string_view key) : offset_("__") { offset_ += key; }
  std::string_view ForValue() const { return std::string_view(offset_).substr(1); }
  std::string_view ForOffset() const { return offset_; }

 private:
  std::string offset_;
};

// What masked numbers are kept as.
template <class T>
using Wide = std::conditional_t<std::is_floating_point_v<T>, double, int64_t>;

// Near the top of its type a number is made smaller, so that the sum still fits.
template <class T>
bool IsNearTop(T value) {
  // An int32_t above 2147483647 - 10000 = 2147473647 counts as near the top. Of floating-point
  // values only those that are not below the maximum do, infinity and NaN among them.
  if constexpr (std::is_same_v<T, bool>)
    return false;
  else if constexpr (std::is_floating_point_v<T>)
    return !(value < std::numeric_limits<T>::max());
  else
    return value > std::numeric_limits<T>::max() - (kOffsetLimit + 1);
}

// A whole double comes back from the text as an integer.
template <class T>
T Unmask(const Value& value, const Value& offset) {
  const auto read = [](const Value& entry) {
    if (entry.As<int64_t>()) return entry.To<Wide<T>>();
    if (std::is_floating_point_v<T> && entry.As<double>()) return entry.To<Wide<T>>();
    throw engine::CastError("\"" + entry.Format() + "\" is no number of that kind");
  };
  const auto sum = read(value);
  const auto part = read(offset);
  // True is kept as offset + 1: 501 over 500 is true, 500 over 500 is false.
  if constexpr (std::is_same_v<T, bool>) return sum > part;
  if constexpr (std::is_floating_point_v<T>) return static_cast<T>(sum - part);
  // 4218 - 4211 = 7. Subtracted without sign, because entries that don't belong together, such as
  // the lowest int64_t and 1, would overflow a signed subtraction, which is undefined.
  return static_cast<T>(static_cast<uint64_t>(sum) - static_cast<uint64_t>(part));
}

template <class T>
bool HaveSame(const SaveData& first, const SaveData& second, std::string_view key, bool showDebugInfo) {
  const T value = first.Get(key, T());
  const T otherValue = second.Get(key, T());
  if (value != otherValue && showDebugInfo) {
    engine::Log::Info(engine::Format("[SaveDataHelper] key={0},{1}1={2},{1}2={3}", key, engine::TypeName<T>(),
                                     value, otherValue));
  }
  return value == otherValue;
}

// As what both documents keep the entries of a masked number; nothing when one of them lacks an entry.
std::vector<engine::Kind> FindKinds(const EntryNames& names, const Value::Map& first,
                                    const Value::Map& second) {
  std::vector<engine::Kind> kinds;
  for (const Value::Map* map : {&first, &second}) {
    for (const std::string_view entry : {names.ForOffset(), names.ForValue()}) {
      const Value* found = map->Find(entry);
      if (!found || found->IsNone()) {
        engine::Log::Error(engine::Format("[SaveDataHelper] only one save holds {0}", entry));
        return {};
      }
      kinds.push_back(found->GetKind());
    }
  }
  return kinds;
}

// A number with decimals is kept as a double. What of it is whole, it or its offset, comes back from the text
// as an integer.
bool HaveSameNumber(const SaveData& first, const SaveData& second, std::string_view key,
                    const std::vector<engine::Kind>& kinds, bool showDebugInfo) {
  // 7.5 with the offset 4211 is read back as the double 4218.5 and the integer 4211, so the kinds
  // are mixed. Compared as floats, the last digits in which sums with different offsets may differ
  // usually round away.
  const bool isMixed = std::ranges::count(kinds, kinds[0]) != std::ssize(kinds);
  if (isMixed) return HaveSame<float>(first, second, key, showDebugInfo);
  if (kinds[0] == engine::Kind::Double) return HaveSame<double>(first, second, key, showDebugInfo);
  return kinds[0] != engine::Kind::Int64 || HaveSame<int64_t>(first, second, key, showDebugInfo);
}

}  // namespace

SaveData::SaveData(const std::optional<std::string>& json) {
  if (!json) {
    rawData_ = Value::Map();
    return;
  }
  // Text that parses but holds no object, such as null or a list, leaves rawData_ as none without
  // a word in the log; Unreadable relies on that.
  auto read = engine::ReadJson(*json);
  if (!read) {
    BvDebug::LogError(kSaveDataTag, "Save data failed! error=" + read.Reason());
  } else if (read->As<Value::Map>()) {
    rawData_ = std::move(*read);
  }
}

std::string SaveData::Serialize() const {
  if (text_.empty()) engine::JsonWriter(text_).Write(rawData_);
  return text_;
}

// Each change has to come through here, or Serialize returns text from before it. For the same
// reason no reference from it may be written to after a later Serialize.
engine::Value::Map& SaveData::Entries() {
  text_.clear();
  if (auto* entries = rawData_.As<Value::Map>()) return *entries;
  throw std::logic_error("a save document that could not be read is not to be written to");
}

bool SaveData::HasKey(std::string_view key) const {
  return Map() && Map()->Contains(EntryNames(key).ForValue());
}

std::vector<std::string> SaveData::Keys() const {
  std::vector<std::string> keys;
  if (!Map()) return keys;
  for (const auto& [name, value] : *Map()) {
    // _Level gives Level; __Level is its offset and no key.
    if (name.starts_with("_") && !name.starts_with("__")) keys.push_back(name.substr(1));
  }
  return keys;
}

bool SaveData::DeleteKey(std::string_view key) {
  const EntryNames names(key);
  Entries().Remove(names.ForOffset());
  return Entries().Remove(names.ForValue());
}

void SaveData::DeleteAll() {
  if (Map()) Entries().clear();
}

void SaveData::Merge(const SaveData& saveData, bool changeUpdatedTime) {
  if (!Map() || !saveData.Map()) return;
  for (const auto& [name, value] : *saveData.Map()) {
    if (name == kStamp) continue;
    // Entries copied before the clash stay, so a caller that catches this is left with a part of
    // the other document.
    if (Map()->Contains(name)) throw std::invalid_argument("both documents hold \"" + name + "\"");
    Entries()[name] = value;
  }
  if (changeUpdatedTime) UpdateTimestamp();
}

std::optional<SaveData> SaveData::Extract(std::string_view key) {
  // Ends here for an unreadable document too, which would raise in Entries below.
  if (!HasKey(key)) return std::nullopt;
  SaveData extracted;
  const EntryNames names(key);
  for (const std::string_view name : {names.ForValue(), names.ForOffset()}) {
    // A text has no offset entry. The entries are only moved out of here; DeleteKey below removes
    // what is left of them.
    if (Value* entry = Entries().Find(name)) extracted.Entries()[name] = std::move(*entry);
  }
  DeleteKey(key);
  UpdateTimestamp();
  return extracted;
}

bool SaveData::CheckEqual(const SaveData& other, bool showDebugInfo) const {
  const auto tell = [&](const std::string& text) {
    if (showDebugInfo) engine::Log::Info("[SaveDataHelper] " + text);
    return false;
  };
  if (!Map() || !other.Map()) {
    return tell(engine::Format("rawData1={0},saveDataObj={1}", Map() ? "map" : "", other.Map() ? "map" : ""));
  }
  // What is left when all masked numbers are taken out, since those differ by their offsets.
  Value::Map rest = *Map();
  Value::Map otherRest = *other.Map();
  rest.Remove(kStamp);
  otherRest.Remove(kStamp);
  if (rest.size() != otherRest.size()) {
    return tell(engine::Format("rawData1.Count={0},rawData2.Count={1}", rest.size(), otherRest.size()));
  }
  // Goes over the document itself, because rest loses entries on the way. The level 7 may be 4218
  // and 4211 here but 107 and 100 there: the numbers are compared unmasked, then their entries
  // leave both copies.
  for (const auto& [name, value] : *Map()) {
    if (!name.starts_with("__")) continue;
    const std::string_view key = std::string_view(name).substr(2);
    const EntryNames names(key);
    const std::vector<engine::Kind> kinds = FindKinds(names, rest, otherRest);
    if (kinds.empty() || !HaveSameNumber(*this, other, key, kinds, showDebugInfo)) return false;
    for (Value::Map* map : {&rest, &otherRest}) {
      map->Remove(names.ForOffset());
      map->Remove(names.ForValue());
    }
  }
  // A masked number that only the other document holds is still in its copy here, so the texts
  // differ then.
  const std::string text = engine::WriteJson(std::move(rest));
  const std::string otherText = engine::WriteJson(std::move(otherRest));
  return text == otherText || tell("Serialize1=" + text + ",Serialize2=" + otherText);
}

engine::DateTime SaveData::LastUpdateTime() const {
  const auto unknown = engine::DateTime::UnixEpoch().WithZone(engine::DateTime::Zone::Unspecified);
  const Value* ticks = Map() ? Map()->Find(kStamp) : nullptr;
  if (!ticks) return unknown;
  try {
    return engine::DateTime(ParseApi::ParseObject<int64_t>(*ticks));
  } catch (const engine::ConversionError& failure) {
    BvDebug::LogErrorFormat(kSaveDataTag, "Parse last update time failed, error = {0}", failure.what());
    return unknown;
  }
}

void SaveData::UpdateTimestamp() {
  if (EnableLastUpdateTime) Entries()[kStamp] = engine::Clock::LocalNow().Ticks();
}

template <class T>
T SaveData::GetMasked(std::string_view key, T defaultValue) const {
  const std::string& kind = engine::TypeName<T>();
  const EntryNames names(key);
  const Value* value = Map() ? Map()->Find(names.ForValue()) : nullptr;
  const Value* offset = value ? Map()->Find(names.ForOffset()) : nullptr;
  // Both entries have to be there, so a text read as a number counts as missing and gives the
  // default.
  if (!offset) {
    WarnOfMissing(kind, key);
    return defaultValue;
  }
  try {
    return Unmask<T>(*value, *offset);
  } catch (const engine::ConversionError& failure) {
    ReportFailure("Parse", kind, key, failure.what());
    return defaultValue;
  }
}
// Get and Set in the header only see the declaration, so each arithmetic type they pass on has to
// be listed here or it won't link. Enumerations come as int32_t, dates as int64_t ticks.
template bool SaveData::GetMasked(std::string_view, bool) const;
template int32_t SaveData::GetMasked(std::string_view, int32_t) const;
template int64_t SaveData::GetMasked(std::string_view, int64_t) const;
template float SaveData::GetMasked(std::string_view, float) const;
template double SaveData::GetMasked(std::string_view, double) const;

template <class T>
void SaveData::SetMasked(std::string_view key, T value) {
  const int sign = IsNearTop(value) ? -1 : 1;
  // Near the top the offset is negative, so that the sum stays inside the type. The bounds leave
  // out 0, which would show the value as it is.
  const Wide<T> offset = engine::Random::Aside().Range(sign, sign * kOffsetLimit);
  const EntryNames names(key);
  Entries()[names.ForValue()] = static_cast<Wide<T>>(value) + offset;
  Entries()[names.ForOffset()] = offset;
  UpdateTimestamp();
}
template void SaveData::SetMasked(std::string_view, bool);
template void SaveData::SetMasked(std::string_view, int32_t);
template void SaveData::SetMasked(std::string_view, int64_t);
template void SaveData::SetMasked(std::string_view, float);
template void SaveData::SetMasked(std::string_view, double);

std::optional<std::string> SaveData::GetText(std::string_view key, std::string_view kind) const {
  const Value* value = Map() ? Map()->Find(EntryNames(key).ForValue()) : nullptr;
  if (!value) {
    WarnOfMissing(kind, key);
    return std::nullopt;
  }
  // A null under the key is reported as an error, whereas a missing key only gets the optional
  // warning.
  if (value->IsNone()) {
    ReportFailure("Parse", "string", key, "the text is missing");
    return std::nullopt;
  }
  return value->Format();
}

void SaveData::SetText(std::string_view key, std::string text) {
  Entries()[EntryNames(key).ForValue()] = std::move(text);
  UpdateTimestamp();
}

void SaveData::WarnOfMissing(std::string_view kind, std::string_view key) {
  if (!GlobalContext::Environment().saveKeyNotFoundWarning) return;
  BvDebug::LogWarningFormat(kSaveDataTag, "Get {0} data failed! key={1}", kind, key);
}

void SaveData::ReportFailure(std::string_view action, std::string_view kind, std::string_view key,
                             std::string_view failure) {
  BvDebug::LogErrorFormat(kSaveDataTag, "{0} {1} data failed! key={2},error={3}", action, kind, key, failure);
}

}  // namespace framework
