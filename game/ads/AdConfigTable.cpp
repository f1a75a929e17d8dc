#include "game/ads/AdConfigTable.h"

#include "engine/base/Device.h"
#include "framework/StringApi.h"
#include "game/ads/AdsEvents.h"

namespace game {
namespace {

bool HasLittleMemory() {
  return engine::Device::Current().memorySize <= AdConfigTable::AdmobLowEndMemorySize();
}

}  // namespace

void AdConfigTable::Parse() {
  ValueTable::Parse();
  framework::EventCenter::PostEvent<OnAdsConfigUpdate>();
}

int AdConfigTable::PreloadBufferSize() {
  return HasLittleMemory() ? AdmobLowEndPeloadBufferSize() : AdmobPreloadBufferSize();
}
int AdConfigTable::PreloadBannerBufferSize() {
  return HasLittleMemory() ? AdmobLowEndPeloadBannerBufferSize() : AdmobBannerPreloadBufferSize();
}

std::vector<std::string> AdConfigTable::FallbackMediationGeoList() {
  return framework::StringApi::SplitToList<std::string>(FallbackMediationGeoText(), ',',
                                                        engine::EmptyParts::Drop);
}

}  // namespace game
