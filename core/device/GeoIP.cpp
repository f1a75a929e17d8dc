/*
 * Looks up the country over HTTP, one request at a time, and shares one promise among all who ask.
 * Fetch() sends the question; OnReply() then either has Remember() publish and store the country
 * or has Refuse() turn the success into a failure. FetchIfStale() answers from the preferences
 * while they are young enough, and otherwise lets HandOver() wait for the reply on scene updates.
 * The state lasts for one run, the stored country and its time longer. SetService() has to come
 * before the first request.
 */
#include "core/device/GeoIP.h"

#include "core/ActiveScene.h"
#include "core/DateTimes.h"
#include "core/Exceptions.h"
#include "core/JsonAuthority.h"
#include "core/WebRequests.h"
#include "core/device/LittleBirdie.h"
#include "engine/base/Clock.h"

namespace core {
namespace {

using engine::Callback;
using engine::Preferences;

// Remember() writes this key and the next together and Reset() deletes both. Renaming one loses
// what earlier runs have stored.
constexpr const char* CACHED = "DeviceSpy.GeoIP.Cached";
constexpr const char* FETCHED_AT = "DeviceSpy.GeoIP.FetchedAt";

struct State {
  DeviceSpy::GeoIP::Service service;
  engine::Http::Id request = 0;  // 0 when nothing is on its way, or waits to be handed over
  Promise<std::string> promise;
};
engine::PerRun<State> state;

// Runs when the outcome is handed over, whether good or bad. Until then the request stays set,
// which is how FetchIfStale() knows of an answer still waiting.
void OnCompleted() {
  state->request = 0;
}

// Not a frame task: those end with their scene, and the first answer comes while the next one is loaded.
void HandOver() {
  // Called on each update until the promise is settled. It leaves the list before awaiting, so
  // that a callback which starts another lookup can join the list again without being taken off
  // here.
  if (!state->promise.IsCompleted()) return;
  ActiveScene::OnUpdate() -= Callback<>::To<&HandOver>();
  state->promise.AwaitBlocking();
}

// What has succeeded has to be forgotten before it can fail.
void Refuse(const std::string& why) {
  state->promise.Forget().FailWith(UnanticipatedException(why));
}

// Called only for an accepted country. A refused reply leaves the old country and its time as they
// were, so its age keeps growing and the next call may ask again.
void Remember(const std::string& country) {
  DeviceSpy::LittleBirdie::CountryISOString = country;
  Preferences::SetText(CACHED, country);
  // In UTC, so that travelling to another time zone doesn't change the age.
  DateTimes::SetPlayerPref(engine::Clock::UtcNow(), FETCHED_AT);
  Preferences::Flush();
}

void OnReply(const std::string& reply) {
  // A reply that is no JSON object, has no "result" or has no text as its country code ends in a
  // null pointer here, and all of them are refused alike.
  const auto content = JsonAuthority::ReadDictionary(reply);
  const engine::Value* result = content ? content->Find("result") : nullptr;
  const auto* country = result ? (*result)["countryCode"].As<std::string>() : nullptr;
  if (!country || country->empty()) {
    Refuse("Either server returned funky json... or we forgot how to parse it.");
  } else if (country->size() < 2 || country->size() > 5) {
    Refuse("GeoIP: funky geo returned? \"" + *country + "\"");
  } else {
    Remember(*country);
  }
}

}  // namespace

void DeviceSpy::GeoIP::SetService(Service service) {
  state->service = std::move(service);
}

std::optional<std::string> DeviceSpy::GeoIP::CachedValue() {
  return Preferences::Has(CACHED) ? std::optional(Preferences::GetText(CACHED)) : std::nullopt;
}

engine::DateTime DeviceSpy::GeoIP::LastFetchedAt() {
  return DateTimes::GetPlayerPref(FETCHED_AT);
}

// Negative when the clock has been set back to before the last answer; FetchIfStale() relies on
// seeing that.
TimeInterval DeviceSpy::GeoIP::TimeSinceLastFetched() {
  return TimeInterval(engine::Clock::UtcNow() - LastFetchedAt()).RoundToInterval(TimeInterval::Second);
}

// An answer that has arrived but has not been handed over no longer counts as fetching, though the
// request is still set.
bool DeviceSpy::GeoIP::IsFetching() {
  return state->request != 0 && !state->promise.IsCompleted();
}

bool DeviceSpy::GeoIP::HasFetched() {
  return Preferences::Has(FETCHED_AT);
}

// False as well when somebody has set another country through LittleBirdie since.
bool DeviceSpy::GeoIP::IsUsed() {
  const std::string country = CountryISOString();
  return !country.empty() && country == CachedValue();
}

Promise<std::string> DeviceSpy::GeoIP::FetchIfStale(TimeInterval staleAfter, int timeout) {
  if (IsFetching()) return state->promise;
  // An answer that nobody has taken yet is as good as any.
  if (state->request != 0) state->promise.AwaitBlocking();
  // Read only after the waiting answer has been taken, since that may just have stored a newer
  // country and time.
  const auto cached = CachedValue();
  // With a limit of 30 days an age of 10 days is answered from the store. A limit of zero always
  // asks, as no age is both at least zero and below it.
  const TimeInterval age = TimeSinceLastFetched();
  // One from the future was written down on a wrong date, and would stay until that comes.
  if (cached && age >= TimeInterval::Zero && age < staleAfter) {
    LittleBirdie::CountryISOString = *cached;
    // The shared promise may still hold the outcome of an earlier lookup, so it is cleared before
    // it is completed again.
    state->promise.Reset();
    return state->promise.CompleteWith(*cached);
  }
  Fetch(timeout);
  // Nothing is under way when there is no address or the request couldn't start, and then there is
  // nothing to hand over.
  if (IsFetching()) ActiveScene::OnUpdate() += Callback<>::To<&HandOver>();
  return state->promise;
}

Promise<std::string> DeviceSpy::GeoIP::Fetch(int timeout) {
  if (IsFetching()) return state->promise;
  Promise<std::string>& promise = state->promise;
  promise.Reset();
  const Service& service = state->service;
  if (service.address.empty()) return promise.Forget();
  // Puts the request's number into the state. A reply that contains "error" in quotes fails the
  // promise, even when it names a country too.
  WebRequests::PromiseText(
      {.method = "POST",
       .address = service.address,
       .form = {{"appName", ""}, {"ipAddress", ""}, {"timestamp", ""}, {"hash", service.hash}},
       .timeoutSeconds = static_cast<double>(timeout)},
      "\"error\"", promise, &state->request);
  if (state->request == 0) return promise;
  promise.Completed(Callback<>::To<&OnCompleted>());
  promise.Succeeded(Callback<const std::string&>::To<&OnReply>());
  return promise;
}

void DeviceSpy::GeoIP::AbortFetch() {
  if (state->request == 0) return;
  // The number is cleared before the abort, so that IsFetching() is already false for whatever the
  // abort sets off.
  engine::Http::Abort(std::exchange(state->request, 0));
  // Those who wait still get an end to their promise, and awaiting it runs their callbacks now.
  // Only then is it cleared for the next lookup.
  if (!state->promise.IsCompleted()) state->promise.Forget();
  state->promise.AwaitBlocking();
  state->promise.Reset();
}

void DeviceSpy::GeoIP::Reset() {
  // Has to come first: an answer still waiting is handed over by this and would store its country
  // again after the deletions.
  AbortFetch();
  // Keep() changes the fact without telling the listeners.
  LittleBirdie::CountryISOString.Keep({});
  Preferences::Delete(CACHED);
  Preferences::Delete(FETCHED_AT);
  Preferences::Flush();
}

}  // namespace core
