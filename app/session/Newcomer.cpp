#include "app/session/Newcomer.h"

#include "app/session/Fumbler.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Steering.h"
#include "engine/scene/World.h"
#include "engine/ui/Input.h"
#include "engine/ui/Rect.h"
#include "engine/walk/Area.h"
#include "game/progression/UnlockPlot.h"
#include "game/stage/Beckoning.h"
#include "game/stage/GameJoystick.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tutorial/TutorialGuideUI.h"
#include "game/wallet/Wallet.h"

namespace app {
namespace {

using engine::Component;
using engine::Facts;
using engine::Input;
using engine::ISteered;

constexpr double kStay = 1.5;      // where he has gone to
constexpr double kLongestWay = 6;  // then he thinks of something else
constexpr double kForgets = 40;    // that he has just been there
constexpr double kReadsPopup = 2.5;
constexpr double kLongPause = 30;
constexpr float kHall = 11;  // from its middle to its walls

std::string Fact(const char* name) {
  return Facts::Get(name).value_or("");
}

// The nearest of its kind that is fit.
template <class Thing, class IsFit>
const Component* FindNearest(const IsFit& isFit) {
  const glm::vec3 here = ISteered::Current()->SteeredPosition();
  const Component* nearest = nullptr;
  engine::World::Visit<Thing>([&](const Thing& thing) {
    if (!isFit(thing)) return;
    const auto wayTo = [&](const Component& other) {
      return glm::distance(here, engine::Area::PlaceFor(other.Owner()));
    };
    if (!nearest || wayTo(thing) < wayTo(*nearest)) nearest = &thing;
  });
  return nearest;
}

bool IsSeen(const Component& thing) {
  const auto* look = thing.Owner().FindBelow<engine::Visual>();
  return look && look->IsRunning() && look->IsOnScreen();
}

engine::SceneObject* PointedAt() {
  engine::SceneObject* pointedAt = nullptr;
  engine::World::Visit<game::TutorialGuideUI>(
      [&](const game::TutorialGuideUI& guide) { pointedAt = guide.PointedAt(); });
  return pointedAt;
}

// Everybody does that, sooner or later.
bool PressWhatIsPointedAt() {
  engine::SceneObject* button = PointedAt();
  if (!button) return false;
  const auto corners = engine::Rect::Of(*button).Corners();
  Input::Press((corners[0] + corners[2]) / 2.0f);
  Input::Release();
  return true;
}

}  // namespace

Newcomer::Newcomer(Session& session, Kind kind, uint64_t seed)
    : session_(session), kind_(kind), random_(seed) {
  while (Facts::Get("loading") != "no" || !Facts::Get("nodes")) session_.RunFrame();
}

bool Newcomer::HasJustSeen(const Component& thing) const {
  const auto visit = visits_.find(thing.GetId());
  return visit != visits_.end() && time_ < visit->second + kForgets;
}

const Component* Newcomer::FindForRunner() const {
  return FindNearest<engine::Area>(
      [this](const Component& thing) { return IsSeen(thing) && !HasJustSeen(thing); });
}

// What moves like that draws everybody's eye, but nobody stays with it when nothing comes of it.
const Component* Newcomer::FindBeckoning() const {
  return FindNearest<game::Beckoning>([this](const Component& thing) {
    return IsSeen(thing) && (!HasJustSeen(thing) || lastNews_ > visits_.at(thing.GetId()));
  });
}

const Component* Newcomer::FindForReader() {
  const auto* player = game::MainPlayerController::Instance();
  const engine::Visual* arrow = player ? player->TargetGuideArrowRenderer() : nullptr;
  if (arrow && arrow->IsRunning()) return arrow;
  if (const auto* cash = FindNearest<game::MoneyStack>(
          [](const game::MoneyStack& stack) { return stack.CurrMoney() > 0; })) {
    return cash;
  }
  if (const auto* pad = FindNearest<game::UnlockPlot>(
          [](const game::UnlockPlot& plot) { return !plot.IsPaid && plot.Purse().Has(plot.UnlockPrice); })) {
    return pad;
  }
  return FindForRunner();
}

glm::vec3 Newcomer::ChoosePlace() {
  const auto* player = game::MainPlayerController::Instance();
  const engine::SceneObject* shown = player ? player->PlaceShownByArrow() : nullptr;
  wants_ = "somewhere";
  if (kind_ == Kind::Reader && shown) {
    wants_ = shown->Path() + " by its arrow";
    return engine::Area::PlaceFor(*shown);
  }
  const Component* thing = kind_ == Kind::Reader ? FindForReader() : FindBeckoning();
  if (!thing && kind_ == Kind::Runner) thing = FindForRunner();
  if (thing) {
    visits_[thing->GetId()] = time_;
    wants_ = thing->Owner().Path();
    return engine::Area::PlaceFor(thing->Owner());
  }
  return glm::vec3(random_.Range(-kHall, kHall), 0, random_.Range(-kHall, kHall));
}

void Newcomer::Walk() {
  ISteered* steered = ISteered::Current();
  if (!steered) return;
  if (time_ >= leavesAt_) {
    place_ = ChoosePlace();
    leavesAt_ = time_ + kLongestWay;
  }
  const glm::vec3 way = place_ - steered->SteeredPosition();
  const bool isThere = glm::length(glm::vec2(way.x, way.z)) < 0.6f;
  if (isThere) leavesAt_ = std::min(leavesAt_, time_ + kStay);
  Input::HoldStick(isThere ? glm::vec2(0) : steered->StickTowards(place_));
}

void Newcomer::Look() {
  popups_.Look();
  const std::string state =
      std::to_string(game::Wallet::OfStore().Amount()) + "/" + Fact("carried") + "/" + Fact("nodes");
  if (state != std::exchange(state_, state)) lastNews_ = time_;
  if (toldPause_ != lastNews_ && time_ > lastNews_ + kLongPause) {
    toldPause_ = lastNews_;
    pauses_.push_back(
        engine::Format("since {0:F0} s; he is at {1} on his way to {2:F0} {3:F0}, {5}, and has {4}",
                       lastNews_, Fact("player"), place_.x, place_.z, state, wants_));
  }
  longestWithoutNews_ = std::max(longestWithoutNews_, time_ - lastNews_);
  longestCustomerWait_ = std::max(longestCustomerWait_, std::atoi(Fact("longest_wait").c_str()));

  if (std::fmod(time_, 60) < Session::kFrame) lockedThisMinute_ = 0;
  const bool isReading = Fact("popup") != "none" || PointedAt();
  const bool isSteering = Input::Stick() != glm::vec2(0);
  if (isSteering && game::GameJoystick::AutoplayLockMovementConditon() && !isReading) {
    lockedThisMinute_ += Session::kFrame;
  }
  mostLocked_ = std::max(mostLocked_, lockedThisMinute_);

  if (!isReading) {
    popupSince_ = time_;
    backs_ = 0;
  }
  if (time_ > popupSince_ + kReadsPopup) {
    if (!PressWhatIsPointedAt()) GoBack();
    popupSince_ = time_;
  }
}

// Some popups want an answer before they go.
void Newcomer::GoBack() {
  if (++backs_ % 2 == 1) return Input::PressBack();
  Fumbler(1, static_cast<uint64_t>(random_.Range(0, 1000))).Step(0);
}

void Newcomer::Remember() {
  if (const std::string nodes = Fact("nodes"); nodes != std::exchange(nodes_, nodes)) {
    purchases_ += engine::Format(" {0:F0}", time_);
  }
  if (!carCame_ && Fact("cars") == "1") carCame_ = time_;
  if (!carWasServed_ && Fact("order") == "complete") carWasServed_ = time_;
}

void Newcomer::Run(double seconds) {
  for (const double end = time_ + seconds; time_ < end; time_ += Session::kFrame) {
    Walk();
    session_.RunFrame();
    Look();
    Remember();
  }
}

std::string Newcomer::Events() const {
  const auto when = [](const std::optional<double>& time) {
    return time ? engine::Format("after {0:F0} s", *time) : "not at all";
  };
  return engine::Format("bought at{0} s; the first car came {1}, and was served {2}; popups:{3}", purchases_,
                        when(carCame_), when(carWasServed_), popups_.Tell());
}

std::string Newcomer::Summary() const {
  return engine::Format(
      "{0} things bought, {1} coins; nothing came of it for {2:F0} s; a customer waited for {4} s; without "
      "the "
      "stick {3:F1} s in a minute",
      Fact("nodes"), Fact("money"), longestWithoutNews_, mostLocked_, longestCustomerWait_);
}

}  // namespace app
