/*
 * Turns the backend's JSON replies into values and error texts. The helpers raise an engine error
 * at the first thing that is wrong; the parsing methods catch it and give an empty value or an
 * error message instead, so that a bad reply doesn't throw at their callers. Require is the
 * exception and lets the error out.
 */
#include "framework/ResultParser.h"

#include "engine/base/Json.h"
#include "framework/BvDebug.h"
#include "framework/ParseApi.h"
#include "framework/Secrets.h"

namespace framework {
namespace {

using engine::Value;

constexpr std::string_view kServerTag = "Server";

Value ReadObject(std::string_view text) {
  auto read = engine::ReadJson(text);
  if (!read) throw engine::FormatError(read.Reason());
  if (!read->As<Value::Map>()) throw engine::FormatError("the reply is no JSON object");
  return std::move(*read);
}

// The reference points into the object, so the object has to outlive it.
const Value& GetMember(const Value& object, std::string_view name) {
  if (const Value* member = object.Members().Find(name)) return *member;
  throw engine::FormatError("\"" + std::string(name) + "\" is missing");
}

}  // namespace

// The reply goes through Secrets::Mask because this text is written to the log.
std::string HttpRequestResult::Format(std::string_view) const {
  return engine::Format(
      "isSuccess={0},requestResult={1},requestError={2},errorCode={3},errorMessage={4},errorDetails={5}",
      isSuccess, Secrets::Mask(requestResult), requestError, errorCode, errorMessage, errorDetails);
}

// isSuccess stays false unless the status is ok, so a reply of neither shape and one that can't be
// read both count as failures.
void ResultParser::ReadEnvelope(HttpRequestResult& result) {
  try {
    const Value reply = ReadObject(result.requestResult);
    const auto has = [&](std::string_view name) { return reply.Members().Contains(name); };
    if (has("status") && has("result") && has("timestamp")) {
      const auto* timestamp = reply["timestamp"].As<int64_t>();
      // Checked before isSuccess is set: a reply with a bad timestamp is no success, even with the
      // status ok.
      if (!timestamp) throw engine::CastError("\"timestamp\" is no integer");
      result.timestamp = *timestamp;
      result.isSuccess = reply["status"] == Value("ok");
    } else if (has("error")) {
      const Value& error = reply["error"];
      result.errorCode = ParseApi::ParseObject<std::string>(GetMember(error, "code"));
      result.errorMessage = ParseApi::ParseObject<std::string>(GetMember(error, "message"));
      result.errorDetails = ParseApi::ParseObject<std::string>(GetMember(error, "details"));
    }
  } catch (const engine::ConversionError& failure) {
    result.errorMessage = failure.what();
  }
}

const Value& ResultParser::Require(const Value& object, std::string_view name) {
  const Value& member = GetMember(object, name);
  if (member.IsNone()) throw engine::FormatError("\"" + std::string(name) + "\" is null");
  return member;
}

Value ResultParser::ParseDictionary(std::string_view response) {
  try {
    const Value reply = ReadObject(response);
    const Value& result = GetMember(reply, "result");
    return result.As<Value::Map>() ? result : Value();
  } catch (const engine::ConversionError& failure) {
    BvDebug::LogErrorFormat(kServerTag, "Parse server result failed: response = {0}, error = {1}",
                            Secrets::Mask(response), failure.what());
    return Value::Map();
  }
}

Value::List ResultParser::ParseDictionaryList(std::string_view response) {
  try {
    const Value reply = ReadObject(response);
    const auto* items = GetMember(reply, "result").As<Value::List>();
    if (!items) throw engine::CastError("\"result\" is no list");
    Value::List objects;
    // An item without members keeps its place as none, so that the list has as many entries as the
    // reply and the caller can report it.
    for (const Value& item : *items) objects.push_back(item.As<Value::Map>() ? item : Value());
    return objects;
  } catch (const engine::ConversionError& failure) {
    BvDebug::LogErrorFormat(kServerTag, "Parse server result failed: response = {0}, error = {1}",
                            Secrets::Mask(response), failure.what());
    return {};
  }
}

}  // namespace framework
