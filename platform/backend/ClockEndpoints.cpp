#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "platform/backend/Endpoints.h"

namespace platform {
namespace {

std::string GetTime(Backend&, const BackendForm&) {
  return engine::Format("timestamp={0};;;", engine::Clock::UtcNow().UnixSeconds());
}

std::string GetCountry(Backend& backend, const BackendForm&) {
  return Backend::Ok(engine::Value::Map{{"countryCode", backend.GetSetup().country}});
}

}  // namespace

void AddClock(Backend& backend) {
  backend.Add("/time/getServerSideTimestamp", &GetTime, Backend::Access::Open);
  backend.Add("/geo/getCountryWithIp", &GetCountry);
}

}  // namespace platform
