/*
 * Parses a JSON file and walks it alongside a sample. The first difference ends the walk and
 * becomes the reason in the log, after which the file is set aside and the caller gets none.
 */
#include "platform/EditedFile.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace platform {
namespace {

using engine::Value;

std::string KindOf(const Value& value) {
  if (value.As<Value::Map>()) return "object";
  if (value.As<Value::List>()) return "list";
  if (value.As<int64_t>()) return "whole number";
  return value.As<std::string>() ? "text" : "other value";
}

std::string FindFaultAt(const std::string& place, const Value& value, const Value& sample) {
  // A none on either side fits, so a member that the sample doesn't know may hold anything.
  if (value.IsNone() || sample.IsNone()) return {};
  if (KindOf(value) != KindOf(sample)) return place + " is no " + KindOf(sample);
  for (const auto& [name, member] : value.Members()) {
    const Value& own = sample[name];
    // A member without a sample of its own is held against "*". With {"*": {"since": 0}}, the file
    // {"bob": {"since": "x"}} yields "its content/bob/since is no whole number".
    const std::string fault = FindFaultAt(place + "/" + name, member, own.IsNone() ? sample["*"] : own);
    if (!fault.empty()) return fault;
  }
  for (size_t i = 0; i < value.Items().size(); ++i) {
    // The sample's first item stands for every item.
    const std::string fault = FindFaultAt(place + "/" + std::to_string(i), value[i], sample[0]);
    if (!fault.empty()) return fault;
  }
  return {};
}

}  // namespace

Value ReadEditedFile(const std::string& path, const Value& sample) {
  if (!engine::Files::IsFile(path)) return {};
  auto content = engine::ReadJson(engine::Files::ReadText(path));
  const std::string fault = content ? FindFaultAt("its content", *content, sample) : content.Reason();
  if (fault.empty()) return std::move(*content);
  engine::Log::Error(path + " can't be used: " + fault);
  engine::Files::SetAside(path);
  return {};
}

}  // namespace platform
