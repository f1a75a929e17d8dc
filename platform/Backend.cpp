/*
 * Routes requests by path and keeps what it knows as JSON files in one folder. Answer prefers a
 * raw handler; otherwise AnswerForm checks path, method and signature, in this order, before the
 * endpoint runs. Whatever they throw as a Refusal becomes a reply with an "error", so endpoints
 * just return the body of their success.
 */
#include "platform/Backend.h"

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "platform/EditedFile.h"
#include "platform/FormSignature.h"
#include "platform/backend/Endpoints.h"

namespace platform {

using engine::Files;
using engine::Value;

const std::string& BackendForm::Get(std::string_view name, size_t mostBytes) const {
  const std::string* value = fields.Find(name);
  if (!value) throw Refusal("missing", "\"" + std::string(name) + "\" is missing");
  // Counted in bytes; a value of exactly mostBytes still passes.
  if (value->size() > mostBytes) throw Refusal("tooLong", "\"" + std::string(name) + "\" is too long");
  return *value;
}

Backend::Backend(Setup setup) : setup_(std::move(setup)) {
  // Of two that add the same path, the later one in this list wins.
  for (const auto add : {&AddClock, &AddAccounts, &AddSharedData, &AddCredits, &AddConfiguration,
                         &AddConfigurationPage, &AddAnalytics, &AddScores, &AddPages}) {
    add(*this);
  }
}

engine::HttpHandler Backend::Handler() {
  return engine::Callback<const engine::HttpQuery&, const engine::HttpAnswer&>::To<&Backend::Answer>(this);
}

void Backend::Add(std::string path, Endpoint endpoint, Access access) {
  endpoints_[path] = {std::move(endpoint), access};
}

void Backend::AddRaw(std::string path, engine::HttpHandler handler) {
  rawEndpoints_[path] = std::move(handler);
}

std::string Backend::Ok(const Value& result) {
  return engine::WriteJson(
      Value::Map{{"status", "ok"}, {"result", result}, {"timestamp", engine::Clock::UtcNow().UnixSeconds()}});
}

void Backend::Answer(const engine::HttpQuery& query, const engine::HttpAnswer& answer) {
  try {
    const engine::HttpHandler* raw = rawEndpoints_.Find(query.path);
    // A raw handler gets the request with neither its method nor a signature checked here.
    raw ? (*raw)(query, answer) : AnswerForm(query, answer);
  } catch (const Refusal& refusal) {
    // The status is 200 unless the Refusal names another, so a caller has to look for "error" in
    // the body.
    const Value::Map error{{"code", refusal.code}, {"message", refusal.what()}, {"details", ""}};
    answer.Send({.status = refusal.status, .body = engine::WriteJson(Value::Map{{"error", error}})});
  } catch (const engine::FileError& error) {
    constexpr int kNoRoom = 507;
    engine::Log::Warning(std::string("The backend can't keep what it was sent: ") + error.what());
    answer.Send({.status = kNoRoom});
  }
}

void Backend::AnswerForm(const engine::HttpQuery& query, const engine::HttpAnswer& answer) {
  const Entry* entry = endpoints_.Find(query.path);
  // An unknown path is a 404 even when the form is unsigned or comes by GET.
  if (!entry) return answer.Send({.status = 404});
  if (query.method != "POST") return answer.Send({.status = 405});
  // An open endpoint gets an empty app name, and its form is never looked at for a signature.
  const bool isOpen = entry->access == Access::Open;
  answer.Send(
      {.body = entry->endpoint(*this, {query.fields, isOpen ? std::string() : FindSender(query.fields)})});
}

const std::string& Backend::FindSender(const engine::Http::Fields& form) const {
  const std::string* publicKey = form.Find("publicKey");
  const std::string* hash = form.Find("hash");
  if (publicKey && hash) {
    engine::Http::Fields signedFields = form;
    // The hash can't cover itself, so it is left out of the copy; "publicKey" stays in and is
    // signed as well.
    signedFields.Remove("hash");
    for (const App& app : setup_.apps) {
      // The search goes on when only the public key fits. The name belongs to setup_, so the
      // reference outlives the form.
      if (app.publicKey == *publicKey && SignForm(signedFields, app.privateKey) == *hash) return app.name;
    }
  }
  throw Refusal("notSigned", "the request is not signed by a known app", 403);
}

std::string Backend::PathOf(std::string_view file) const {
  return Files::Join(setup_.folder, file);
}

void Backend::Describe(std::string_view subject, std::string_view sample) {
  samples_[subject] = *engine::ReadJson(sample);
}

Value Backend::Read(std::string_view subject) const {
  return ReadFile(std::string(subject) + ".json");
}

Value Backend::ReadFile(std::string_view file) const {
  // The subject ends at the first "-" or ".": "shared-12.json" gives "shared" and "credits.json"
  // gives "credits". A name with neither is taken whole.
  const Value* sample = samples_.Find(file.substr(0, file.find_first_of("-.")));
  return ReadEditedFile(PathOf(file), sample ? *sample : Value());
}

void Backend::Write(std::string_view subject, const Value& content) {
  Files::Write(PathOf(std::string(subject) + ".json"), engine::WriteJson(content, 2) + "\n");
}

void Backend::Forget(std::string_view subject) {
  Files::Delete(PathOf(std::string(subject) + ".json"));
}

}  // namespace platform
