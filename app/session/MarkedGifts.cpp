#include "app/session/MarkedGifts.h"

#include <algorithm>
#include <array>
#include <limits>
#include <map>

#include "app/session/Session.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Time.h"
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
std::array<double, 10> CountBelongings() {
  const auto count = [](const char* fact) { return std::stod(Facts::Get(fact).value_or("0")); };
  const auto& save = game::SaveDataManager::Instance();
  double boosts = 0;
  for (int type = 0; game::RunningBoosts::HasTime(static_cast<game::RvBoosterType>(type)); ++type) {
    boosts += game::RunningBoosts::Instance().SecondsLeft(static_cast<game::RvBoosterType>(type));
  }
  return {count("money"),
          count("event_money"),
          count("gems"),
          count("tickets"),
          count("tokens"),
          count("medals"),
          boosts,
          static_cast<double>(save.UnlockedHeadIds().size()),
          static_cast<double>(save.UnlockedOutfitIds().size()),
          static_cast<double>(save.UnlockedPetIds().size())};
}

bool HasMore(const std::array<double, 10>& before) {
  constexpr double kFullPurse = std::numeric_limits<int>::max();  // after weeks with nothing left to buy
  const auto now = CountBelongings();
  return now.front() >= kFullPurse || !std::ranges::equal(now, before, std::ranges::less_equal());
}

// What is pressed behind each button of the menu; the first that is there.
const std::map<std::string, std::vector<const char*>> kPresses{
    {"DailySpin", {"Content/Spin"}}, {"RollingOffer", {"Offer/Free"}},      {"IdleIncome", {"Claim/Collect"}},
    {"DailyQuest", {"Claim"}},       {"BattlePass", {"ClaimAll", "Claim"}}, {"Car", {"Claims/Collect"}},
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
  constexpr int kMostVisits = 20;
  constexpr double kPause = 60;  // whoever finds nothing, or can't get there, plays on first
  const double sinceVain = engine::Time::Now() - lastVain_;  // below 0 once the game was started anew
  const bool isTired = lastVain_ > 0 && sinceVain >= 0 && sinceVain < kPause;
  if (FirstMark() == "none" || !IsMenuFree() || isTired) return;
  const bool hasBot = Facts::Get("errand").has_value();
  if (hasBot) game::AutoPlaySetting::StopAutoPlay();
  session_.Run(1);
  std::string fault;
  for (int visits = 0; fault.empty() && FirstMark() != "none" && IsPlayerFree(); ++visits) {
    const std::string button = FirstMark();
    fault = visits < kMostVisits ? Follow(button) : "it stays, whatever is taken";
    CloseAll();
    // A film may have come between: he looks once more before he calls it a lie.
    if (fault.empty()) {
      vain_.erase(button);
    } else if (!vain_.insert(button).second) {
      broken_.push_back(button + " in " + *Facts::Get("scene") + ": " + fault);
    }
  }
  lastVain_ = FirstMark() == "none" ? 0 : engine::Time::Now();
  if (hasBot) game::AutoPlaySetting::StartAutoPlay();
}

std::string MarkedGifts::Follow(const std::string& button) {
  constexpr double kLongestGift = 12;  // the wheel turns, or a film of what he has got is shown
  constexpr int kMostPresses = 12;     // a store after the other has earned something
  const auto press = kPresses.find(button);
  if (press == kPresses.end()) return "nobody knows what is to be had there";
  const auto before = CountBelongings();
  if (const std::string refusal = engine::Input::Tap(button); !refusal.empty()) return refusal;
  session_.Run(1.5);
  std::string refusal = PressFirst(press->second);
  // Whoever comes there for the first time is told and shown first how it works.
  for (int i = 0; i < 3 && refusal.find("covered") != std::string::npos; ++i) {
    if (!FollowArrows()) engine::Input::PressBack();
    session_.Run(1);
    refusal = PressFirst(press->second);
  }
  for (int i = 1; i < kMostPresses && refusal.empty() && FirstMark() == button; ++i) {
    session_.Run(1.2);
    if (!PressFirst(press->second).empty()) break;
  }
  for (double time = 0; time < kLongestGift && !HasMore(before); ++time) session_.Run(1);
  // Some gifts need no press: an arrow has led him to them, or they come once he looks.
  if (!HasMore(before)) return refusal.empty() ? "nothing came of it" : refusal;
  ++takenNum_;
  return {};
}

// Nothing else can be pressed meanwhile.
bool MarkedGifts::FollowArrows() {
  constexpr int kMostArrows = 10;
  for (int i = 0; i < kMostArrows; ++i) {
    const std::string button = Facts::Get("pointed_at").value_or("none");
    if (button == "none") return i > 0;
    engine::Input::Tap(button);
    session_.Run(1.5);
  }
  return true;
}

void MarkedGifts::CloseOne() {
  engine::Input::PressBack();
  if (Facts::Get("popup") == "ComebackReward") engine::Input::Tap("Claim");  // it goes by that alone
  session_.Run(0.8);
}

void MarkedGifts::CloseAll() {
  for (int i = 0; i < 12 && Facts::Get("popup") != "none"; ++i) CloseOne();
  session_.Run(1);  // the marks are looked at once a second
}

}  // namespace app
