/*
 * Builds a sorted list of games for each kind of place from the flight table and hands them out in
 * turn. Init loads the table and calls CheckData, which filters, copies and sorts; the getters
 * find their list through FindInfo. Only GetNextData moves the index and the counter kept with a
 * list, so GetCurrentData can be called repeatedly without using up a showing.
 */
#include "game/services/CrossPromoHelper.h"

#include <algorithm>

#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/CorvexApi.h"
#include "framework/CrossPromoFlightTable.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/GlobalContext.h"

namespace game {
namespace {

using framework::CrossPromoData;
using framework::CrossPromoDevice;
using framework::DeviceInfoUtility;

bool IsForThisDevice(const CrossPromoData& entry) {
  using Type = DeviceInfoUtility::DeviceType;
  static const std::map<Type, CrossPromoDevice> devices{{Type::iPhone, CrossPromoDevice::iPhone},
                                                        {Type::iPod, CrossPromoDevice::iPod},
                                                        {Type::iPad, CrossPromoDevice::iPad},
                                                        {Type::Android, CrossPromoDevice::GooglePlay}};
  const auto own = devices.find(DeviceInfoUtility::Instance().GetDeviceType());
  // A device type that isn't in the map counts as fitting, whatever the entry lists.
  return own == devices.end() || std::ranges::find(entry.device, own->second) != entry.device.end();
}

bool IsToBeShown(const CrossPromoData& entry) {
  // A frequency of 0 means never. The installed check comes last, so it is asked only for entries
  // that pass the others.
  return entry.frequency != 0 && entry.appName != framework::ApplicationInfo::BundleId() &&
         IsForThisDevice(entry) && !framework::CorvexApi::Instance().IsAppInstalled(entry.verifySchema);
}

// The store learns who has sent the player.
CrossPromoHelper::Data WithReferrer(const CrossPromoData& entry) {
  // %3D and %26 are "=" and "&" in encoded form, which keeps both utm values inside the one
  // referrer parameter.
  const std::string referrer =
      "&referrer=utm_source%3D" + framework::ApplicationInfo::BundleId() + "%26utm_medium%3Dcross_promo";
  // A copy, so that the table's own clickUrl stays as it was and a second CheckData doesn't append
  // the referrer twice.
  return std::make_shared<CrossPromoData>(entry, entry.clickUrl.empty() ? "" : entry.clickUrl + referrer);
}

CrossPromoHelper::Data Give(const CrossPromoHelper::Data& data, bool autoDownloadVideo) {
  if (data && autoDownloadVideo) data->DownloadFile();
  return data;
}

}  // namespace

bool CrossPromoHelper::EnableCrossPromo() const {
  return framework::GlobalContext::Environment().enableCrossPromoHelper;
}

bool CrossPromoHelper::IsSupportMinimumAndroidApiLevel() const {
  return DeviceInfoUtility::Instance().IsOsVersionGreaterThanOrEqual("21");
}

void CrossPromoHelper::Init() {
  if (!EnableCrossPromo()) return;
  framework::CrossPromoFlightTable::Instance().LoadFlightData();
  CheckData();
}

void CrossPromoHelper::CheckData() {
  // The index and the counter go too, so each list starts again at its first entry.
  crossPromoInfoMap_.clear();
  for (const auto& entry : framework::CrossPromoFlightTable::Instance().CrossPromoDataList()) {
    // A list comes into being only with its first entry, so none is empty; the indexing and the
    // modulo below rely on that.
    if (IsToBeShown(*entry)) crossPromoInfoMap_[entry->type].dataList.push_back(WithReferrer(*entry));
  }
  for (auto& [type, info] : crossPromoInfoMap_) {
    // Stable, so equal priorities keep the order of the table.
    std::ranges::stable_sort(info.dataList, std::greater(), &CrossPromoData::priority);
  }
}

const CrossPromoHelper::CrossPromoInfo* CrossPromoHelper::FindInfo(Type crossPromoType) const {
  const auto found = crossPromoInfoMap_.find(crossPromoType);
  if (found != crossPromoInfoMap_.end()) return &found->second;
  framework::BvDebug::LogWarning(
      "Can not find the cross promo data! Please check if the specific app has already been installed.");
  return nullptr;
}

CrossPromoHelper::Data CrossPromoHelper::GetCurrentData(Type crossPromoType, bool autoDownloadVideo) const {
  const CrossPromoInfo* info = FindInfo(crossPromoType);
  return info ? Give(info->dataList[info->currentIndex], autoDownloadVideo) : nullptr;
}

CrossPromoHelper::Data CrossPromoHelper::GetNextData(Type crossPromoType, bool autoDownloadVideo) {
  // FindInfo is asked first because operator[] would add an empty list for an unknown type, and
  // GetNext would index into it.
  return FindInfo(crossPromoType) ? Give(crossPromoInfoMap_[crossPromoType].GetNext(), autoDownloadVideo)
                                  : nullptr;
}

CrossPromoHelper::Data CrossPromoHelper::CrossPromoInfo::GetNext() {
  // With frequencies 2 and 1 the calls give a, a, b, a, a, b: the third finds occurrences at 2,
  // moves on and counts from 0 again.
  if (occurrences >= dataList[currentIndex]->frequency) {
    currentIndex = (currentIndex + 1) % dataList.size();
    occurrences = 0;
  }
  ++occurrences;
  return dataList[currentIndex];
}

CrossPromoHelper::Data CrossPromoHelper::GetAppData(Type crossPromoType, const std::string& appBundleId,
                                                    bool autoDownloadVideo) const {
  const CrossPromoInfo* info = FindInfo(crossPromoType);
  if (!info) return nullptr;
  const auto found = std::ranges::find(info->dataList, appBundleId,
                                       [](const Data& data) -> const std::string& { return data->appName; });
  return found == info->dataList.end() ? nullptr : Give(*found, autoDownloadVideo);
}

}  // namespace game
