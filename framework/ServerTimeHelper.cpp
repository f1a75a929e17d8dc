/*
 * Keeps the backend's time as a pair: the timestamp that was read and the engine's real time at
 * that moment. Later times are the timestamp plus what the engine has counted since, so the
 * device's date has no part in them. Callers wait in one list, which the next successful request
 * empties, whoever made it.
 */
#include "framework/ServerTimeHelper.h"

#include "engine/base/Errors.h"
#include "engine/base/Pattern.h"
#include "engine/scene/Time.h"
#include "framework/BvDebug.h"
#include "framework/HttpRequest.h"
#include "framework/TimeApi.h"

namespace framework {
namespace {

constexpr std::string_view kServerTimeTag = "ServerTime";

}  // namespace

int64_t ServerTimeHelper::ServerTimestamp() const {
  if (!isServerTimeSynced_) {
    BvDebug::LogError(kServerTimeTag, "Server time is not synced yet, ServerTimestamp won't be correct");
  }
  // The cast cuts off the fraction: 10.7 seconds after a timestamp of 100 this gives 110.
  return lastSyncServerTimestamp_ + static_cast<int64_t>(engine::Time::RealNow() - lastSyncEngineRealtime_);
}

engine::DateTime ServerTimeHelper::ServerDateTime() const {
  if (!isServerTimeSynced_) {
    BvDebug::LogError(kServerTimeTag, "Server time is not synced yet, ServerDateTime won't be correct");
  }
  return TimeApi::UnixTimeStampToDateTime(ServerTimestamp(), false);
}

engine::DateTime ServerTimeHelper::LocalDateTime() const {
  return ServerDateTime().ToLocal();
}

void ServerTimeHelper::GetServerTime(Callback callback) {
  // Enlisted before the request goes out, so that an answer can't come before its callback is in
  // the list.
  if (callback) onServerTimeSyncedCallback_ += engine::Callback<>(this, std::move(callback));
  HttpRequest::Send(
      CorvexConsts::API_GET_SERVER_SIDE_TIMESTAMP, {{"format", "unixstamp"}},
      [self = engine::Ref(this)](bool isSuccess, const std::string& result, const std::string& error) {
        if (self) self->OnGetServerTimeFinished(isSuccess, result, error);
      },
      HttpRequest::REQUEST_TIME_OUT, true);
}

void ServerTimeHelper::WaitServerTimeReady(Callback callback) {
  if (!callback) return;
  if (isServerTimeSynced_) {
    callback();
  } else {
    onServerTimeSyncedCallback_ += engine::Callback<>(this, std::move(callback));
  }
}

void ServerTimeHelper::OnGetServerTimeFinished(bool isSuccess, const std::string& result,
                                               const std::string& error) {
  if (!isSuccess) {
    BvDebug::LogErrorFormat(kServerTimeTag, "Get server time failed: result = {0}, error = {1}", result,
                            error);
    // The list stays as it is, so whoever waits is served by a later request.
    return;
  }
  try {
    Synchronise(result);
  } catch (const engine::ConversionError& failure) {
    BvDebug::LogErrorFormat(kServerTimeTag, "Parse server time failed: result = {0}, error = {1}", result,
                            failure.what());
  }
  try {
    // The list is emptied before the calls: a callback that asks again lands in the new list and
    // waits for the next answer. This is reached after an unreadable answer too, so callbacks
    // can't take being called for being synchronised.
    std::exchange(onServerTimeSyncedCallback_, {})();
  } catch (const std::exception& failure) {
    BvDebug::LogErrorFormat(kServerTimeTag, "Callback failed: error = {0}", failure.what());
  }
}

void ServerTimeHelper::Synchronise(const std::string& result) {
  static const auto pattern = engine::Pattern::Compile(R"(timestamp=(?<time>\d+);;;)");
  const auto match = pattern->Find(result);
  if (!match) throw engine::FormatError("there is no timestamp");
  // The conversion may raise, and does so before any member has changed; an earlier
  // synchronisation stays valid.
  lastSyncServerTimestamp_ = engine::ToNumber<int64_t>(*match->Group("time"));
  lastSyncEngineRealtime_ = engine::Time::RealNow();
  isServerTimeSynced_ = true;
}

}  // namespace framework
