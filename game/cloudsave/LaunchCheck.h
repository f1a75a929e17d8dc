#pragma once

#include <functional>
#include <optional>

#include "engine/base/DateTime.h"
#include "framework/SaveData.h"

namespace game {

// Whether a copy of the save is ahead of it when the game starts, and what is to come of that. Where the copy
// lies only its manager knows.
class LaunchCheck : public engine::Object {
 public:
  using Resolve = std::function<void()>;
  using OnConflict =
      std::function<void(const framework::SaveData& cloudSave, engine::DateTime localTime, const Resolve&)>;
  using OnAutoApply = std::function<void(const framework::SaveData& cloudSave, const Resolve&)>;

  // Other devices write a shared copy, too. It may be older than this device's save and still have something
  // that must not be written over without a question.
  explicit LaunchCheck(bool isShared = false) : isShared_(isShared) {}

  // Until the check is over, what the start saves doesn't make the save any newer. To be called again once
  // the save was repaired or brought forward.
  static void BeforeSceneLoad();
  // No other save will take the place of this one any more, so that copies of it may be made. The start
  // decides.
  static bool IsDone();
  static void SetDone();

  // Keeps the save as it is now, to be compared with the copy.
  void CacheLocalSaveData();
  // Ends with `onFinish` in any case, after one of the others has resolved it if need be.
  void Begin(OnConflict onConflict, OnAutoApply onAutoApply, Resolve onFinish);
  // None when there is no copy. The manager says which of the two saves is to be kept; it is asked only about
  // one that may be ahead. A copy is known once this device has agreed with it.
  template <class State>
  void Compare(const std::optional<framework::SaveData>& cloudSave,
               State (*decide)(const framework::SaveData& cloudSave), bool isKnown = false) {
    if (!IsWorthALook(cloudSave, isKnown)) return End();
    const State state = decide(*cloudSave);
    const bool isTaken = state == State::ApplyCloudSave;
    if (state == State::Equal || IsPoorer(*cloudSave, isTaken)) return Ask(*cloudSave);
    isTaken ? Apply(*cloudSave) : End();
  }
  void End();

  bool IsRunning() const { return isRunning_; }

 private:
  bool IsNewer(const framework::SaveData& cloudSave) const;
  // Whether he has earned more money in the save that is to go: he may have saved up for something.
  bool IsPoorer(const framework::SaveData& cloudSave, bool isTaken) const;
  bool IsWorthALook(const std::optional<framework::SaveData>& cloudSave, bool isKnown) const;
  void Apply(const framework::SaveData& cloudSave);
  void Ask(const framework::SaveData& cloudSave);
  Resolve EndLater();

  const bool isShared_;
  framework::SaveData localSaveData_;
  engine::DateTime clientLastUpdateTime_;
  OnConflict onConflict_;
  OnAutoApply onAutoApply_;
  Resolve onFinish_;
  bool isRunning_ = true;  // from the beginning, since nothing may be uploaded before
};

}  // namespace game
