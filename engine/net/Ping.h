#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/TimeSpan.h"

namespace engine {

// An echo request to a machine. Whoever sent it looks now and then whether it has come back.
class Ping {
 public:
  explicit Ping(const std::string& ipv4);
  ~Ping();
  Ping(const Ping&) = delete;
  Ping& operator=(const Ping&) = delete;

  bool IsDone();
  // How long it took; none for one that was lost, or that the system didn't let us send.
  std::optional<TimeSpan> RoundTrip() const { return roundTrip_; }

  // Replaces the network for this run: says how long the way to an address takes, and none for one from which
  // nothing comes back.
  using Network = std::function<std::optional<TimeSpan>(const std::string& ipv4)>;
  static void SetNetwork(Network network);

 private:
  void Listen();

  TimeSpan start_;
  int socket_ = -1;
  bool isDone_ = false;
  std::optional<TimeSpan> roundTrip_;
  std::optional<TimeSpan> given_;  // by what replaces the network
};

}  // namespace engine
