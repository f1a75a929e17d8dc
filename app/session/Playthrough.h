#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/session/IdleHands.h"
#include "app/session/PopupDiary.h"
#include "app/session/Session.h"

namespace game {
struct OnBuyNodeWithData;
struct OnHRSystemHireWorker;
struct OnUpgradeEvent;
}  // namespace game

namespace app {

// A game that the bot plays, and how it goes for whoever would play it: what he gets and when, and whether
// anything stands still. Times are in seconds of the game, from when he may begin.
class Playthrough : public engine::Object {
 public:
  // What is seen in the store from then on, such as a shelf or a helper, or one that only got better. Nobody
  // stays for the second kind, so that the two are never counted together without saying so.
  enum class Kind { Thing, Upgrade };
  struct Purchase {
    Kind kind = Kind::Thing;
    double time = 0;
    std::string key;  // of the node; empty for all others
    std::string name;
    int price = 0;       // of a node
    int money = 0;       // that was left
    int64_t earned = 0;  // in this store by then
    bool opensStore = false;
  };

  // An errand that the bot gave up.
  struct Failure {
    double time;
    std::string errand;
  };

  // Waits until the store is open. Throws a std::runtime_error when it doesn't open.
  Playthrough(Session& session, int framesASecond);

  void Run(double seconds);
  // From here on the player stands still, and only closes what comes up. Tells the longest that a customer
  // waits.
  double Rest(double seconds);
  double Now() const;

  const std::vector<Purchase>& Purchases() const { return purchases_; }
  int BoughtNodeNum() const;
  double FirstPurchase() const { return purchases_.empty() ? Now() : purchases_.front().time; }
  double TimeOfLastNode() const;  // or now, while there are some left
  // The longest time without a new thing in the first seconds, while there was one left to buy.
  double LongestGap(double seconds) const;
  // The same, but an upgrade ends it, too.
  double LongestGapWithUpgrades(double seconds) const;
  int CountOf(Kind kind, double from, double to) const;
  bool IsWhole() const { return BoughtNodeNum() >= NodeNum(); }
  int NodeNum() const { return nodeNum_; }  // that the store still sold when he came
  double FirstCustomer() const { return firstCustomer_.value_or(Now()); }
  double LongestWait() const { return longestWait_; }
  const std::vector<Failure>& Failures() const { return failures_; }
  // Who or what stood still for minutes; empty when nothing did.
  std::string Stuck() const;

  // Prints each purchase, and what the bot gave up.
  void Tell() const;
  bool IsNagged() const { return popups_.IsNagged(); }
  // The pace in a line.
  std::string Summary() const;

 private:
  void OnBuyNode(game::OnBuyNodeWithData& event);
  void OnHire();
  void OnUpgrade(game::OnUpgradeEvent& event);
  void Keep(Purchase purchase);
  void Look(double seconds);
  void LookForNews();
  void LookForFailures();
  double LongestGap(double seconds, bool endsWithUpgrade) const;
  std::string WayOn() const;

  Session& session_;
  const double frame_;
  double start_ = 0;
  double lastLook_ = 0;
  int nodeNum_ = 0;
  std::vector<Purchase> purchases_;
  int64_t earned_ = 0;
  std::vector<Failure> failures_;
  size_t knownFailureNum_ = 0;  // of the bot, which may have played in other stores before
  std::map<std::string, int> workerLevels_;
  bool hasSeenCar_ = false;
  std::optional<double> firstCustomer_;
  double longestWait_ = 0;  // of a customer
  IdleHands hands_;
  PopupDiary popups_;
  std::string popup_ = "none";
  double popupSince_ = 0;
  std::string stuckPopup_;
};

}  // namespace app
