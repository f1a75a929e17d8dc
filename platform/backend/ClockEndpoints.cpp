/*
 * Answers with the time as plain text, in seconds since 1970, and with the country that the setup
 * names, which is the same for every caller and not worked out from his address.
 */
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

// For devices that don't know yet which app they run.
std::string GetCountryWithProof(Backend& backend, const BackendForm& form) {
  const std::string& proof = backend.GetSetup().countryHash;
  // Without a countryHash in the setup everybody is refused, whatever he sends. The endpoint is
  // added as Open, so the proof is asked for here.
  if (proof.empty() || form.Get("hash") != proof) throw Refusal("notSigned", "the proof is missing", 403);
  return GetCountry(backend, form);
}

}  // namespace

void AddClock(Backend& backend) {
  backend.Add("/time/getServerSideTimestamp", &GetTime, Backend::Access::Open);
  backend.Add("/geo/getCountryWithIp", &GetCountry);
  backend.Add("/brimvelPlatform2/getCountryWithIP.php", &GetCountryWithProof, Backend::Access::Open);
}

}  // namespace platform
