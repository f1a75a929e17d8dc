#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/session/PopupDiary.h"
#include "app/session/Session.h"
#include "engine/base/Random.h"
#include "engine/scene/Component.h"

namespace app {

// Somebody who plays for the first time, with nothing but the stick. How far he gets shows how well the game
// explains itself.
class Newcomer {
 public:
  enum class Kind {
    Runner,    // runs to whatever he sees next to him
    Reader,    // follows each arrow, and knows what a price is
    Stroller,  // minds no arrow and no text, only what hops before his eyes
  };

  // Waits until the store is open.
  Newcomer(Session& session, Kind kind, uint64_t seed);

  void Run(double seconds);

  // A line: what he owns, how long he steered in vain in his worst minute, and how long nothing came of what
  // he did.
  std::string Summary() const;
  // When nothing had come of what he did for long, a line each: where he was, and his money, goods and
  // things.
  const std::vector<std::string>& Pauses() const { return pauses_; }
  // A line: when he bought each thing, when the first car with an order came, and when that had all it
  // wanted; and the popups that he saw.
  std::string Events() const;
  bool IsNagged() const { return popups_.IsNagged(); }

 private:
  glm::vec3 ChoosePlace();
  bool HasJustSeen(const engine::Component& thing) const;
  const engine::Component* FindForRunner() const;
  const engine::Component* FindBeckoning() const;
  const engine::Component* FindForReader();
  void Walk();
  void Look();
  void GoBack();
  void Remember();

  Session& session_;
  const Kind kind_;
  engine::Random random_;
  double time_ = 0;

  glm::vec3 place_{0};
  std::string wants_;  // what is there
  double leavesAt_ = 0;
  std::map<engine::Object::Id, double> visits_;  // when he was there last

  std::string state_;  // money, goods in hands and purchases
  double lastNews_ = 0;
  double longestWithoutNews_ = 0;
  int longestCustomerWait_ = 0;
  double toldPause_ = -1;  // when it began
  std::vector<std::string> pauses_;
  std::string nodes_;
  std::string purchases_;  // the second of each
  std::optional<double> carCame_;
  std::optional<double> carWasServed_;
  double lockedThisMinute_ = 0;
  double mostLocked_ = 0;
  double popupSince_ = 0;
  int backs_ = 0;  // from the same one
  PopupDiary popups_;
};

}  // namespace app
