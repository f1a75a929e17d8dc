#pragma once

#include <string>

#include "framework/Event.h"
#include "game/terms/AdType.h"

namespace game {

// What became of an advertisement, for the analytics.
struct OnAdsEventV2 : framework::IEventWithData {
  std::string error;
  int errorCode = 0;
  std::string source;   // where in the game it was asked for
  std::string network;  // who filled it
  AdsState state{};
  double value = 0;  // what it earned
  AdType adType{};
  std::string mediationGroup;
};

// The same by the framework.
struct OnAdsEvent : framework::IEventWithData {
  std::string error;
  int errorCode = 0;
  std::string source;
  std::string network;
  AdsState state{};
  double value = 0;
  AdsType adsType{};
};

struct OnAdsNoFillEvent : framework::IEventWithData {
  std::string source;
  AdsType adsType{};
};

}  // namespace game
