#pragma once

#include <functional>
#include <string>

#include "engine/base/Callback.h"
#include "engine/base/Color.h"
#include "framework/Singleton.h"
#include "game/services/AdEvents.h"

namespace game {

// A network that shows advertisements by itself, one at a time, and reports to the AdsHelper.
class IAdNetwork {
 public:
  enum class Edge { Top = 0, Bottom = 1 };

  virtual ~IAdNetwork() = default;
  virtual std::string GetNetworkName() const = 0;
  virtual void CreateBannerAd(Edge position) = 0;
  virtual void SetBannerBackgroundColor(const engine::Color& color) = 0;
  virtual void DestroyBannerAd() = 0;
  virtual void SetBannerAdVisible(bool isVisible) = 0;
  virtual bool IsInterstitialAvailable() const = 0;
  virtual void ShowInterstitialAd() = 0;
  virtual bool IsRewardedVideoAvailable() const = 0;
  virtual void ShowRewardedVideoAd() = 0;
  virtual void OptIn() = 0;
  virtual void OptOut() = 0;
};

// The framework's own way to advertisements: one network, without a mediation. The game takes AdsManager.
class AdsHelper : public framework::Singleton<AdsHelper> {
 public:
  using BannerPosition = IAdNetwork::Edge;
  using Result = std::function<void(bool isSuccess)>;
  using Closed = std::function<void()>;

  // Where the remote configuration has the settings of this way.
  static std::string FlightTableName();
  static std::string FlightColumnName();

  // None is refused. The one before it isn't told any more when the player opts out.
  void SetAdNetwork(engine::Ref<IAdNetwork> network);
  // Nothing is shown, and everything is granted. In debug builds only.
  void SetDebugBlockAds(bool isDebug);

  // ---- when to interrupt: after some won games, or some time after a lost one
  void OnGameComplete(bool isWin);
  bool ShouldShowGameWinInterstitial() const;
  bool ShouldShowGameLoseInterstitial() const;
  void ResetInterstitialTimer();

  // ---- the banner is made when it is first to be seen
  void ShowBannerAd(const std::string& source, BannerPosition position);
  void SetBannerAdVisible(bool isVisible);
  void SetBannerBackgroundColor(const engine::Color& color);
  void DestroyBannerAd();
  bool IsShowingBanner() const { return isBannerWanted_ && isBannerVisible_; }

  // ---- the others; each callback comes once at most
  bool IsInterstitialAvailable() const;
  bool IsRewardedVideoAvailable() const;
  void ShowInterstitialAd(const std::string& source, Result onSuccess, Closed onClosed);
  void ShowRewardedVideoAd(const std::string& source, Result onSuccess, Closed onClosed);
  bool IsShowingInterstitial() const { return interstitial_.isShowing; }
  bool IsShowingRewardedVideo() const { return rewardedVideo_.isShowing; }

  // ---- what the network reports; without a name it is the network's own
  void OnBannerSuccess(double value, const std::string& networkName);
  void OnBannerFailed();
  void OnInterstitialClosed() { OnClosed(interstitial_); }
  void OnInterstitialSuccess(double value, const std::string& networkName);
  void OnInterstitialFailed(double value, const std::string& error, int errorCode,
                            const std::string& networkName);
  void OnRewardedVideoClosed() { OnClosed(rewardedVideo_); }
  void OnRewardedVideoSuccess(double value, const std::string& networkName);
  void OnRewardedVideoFailed(double value, const std::string& error, int errorCode,
                             const std::string& networkName);

 protected:
  void Initialize() override;

 private:
  // What is known of one kind.
  struct Show {
    AdsType type;
    std::string source;
    Result onSuccess;
    Closed onClosed;
    bool isShowing = false;
    double start = 0;
  };

  IAdNetwork* Network() const;
  void Begin(Show& show, const std::string& source, Result onSuccess, Closed onClosed, bool isAvailable,
             void (IAdNetwork::*start)());
  void OnClosed(Show& show);
  void End(Show& show, const OnAdsEvent& result);
  OnAdsEvent Tell(AdsType type, const std::string& source, AdsState state, double value,
                  const std::string& networkName) const;
  void OptOut();

  engine::Ref<IAdNetwork> adNetwork_;
  Show interstitial_{.type = AdsType::Interstitial};
  Show rewardedVideo_{.type = AdsType::RewardedVideo};
  std::string bannerSource_;
  BannerPosition bannerPosition_{};
  bool isCreatingBanner_ = false;
  bool isBannerCreated_ = false;
  bool isBannerWanted_ = false;
  bool isBannerVisible_ = false;
  bool isDebugAds_ = false;
  float winInterval_ = 10;
  float loseTime_ = 300;
  double lastInterstitial_ = 0;  // on the real clock
};

}  // namespace game
