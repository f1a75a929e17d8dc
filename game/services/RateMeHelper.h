#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace game {

// Knows when to ask the player what he thinks of the game: when things go well for him, and never again once
// he has answered, until the game is updated.
class RateMeHelper : public framework::Singleton<RateMeHelper> {
 public:
  // Whether he was thanked.
  using Callback = std::function<void(bool hasAnswered)>;

  // From the success on that makes it due until he has been asked.
  bool ShouldShowRateMe() const;
  void OnAsked();
  // The player has got something done.
  void AddRateMeCounter();
  // He has said what he thinks.
  void Rate();
  void ResetRateMe();
  // Takes over what the save says of earlier answers.
  void UpdateRateMeCondition();
  // In place of the configuration, for whoever has never updated; nothing for 0.
  void SetRateMeParameter(int rateMeInitial, int rateMeInterval);

  // ---- the question itself, for games that have no popup of their own for it
  // The callback also hears how later questions end.
  void ShowRateMe(Callback callback = {}) { ShowRateMeWithCustomPopup({}, {}, std::move(callback)); }
  // An empty name of a template stands for the device's own alert.
  void ShowRateMeWithCustomPopup(const std::string& rateMeTemplate, const std::string& thankYouTemplate,
                                 Callback callback);
  // Empty ones stay as they are.
  void SetPopupText(std::string title, std::string message, std::string yesButtonText,
                    std::string noButtonText);

 protected:
  void Initialize() override { CheckVersionUpgrade(); }

 private:
  void CheckVersionUpgrade();
  bool IsTimeToAsk(int successes) const;
  void OnRateMeAccept();
  void ShowThankYou();
  void Close(bool hasAnswered) const;

  int initial_ = 0;
  int interval_ = 0;
  std::string title_;
  std::string message_;
  std::string yesButtonText_;
  std::string noButtonText_;
  std::string thankYouTemplate_;
  std::vector<Callback> onPopupCloseCallback_;
};

}  // namespace game
