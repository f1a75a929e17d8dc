#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/CrossPromoData.h"
#include "framework/EventCenter.h"
#include "framework/FlightTableData.h"
#include "framework/Singleton.h"

namespace framework {

struct OnCrossPromoDownloadedEvent : IEventWithData {
  bool isSuccess = false;
  std::string error;
};

// Which other applications to show, from a table of the backend's own. A download is in force as soon as it
// comes, and is kept for the next start; without one there is the table that the game came with.
class CrossPromoFlightTable : public Singleton<CrossPromoFlightTable> {
 public:
  static constexpr std::string_view FILE_NAME = "crossPromoFlight.txt";

  const std::vector<std::shared_ptr<CrossPromoData>>& CrossPromoDataList() const { return entries_; }
  const FlightTableMap& FlightData();
  void LoadFlightData();
  void DownloadFlight();

  std::string LastUpdateHash() const;
  void SetLastUpdateHash(std::string_view hash);

 private:
  bool LoadCachedFlight();
  void ParseTextFlightData(const std::string& text);
  void SetTables(FlightTableMap tables);
  void OnFetchCrossPromoFinished(bool isSuccess, const std::string& result, const std::string& error);

  FlightTableMap flightData_;
  bool isLoaded_ = false;
  std::vector<std::shared_ptr<CrossPromoData>> entries_;
};

}  // namespace framework
