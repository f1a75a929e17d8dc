#include "app/session/MarkedGifts.h"

#include <algorithm>
#include <array>
#include <map>

#include "app/session/Session.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/ui/Input.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/growth/RunningBoosts.h"
#include "game/save/SaveDataManager.h"

namespace app {
namespace {

using engine::Facts;

std::string FirstMark() {
  const std::string marks = Facts::Get("red_marks").value_or("none");
  return std::string(engine::Split(marks, ' ').front());
}

bool IsMenuFree() {
  return Facts::Get("popup") == "none" && Facts::Get("menu") == "free" && Facts::Get("loading") == "no";
}
// A bot has the stick as well as the game.
bool IsPlayerFree() {
  return IsMenuFree() && Facts::Get("stick") == "free";
}

// Whoever has got something has more of one of these.
std::array<double, 9> CountBelongings() {
  const auto count = [](const char* fact) { return std::stod(Facts::Get(fact).value_or("0")); };
  const auto& save = game::SaveDataManager::Instance();
  double boosts = 0;
  for (int type = 0; game::RunningBoosts::HasTime(static_cast<game::RvBoosterType>(type)); ++type) {
    boosts += game::RunningBoosts::Instance().SecondsLeft(static_cast<game::RvBoosterType>(type));
  }
  return {count("money"),
          count("gems"),
          count("tickets"),
          count("tokens"),
          count("medals"),
          boosts,
          static_cast<double>(save.UnlockedHeadIds().size()),
          static_cast<double>(save.UnlockedOutfitIds().size()),
          static_cast<double>(save.UnlockedPetIds().size())};
}

bool HasMore(const std::array<double, 9>& before) {
  const auto now = CountBelongings();
  return !std::ranges::equal(now, before, std::ranges::less_equal());
}

// What is pressed behind each button of the menu; the first that is there.
const std::map<std::string, std::vector<const char*>> kPresses{
    {"DailySpin", {"Content/Spin"}},   {"RollingOffer", {"Offer/Free"}},
    {"IdleIncome", {"Claim/Collect"}}, {"DailyQuest", {"Claim", "Day/Gems"}},
    {"BattlePass", {"Claim"}},         {"Car", {"Claims/Collect"}},
};

// Why none of them can be pressed; empty when one could.
std::string PressFirst(const std::vector<const char*>& names) {
  std::string refusal;
  for (const char* name : names) {
    refusal = engine::Input::Tap(name);
    if (refusal.empty()) break;
  }
  return refusal;
}

}  // namespace

void MarkedGifts::TakeAll() {
  constexpr int kMost = 20;
  if (FirstMark() == "none" || !IsMenuFree()) return;
  const bool hasBot = Facts::Get("errand").has_value();
  if (hasBot) game::AutoPlaySetting::StopAutoPlay();
  session_.Run(1);
  for (int i = 0; i < kMost && FirstMark() != "none" && IsPlayerFree(); ++i) {
    const std::string button = FirstMark();
    const std::string fault = Follow(button);
    CloseAll();
    if (fault.empty()) {
      ++takenNum_;
    } else {
      broken_.push_back(button + ": " + fault);
      break;
    }
  }
  if (hasBot) game::AutoPlaySetting::StartAutoPlay();
}

std::string MarkedGifts::Follow(const std::string& button) {
  constexpr double kLongestGift = 12;  // the wheel turns, or a film of what he has got is shown
  const auto presses = kPresses.find(button);
  if (presses == kPresses.end()) return "nobody knows what is to be had there";
  const auto before = CountBelongings();
  if (const std::string refusal = engine::Input::Tap(button); !refusal.empty()) return refusal;
  session_.Run(1.5);
  std::string refusal = PressFirst(presses->second);
  if (refusal.find("covered") != std::string::npos) {
    engine::Input::PressBack();  // whoever comes there for the first time is told first how it works
    session_.Run(1);
    refusal = PressFirst(presses->second);
  }
  if (!refusal.empty()) return refusal;
  for (double time = 0; time < kLongestGift && !HasMore(before); ++time) session_.Run(1);
  return HasMore(before) ? "" : "nothing came of it";
}

void MarkedGifts::CloseAll() {
  for (int i = 0; i < 12 && Facts::Get("popup") != "none"; ++i) {
    engine::Input::PressBack();
    if (Facts::Get("popup") == "ComebackReward") engine::Input::Tap("Claim");  // it goes by that alone
    session_.Run(0.8);
  }
  session_.Run(1);  // the marks are looked at once a second
}

}  // namespace app
