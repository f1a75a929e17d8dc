#pragma once

#include "engine/base/DateTime.h"
#include "game/ads/AdProvider.h"
#include "platform/ads/FullScreenAd.h"

namespace game {

// In what one kind of full-screen advertisement differs from the others.
struct AdManner {
  game::AdType type;
  platform::AdFormat format;
  const char* formatName;     // as whoever is told of its earnings calls it
  const char* loadName = "";  // in the log, of those whose order matters
  bool isMax = false;         // comes by the other mediation, which words its events differently
  bool usesOldEvent = false;  // an attempt is told as the framework tells it
  int staleMinutes = 0;       // after the last show; only of those that are held ready
};

// Shows them, whatever has fetched them: asked for, opened, perhaps earned, and closed or failed.
class FullScreenAdProvider : public AdProvider {
 public:
  game::AdType AdType() const override { return manner_.type; }
  void Show(const std::string& source, const AdResultCallback& callback) override;
  void RemoveAd() override;

  // The player sees it at this moment, as far as the network says.
  bool IsOnScreen() const { return isOnScreen_; }
  // Nobody waits for it any longer: it counts as not shown, and the next one may come.
  void GiveUp();

  engine::DateTime FillStartTime() const { return fillStart_; }      // of the last load
  engine::DateTime WaitShowStartTime() const { return waitStart_; }  // when it was loaded
  float FillTimeElapsed() const { return fillTime_; }                // seconds that took
  float WaitShowTimeElapsed() const { return waitTime_; }            // and until it was shown

 protected:
  FullScreenAdProvider(const AdManner& manner, std::string unit)
      : manner_(manner), _adUnitId(std::move(unit)) {}

  // The one to be shown; none when it is gone after all.
  virtual platform::FullScreenAdHandle TakeAd() = 0;
  // Then another one is wanted.
  virtual void OnShowOver() {}

  void BeginFill();
  void EndFill();

  const AdManner& manner_;
  const std::string _adUnitId;
  platform::FullScreenAdHandle ad_;  // loaded, or on the screen

 private:
  void TellAttempt() const;
  void OnOpened() { isOnScreen_ = true; }
  void OnEarned() { _didGetReward = true; }
  void OnClosed();
  void AnswerClosed();
  void OnFailedToShow(const platform::AdError& error);
  void OnPaid(const platform::AdValue& value);
  void EndShow();

  bool isOnScreen_ = false;
  bool _didGetReward = false;
  engine::DateTime fillStart_;
  engine::DateTime waitStart_;
  float fillTime_ = 0;
  float waitTime_ = 0;
};

}  // namespace game
