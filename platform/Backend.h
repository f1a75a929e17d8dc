#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Object.h"
#include "engine/base/Value.h"
#include "engine/net/HttpHandler.h"

namespace platform {

// Why the backend doesn't do what it was asked for, which its caller gets as the reply's "error".
struct Refusal : std::runtime_error {
  Refusal(std::string code, const std::string& message, int status = 200)
      : runtime_error(message), code(std::move(code)), status(status) {}

  std::string code;
  int status;
};

// What was sent to an endpoint.
struct BackendForm {
  // Raises a Refusal when the field is missing or longer than that.
  const std::string& Get(std::string_view name, size_t mostBytes = 256) const;

  const engine::Http::Fields& fields;
  std::string app;  // the one whose key the form is signed with
};

// The maker's backend, small enough to run beside the game or within it. It answers who signs with an app's
// key, and remembers everything in a folder.
//
//   platform::Backend backend({.folder = folder, .apps = {{"com.brimvel.pebbleford", "public", "private"}}});
//   engine::HttpServer server(backend.Handler());                     for a game anywhere on this machine
//   engine::Http::SetTransport(
//       std::make_unique<engine::DirectTransport>(backend.Handler()));  for this one, without a network
//
// What else it shall do is an endpoint more, see platform/backend/Endpoints.h.
class Backend : public engine::Object {
 public:
  struct App {
    std::string name;
    std::string publicKey;
    std::string privateKey;
    std::string analyticsKey;  // for what comes with a key in its header instead of a signature
  };
  struct Setup {
    std::string folder;
    std::vector<App> apps;
    // Replies with tables, for as long as the folder has no "flight.txt" and no "crossPromoFlight.txt".
    std::function<std::string()> configuration;
    std::function<std::string()> crossPromotion;
    std::string country = "US";  // where all callers are
    std::string countryHash;     // what proves that a device may ask for it
    // The tables "people" and "pace" of those who play along in the rankings; nobody does without it.
    std::function<std::string(const std::string& table)> neighbours;
  };
  // Gives the body of the reply.
  using Endpoint = std::function<std::string(Backend& backend, const BackendForm& form)>;
  enum class Access { Signed, Open };

  explicit Backend(Setup setup);

  // Does nothing any more once the backend is gone.
  engine::HttpHandler Handler();

  // Takes the place of an earlier endpoint at that path.
  void Add(std::string path, Endpoint endpoint, Access access = Access::Signed);
  // For what is no signed form. Whoever answers may raise a Refusal.
  void AddRaw(std::string path, engine::HttpHandler handler);
  // The body that says "ok".
  static std::string Ok(const engine::Value& result);

  const Setup& GetSetup() const { return setup_; }

  // What the files of a subject have to look like, as a sample in JSON, see EditedFile.h. That of "shared-ID"
  // is "shared".
  void Describe(std::string_view subject, std::string_view sample);
  // What it knows of a subject, such as "credits": a JSON file that may be edited by hand at any time. None
  // when there is nothing, or nothing that can be used.
  engine::Value Read(std::string_view subject) const;
  void Write(std::string_view subject, const engine::Value& content);
  void Forget(std::string_view subject);
  std::string PathOf(std::string_view file) const;
  // Any other file of JSON that stands there, by its whole name.
  engine::Value ReadFile(std::string_view file) const;

 private:
  struct Entry {
    Endpoint endpoint;
    Access access;
  };

  void Answer(const engine::HttpQuery& query, const engine::HttpAnswer& answer);
  void AnswerForm(const engine::HttpQuery& query, const engine::HttpAnswer& answer);
  // Raises a Refusal when the form is not signed by any app.
  const std::string& FindSender(const engine::Http::Fields& form) const;

  Setup setup_;
  engine::OrderedMap<std::string, Entry> endpoints_;
  engine::OrderedMap<std::string, engine::HttpHandler> rawEndpoints_;
  engine::OrderedMap<std::string, engine::Value> samples_;
};

}  // namespace platform
