#pragma once

#include <optional>

#include "engine/base/OrderedMap.h"
#include "framework/Singleton.h"

namespace analytics {

// The older log of events: a line for each, kept in a file of its own until the backend has it. They go one
// after the other, the oldest first.
//
//   BvLogsHelper::Instance().LogEventAsync("Level Up", "Game Play", BvLogsHelper::Parameters{{"Coins",
//   "10"}});
class BvLogsHelper : public framework::Singleton<BvLogsHelper> {
 public:
  static constexpr std::string_view FILE_NAME = "bvSessionLog";
  using Parameters = engine::OrderedMap<std::string, std::string>;

  // With parameters, even none, the line also tells of the device.
  void LogEventAsync(std::string_view eventName, std::string_view eventCategory,
                     const std::optional<Parameters>& parameters = {});
  // Sends what waits, if that is possible now.
  void SendCachedLog();

 protected:
  void Initialize() override;

 private:
  static std::string FileOf(int id);
  static std::string WriteLine(std::string_view eventName, std::string_view eventCategory,
                               const std::optional<Parameters>& parameters);
  // Goes on to the oldest file that there is.
  static bool FindOldest();
  static std::optional<std::string> ReadLine(int id);
  static void Forget(int id);
  void OnLogFinished(int id, bool isSuccess, const std::string& result, const std::string& error);
  void DeleteAll();

  std::string buildVersion_ = "1.0.0";
  bool isSending_ = false;
};

}  // namespace analytics
