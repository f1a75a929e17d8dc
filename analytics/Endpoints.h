#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/Promise.h"
#include "engine/net/Http.h"

namespace analytics {

// The way to the analytics backend: where it is asked what, and the key that it knows the game by.
struct Endpoints {
  using Done = std::function<void(const engine::Http::Reply& reply)>;

  // An address that begins with "/" belongs to the backend that the build was made for.
  std::string VerifyAPI = "/analytics/verifyApiKey";
  std::string PostLog = "/analytics/sendRawData";
  std::string PostLogBatch = "/analytics/sendRawDataBatch";
  std::string UserDatabase = "/analytics/getBirthdate";
  int Timeout = 0;  // in seconds, none for 0
  static auto Fields() {
    return engine::Fields<&Endpoints::VerifyAPI, &Endpoints::PostLog, &Endpoints::PostLogBatch,
                          &Endpoints::UserDatabase, &Endpoints::Timeout>();
  }

  std::string APIKey;

  bool CanSend() const { return !APIKey.empty() && !(PostLog.empty() && PostLogBatch.empty()); }

  // One log, or an object with several as its "data". These give 0 when nothing was sent, because there is no
  // address or nothing to say; then nobody is told.
  engine::Http::Id SendLog(std::string json, Done done) const;
  engine::Http::Id SendBatch(std::string json, Done done) const;
  // Asks whether the key is good.
  engine::Http::Id ValidateClient(Done done) const;
  // Promises when the backend first heard of the device. `birthDate`, in seconds since 1970, is what the
  // device itself thinks.
  core::Promise<std::string> GetUserBirthdate(const std::string& deviceUuid, int64_t birthDate) const;

 private:
  engine::Http::Request MakeRequest(const std::string& address, std::string json) const;
  engine::Http::Id Send(const std::string& address, std::string json, Done done) const;
};

}  // namespace analytics
