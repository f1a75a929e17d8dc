#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/CrossPromoData.h"
#include "framework/Singleton.h"

namespace game {

// Which other game of the maker is shown next, by the kind of place where it is shown. One that the player
// has already, or that isn't for his device, never is.
class CrossPromoHelper : public framework::Singleton<CrossPromoHelper> {
 public:
  using Data = std::shared_ptr<framework::CrossPromoData>;
  using Type = framework::CrossPromoType;

  bool EnableCrossPromo() const;
  bool IsSupportMinimumAndroidApiLevel() const;

  void Init();
  // Builds the lists anew; each begins with the most important one.
  void CheckData();

  // None where there is nothing to show. Its video and picture are fetched if the caller wants them.
  Data GetCurrentData(Type crossPromoType, bool autoDownloadVideo = true) const;
  // Goes on to the next one after as many times as it is to be shown in a row.
  Data GetNextData(Type crossPromoType, bool autoDownloadVideo = true);
  Data GetAppData(Type crossPromoType, const std::string& appBundleId, bool autoDownloadVideo = true) const;

 private:
  struct CrossPromoInfo {
    std::vector<Data> dataList;
    size_t currentIndex = 0;
    int occurrences = 0;  // of the current one, in a row

    Data GetNext();
  };

  const CrossPromoInfo* FindInfo(Type crossPromoType) const;

  std::map<Type, CrossPromoInfo> crossPromoInfoMap_;
};

}  // namespace game
