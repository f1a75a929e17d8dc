#pragma once

#include <string>

namespace platform {
struct AdResponse;
}

namespace game {

// What the analytics call the networks that fill advertisements.
class AdMobNetworkNameConverter {
 public:
  static constexpr const char* MEDIATION_GROUP_KEY = "mediation_group_name";

  // By the class that brought it; one that nobody knows keeps its name.
  static std::string GetAdNetwrokName(const std::string& adapterName);
  static std::string GetMediationGroup(const platform::AdResponse* response);
};

}  // namespace game
