#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Value.h"

namespace framework {

// What the backend answered. Results of calls that return more derive from it.
struct HttpRequestResult {
  bool isSuccess = false;  // the backend itself said "ok"
  int64_t timestamp = 0;
  std::string errorCode;
  std::string errorMessage;
  std::string errorDetails;
  std::string requestResult;  // the reply as it came
  std::string requestError;

  std::string Format(std::string_view = {}) const;
};

// Replies are JSON: {"status":"ok","result":...,"timestamp":1} or
// {"error":{"code":...,"message":...,"details":...}}.
class ResultParser {
 public:
  // The three arguments are those of HttpRequest's callback.
  template <class T>
  static T ParseResult(bool isSuccess, const std::string& resultText, const std::string& errorText) {
    T result;
    result.requestResult = resultText;
    result.requestError = errorText;
    if (isSuccess) ReadEnvelope(result);
    return result;
  }

  // The members of the reply's "result"; none when it has no members, empty when the reply can't be read.
  static engine::Value ParseDictionary(std::string_view response);
  // The items of the reply's "result", those without members as none.
  static engine::Value::List ParseDictionaryList(std::string_view response);
  // A member that has to be there. Raises an engine::FormatError when it is missing or null.
  static const engine::Value& Require(const engine::Value& object, std::string_view name);

 private:
  static void ReadEnvelope(HttpRequestResult& result);
};

}  // namespace framework
