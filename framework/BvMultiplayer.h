/*
 * Declares the calls that fetch and store shared account data at the backend. Results arrive
 * through callbacks, and both calls share one private sender that needs no state of the object.
 */
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "framework/HttpRequest.h"
#include "framework/ResultParser.h"
#include "framework/Singleton.h"

namespace framework {

// Data that accounts keep at the backend. Every call is answered once, also when nothing could be sent.
class BvMultiplayer : public Singleton<BvMultiplayer> {
 public:
  // Adds the fetched text to the common result. It is unset when the request failed, but also when
  // a successful reply held no text in the expected member.
  struct GetUserShareDataResult : HttpRequestResult {
    std::optional<std::string> data;
    std::string Format(std::string_view = {}) const;
  };

  void GetUserShareData(const std::string& bvUserId, const std::string& authToken,
                        const std::string& getDataForbvUserId, bool isFriends,
                        std::function<void(const GetUserShareDataResult&)> callback);
  void UpdateUserShareDataLarge(const std::string& bvUserId, const std::string& authToken,
                                const std::string& userDataS3,
                                std::function<void(const HttpRequestResult&)> callback);

 private:
  // The parameters are those peculiar to one operation; the common fields are added inside.
  static void Send(const char* api, const std::string& bvUserId, const std::string& authToken,
                   HttpRequest::Fields parameters, HttpRequest::HttpResponseCallback callback);
};

}  // namespace framework
