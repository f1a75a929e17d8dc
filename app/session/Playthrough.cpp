#include "app/session/Playthrough.h"

#include <algorithm>
#include <cstdio>

#include "engine/base/Enumeration.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Time.h"
#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "game/automation/AIAutoPlay.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/OwnedNodes.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/quests/QuestEvents.h"
#include "game/save/SaveDataManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/office/HRSystemManager.h"
#include "game/wallet/Wallet.h"

namespace app {
namespace {

constexpr double kLongestStart = 30;
constexpr double kBetweenLooks = 1;
constexpr double kPatience = 300;      // of a customer, or of a worker
constexpr double kPopupPatience = 60;  // of a player whom a popup keeps still

// The next store is sold once, however often this one is built anew. Who comes back has some of it already.
int CountNodes() {
  const bool isNextOpen = game::SaveDataManager::Instance().IsStoreUnlock(game::UnlockManager::GetNextMap());
  return static_cast<int>(
      std::ranges::count_if(game::MapUnlockConfigTable::Instance().DataList(), [=](const auto& row) {
        return !(isNextOpen && row->BuyItemType == game::BuyObjectType::Store) &&
               !game::OwnedNodes::IsNodeUnlocked(row->NodeKey);
      }));
}

}  // namespace

Playthrough::Playthrough(Session& session, int framesASecond)
    : session_(session), frame_(1.0 / framesASecond) {
  using engine::Facts;
  const double arrival = engine::Time::Now();
  while (Facts::Get("loading") != "no" || !Facts::Get("nodes")) {
    if (engine::Time::Now() > arrival + kLongestStart) throw std::runtime_error("no store opens");
    session_.RunFrame(frame_);
  }
  start_ = engine::Time::Now();
  nodeNum_ = CountNodes();
  framework::EventCenter::RegisterEvent<game::OnBuyNodeWithData, &Playthrough::OnBuyNode>(this);
  framework::EventCenter::RegisterEvent<game::OnHRSystemHireWorker, &Playthrough::OnHire>(this);
  framework::EventCenter::RegisterEvent<game::OnUpgradeEvent, &Playthrough::OnUpgrade>(this);
  game::AutoPlaySetting::StartAutoPlay();
  if (const game::AIAutoPlay* bot = game::AIAutoPlay::Instance()) knownFailureNum_ = bot->GivenUp().size();
}

double Playthrough::Now() const {
  return engine::Time::Now() - start_;
}

void Playthrough::Run(double seconds) {
  for (const double end = Now() + seconds; Now() < end - frame_ / 2;) {
    const int before = game::Wallet::OfStore().Amount();
    session_.RunFrame(frame_);
    earned_ += std::max(game::Wallet::OfStore().Amount() - before, 0);
    if (Now() >= lastLook_ + kBetweenLooks) Look(Now() - std::exchange(lastLook_, Now()));
  }
}

double Playthrough::Rest(double seconds) {
  game::AutoPlaySetting::StopAutoPlay();
  const double before = std::exchange(longestWait_, 0);
  for (const double end = Now() + seconds; Now() < end;) {
    Run(kBetweenLooks);
    if (popup_ != "none") engine::Input::PressBack();
  }
  return std::exchange(longestWait_, std::max(before, longestWait_));
}

void Playthrough::OnBuyNode(game::OnBuyNodeWithData& event) {
  const auto row = game::MapUnlockConfigTable::Instance().TryGetUnlockConfigData(event.Key);
  Keep({.key = event.Key,
        .name = row ? row->ItemName : "",
        .price = row ? row->Price() : 0,
        .opensStore = row && row->BuyItemType == game::BuyObjectType::Store});
}

void Playthrough::OnHire() {
  Keep({.name = "a worker"});
}

void Playthrough::OnUpgrade(game::OnUpgradeEvent& event) {
  Keep({.kind = Kind::Upgrade, .name = "better: " + engine::EnumText(event.Category)});
}

void Playthrough::Keep(Purchase purchase) {
  purchase.time = Now();
  purchase.money = game::Wallet::OfStore().Amount();
  purchase.earned = earned_;
  purchases_.push_back(std::move(purchase));
}

// Of what nobody else tells.
void Playthrough::LookForNews() {
  for (const auto& worker : game::HRSystemManager::Instance().WorkerData()) {
    const auto [known, isNew] = workerLevels_.try_emplace(worker->ID(), worker->CurrentLevel());
    if (std::exchange(known->second, worker->CurrentLevel()) < worker->CurrentLevel())
      Keep({.kind = Kind::Upgrade, .name = "better: Worker"});
  }
  if (!hasSeenCar_ && std::stoi(engine::Facts::Get("cars").value_or("0")) > 0) {
    hasSeenCar_ = true;
    Keep({.name = "the first car"});
  }
}

int Playthrough::BoughtNodeNum() const {
  return static_cast<int>(
      std::ranges::count_if(purchases_, [](const Purchase& purchase) { return !purchase.key.empty(); }));
}

void Playthrough::Look(double seconds) {
  using engine::Facts;
  hands_.Look(seconds);
  popups_.Look();
  LookForNews();
  if (!firstCustomer_ && Facts::Get("customers").value_or("0") != "0") firstCustomer_ = Now();
  longestWait_ = std::max(longestWait_, std::stod(Facts::Get("longest_wait").value_or("0")));
  const std::string popup = Facts::Get("popup").value_or("none");
  if (popup != std::exchange(popup_, popup)) popupSince_ = Now();
  LookForFailures();
  if (popup != "none" && Now() > popupSince_ + kPopupPatience) stuckPopup_ = popup;
}

// There is no bot once somebody has switched it off.
void Playthrough::LookForFailures() {
  const game::AIAutoPlay* bot = game::AIAutoPlay::Instance();
  if (!bot) {
    knownFailureNum_ = 0;  // the next one begins anew
    return;
  }
  for (; knownFailureNum_ < bot->GivenUp().size(); ++knownFailureNum_) {
    failures_.push_back({Now(), bot->GivenUp()[knownFailureNum_]});
  }
}

double Playthrough::TimeOfLastNode() const {
  const auto isNode = [](const Purchase& purchase) { return !purchase.key.empty(); };
  const auto last = std::find_if(purchases_.rbegin(), purchases_.rend(), isNode);
  return IsWhole() && last != purchases_.rend() ? last->time : Now();
}

double Playthrough::LongestGap(double seconds) const {
  return LongestGap(seconds, false);
}

double Playthrough::LongestGapWithUpgrades(double seconds) const {
  return LongestGap(seconds, true);
}

double Playthrough::LongestGap(double seconds, bool endsWithUpgrade) const {
  const double end = std::min(seconds, Now());
  double longest = 0;
  double last = 0;
  int nodesLeft = NodeNum();
  for (const Purchase& purchase : purchases_) {
    if (purchase.time > end) break;
    if (!purchase.key.empty()) --nodesLeft;
    if (purchase.kind == Kind::Upgrade && !endsWithUpgrade) continue;
    longest = std::max(longest, purchase.time - last);
    last = purchase.time;
    if (nodesLeft == 0) return longest;  // nobody waits for what isn't there
  }
  return std::max(longest, end - last);
}

int Playthrough::CountOf(Kind kind, double from, double to) const {
  return static_cast<int>(std::ranges::count_if(purchases_, [=](const Purchase& purchase) {
    return purchase.kind == kind && purchase.time >= from && purchase.time < to;
  }));
}

std::string Playthrough::Stuck() const {
  std::string stuck;
  if (longestWait_ > kPatience) stuck += " customer";
  if (hands_.Longest() > kPatience) stuck += " worker";
  if (!stuckPopup_.empty()) stuck += " popup:" + stuckPopup_;
  for (const Failure& failure : failures_) stuck += " bot:" + failure.errand;
  return stuck;
}

void Playthrough::Tell() const {
  const auto tellTime = [](double time) {
    const int seconds = static_cast<int>(time);
    std::printf("%3d:%02d  ", seconds / 60, seconds % 60);
  };
  for (const Purchase& purchase : purchases_) {
    tellTime(purchase.time);
    std::printf("%-6s %-16s for %5d, %5d left of %lld earned\n", purchase.key.c_str(), purchase.name.c_str(),
                purchase.price, purchase.money, static_cast<long long>(purchase.earned));
  }
  for (const Failure& failure : failures_) {
    tellTime(failure.time);
    std::printf("the bot gave up: %s\n", failure.errand.c_str());
  }
  std::printf("popups:%s\n", popups_.Tell().c_str());
}

std::string Playthrough::WayOn() const {
  const auto store = std::ranges::find_if(purchases_, &Purchase::opensStore);
  return store == purchases_.end() ? "no store follows yet"
                                   : engine::Format("the next store after {0:F0} min", store->time / 60);
}

std::string Playthrough::Summary() const {
  const std::string stuck = Stuck();
  constexpr double kBeginning = 600;
  constexpr double kEver = 1e9;
  return engine::Format(
             "longest without a new thing {0:F0} s, {1:F0} s in 10 minutes ({2} things by then, {3} later); "
             "with upgrades {4:F0} s, {5:F0} s in 10 minutes, {6:F0} s in 5; ",
             LongestGap(kEver), LongestGap(kBeginning), CountOf(Kind::Thing, 0, kBeginning),
             CountOf(Kind::Thing, kBeginning, kEver), LongestGapWithUpgrades(kEver),
             LongestGapWithUpgrades(kBeginning), LongestGapWithUpgrades(kBeginning / 2)) +
         engine::Format(
             "first after {0:F0} s, first customer after {6:F0} s; {1}; {2} of {3} nodes; longest wait "
             "{4:F0} s; {7}; stuck:{5}",
             FirstPurchase(), WayOn(), BoughtNodeNum(), NodeNum(), LongestWait(),
             stuck.empty() ? " nothing" : stuck, FirstCustomer(), popups_.TellPeace());
}

}  // namespace app
