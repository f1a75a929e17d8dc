/*
 * Runs a backend inside the program and leads the game's requests to it. One state for the run
 * holds the backend, the server and the flag that says whether it can be reached. Start picks one
 * of two roads: the direct one replaces the transport, the other makes a server, points
 * HttpRequest at it and steps it from the frame. Both end in AnswerIfReached, which hands the
 * request to the backend or hangs up.
 */
#include "framework/LocalBackend.h"

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/PerRun.h"
#include "engine/net/DirectTransport.h"
#include "engine/net/HttpServer.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "framework/CountryLookup.h"
#include "framework/FlightWriter.h"
#include "framework/GlobalContext.h"
#include "framework/HttpRequest.h"
#include "framework/Paths.h"
#include "platform/backend/EventCalendar.h"

namespace framework {
namespace {

// The private key is its three parts joined in the order 1, 2, 3.
platform::Backend::App Describe(const PlatformData& platform) {
  return {.name = platform.appName,
          .publicKey = platform.publicKey,
          .privateKey = platform.privateKey1 + platform.privateKey2 + platform.privateKey3,
          .analyticsKey = platform.zephraCloudApiKey};
}

std::string WriteConfiguration() {
  FlightWriter tables;
  tables.AddFolder("tables", [](const std::string& name, const std::string& csv) {
    // LiveEventConfig alone is changed on the way, by the time at which the tables are written;
    // other tables pass as they are.
    return name == "LiveEventConfig" ? platform::RepeatEveryYear(csv, engine::Clock::UtcNow()) : csv;
  });
  return tables.Write();
}

std::string WriteCrossPromotion() {
  FlightWriter tables(/*hasKeys=*/false);
  tables.AddFolder("crossPromo");
  return tables.Write();
}

struct State {
  // Both table writers are handed over as functions, not as finished text. A neighbour table is
  // found by name: "Prices" would be read from "neighbours/Prices.csv".
  platform::Backend backend{{
      .folder = Paths::Combine(Paths::RootDirectory(), "backend"),
      .apps = {Describe(GlobalContext::Environment().android), Describe(GlobalContext::Environment().ios)},
      .configuration = &WriteConfiguration,
      .crossPromotion = &WriteCrossPromotion,
      .country = engine::Device::Current().Country(),
      .countryHash = CountryLookup::Hash(),
      .neighbours =
          [](const std::string& table) { return engine::Content::Read("neighbours/" + table + ".csv"); },
  }};
  // Stays null on the direct road. StepServer uses it without a check, so it has to be set before
  // that callback is added.
  std::unique_ptr<engine::HttpServer> server;
  bool isReached = true;
};
engine::PerRun<State> state;

void AnswerIfReached(const engine::HttpQuery& query, const engine::HttpAnswer& answer) {
  // The flag is read at each request, so SetReached works in the middle of a run without another
  // Start.
  state->isReached ? state->backend.Handler()(query, answer) : answer.HangUp();
}

void StepServer() {
  state->server->Step();
}

}  // namespace

void LocalBackend::Start(Road road) {
  // Leaves before anything is changed, so the transport and the backend's address stay as they
  // were.
  if (!HttpRequest::Backend().starts_with("http://127.0.0.1")) return;
  if (road == Road::Direct) {
    engine::Http::SetTransport(std::make_unique<engine::DirectTransport>(&AnswerIfReached));
    return;
  }
  // A whole table of the configuration comes in the address of a page.
  state->server =
      std::make_unique<engine::HttpServer>(&AnswerIfReached, 0, engine::HttpServer::Limits{.head = 1 << 18});
  // The address is asked of the server itself, so this can't come before the server is made.
  HttpRequest::SetBackend(state->server->Address());
  engine::Frame::On(engine::FramePart::Outside) += engine::Callback<>::To<&StepServer>();
}

void LocalBackend::SetReached(bool isReached) {
  state->isReached = isReached;
}

platform::Backend& LocalBackend::Get() {
  return state->backend;
}

}  // namespace framework
