/*
 * Sends JSON text to the analytics backend, with the API key in a header. Single logs and batches
 * both pass through Send, which drops what is not worth a request and lets MakeRequest build the
 * rest. The key check builds a request of its own without a body, and the birth date question goes
 * straight to MakeRequest and answers with a promise.
 */
#include "analytics/Endpoints.h"

#include "core/JsonAuthority.h"
#include "core/WebRequests.h"
#include "framework/HttpRequest.h"

namespace analytics {
namespace {

// Anything shorter holds nothing.
constexpr size_t kLeastJson = 4;

// "/analytics/sendRawData" gets the backend put before it; an address with any other beginning, or
// an empty one, stays as it is.
std::string Complete(const std::string& address) {
  return address.starts_with('/') ? framework::HttpRequest::Backend() + address : address;
}

}  // namespace

engine::Http::Request Endpoints::MakeRequest(const std::string& address, std::string json) const {
  return {.method = "POST",
          .address = Complete(address),
          .headers = {{"x-zephra-cloud-api-key", APIKey}, {"Content-Type", "application/json"}},
          .body = std::move(json),
          .timeoutSeconds = static_cast<double>(Timeout)};
}

engine::Http::Id Endpoints::Send(const std::string& address, std::string json, Done done) const {
  // "{}" has two characters and stops here, {"a":1} has seven and goes out.
  if (address.empty() || json.size() < kLeastJson) return 0;
  return engine::Http::Send(MakeRequest(address, std::move(json)), std::move(done));
}

engine::Http::Id Endpoints::SendLog(std::string json, Done done) const {
  return Send(PostLog, std::move(json), std::move(done));
}

engine::Http::Id Endpoints::SendBatch(std::string json, Done done) const {
  return Send(PostLogBatch, std::move(json), std::move(done));
}

engine::Http::Id Endpoints::ValidateClient(Done done) const {
  if (VerifyAPI.empty() || APIKey.empty()) return 0;
  return engine::Http::Send({.address = Complete(VerifyAPI),
                             .headers = {{"x-zephra-cloud-api-key", APIKey}},
                             .timeoutSeconds = static_cast<double>(Timeout)},
                            std::move(done));
}

core::Promise<std::string> Endpoints::GetUserBirthdate(const std::string& deviceUuid,
                                                       int64_t birthDate) const {
  const engine::Value::Map question{{"device_uuid", deviceUuid}, {"birth_date", birthDate}};
  // This way goes around Send, so its checks of address and length don't apply.
  return core::WebRequests::PromiseText(
      MakeRequest(UserDatabase, core::JsonAuthority::Write(question, false)));
}

}  // namespace analytics
