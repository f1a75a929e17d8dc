#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/ads/FullScreenAd.h"

namespace platform {

// The advertising networks. What stands in for them here answers as they do, late, on any thread or not at
// all, as AdScript says; instead of advertisements it has films, which earn nobody anything.
class MobileAds {
 public:
  struct Adapter {
    std::string className;
    bool isReady = false;
    std::string description;
  };
  // None when the service can't be started.
  using StartAnswer = std::function<void(const std::optional<std::vector<Adapter>>& adapters)>;
  // Either an advertisement or an error.
  using LoadAnswer = std::function<void(const FullScreenAdHandle& ad, const AdError& error)>;

  static void Initialize(const StartAnswer& answer);
  static void Load(AdFormat format, const std::string& unit, const LoadAnswer& answer);

  // What the player has allowed one of the networks, in that network's own words. It reads back for whoever
  // wants to know what they were told.
  static void TellNetwork(const std::string& setting, const std::string& value);
  static std::string GetTold(const std::string& setting);

  // Runs in a later frame on the main thread, whoever asks.
  static void ExecuteInUpdate(std::function<void()> action);

  // ---- who shows films
  struct Film {
    AdFormat format;
    std::function<void()> earn;   // has been watched long enough
    std::function<void()> close;  // the last word
  };
  using Presenter = std::function<void(const Film& film)>;
  // Without one they go by unseen, and take as long.
  static void SetPresenter(Presenter presenter);
  // Since the start.
  static int CountShown();

 private:
  friend class AdPreloader;
  friend class BannerView;
  friend class FullScreenAd;

  // In game frames, but on real time: advertisements go on while the game stands still.
  static void Later(double seconds, std::function<void()> action);
  // As the networks call back: here, or on a thread of their own.
  static void Answer(const std::function<void()>& call);
  static void Play(const Film& film);
};

}  // namespace platform
