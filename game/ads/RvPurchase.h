#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Callback.h"
#include "game/ads/RvPayment.h"
#include "game/ads/VideoButton.h"
#include "game/terms/IAPLoggingState.h"

namespace game {

// Something to be had for a video, or instead of it for a ticket or some gems.
//
//   const RvPurchase spin{.Source = "daily_spin_popup", .ItemType = "coin", .ItemId = "extra_spin_reward",
//                         .Grant = [] { ... }};
//   spin.Buy(RvPayment::Ticket, {this, [this](bool isBought) { ... }});
struct RvPurchase {
  std::string Source;
  std::string ItemType;
  std::string ItemId;
  std::string Placement = Source;  // as the networks know it
  // What the analytics call the ticket that is to go in place of the video, where the names above aren't it.
  struct LoggedTicket {
    std::string Source;
    std::string ItemType;
    std::string ItemId;
  };
  std::optional<LoggedTicket> Ticket;
  VideoButton Button = VideoButton::AmongOthers;
  // What they learn of the income that it brings.
  std::function<void(IAPLoggingState state, const std::string& error)> Log;
  // In one save with the payment.
  std::function<void()> Grant;

  // Answers once whether he has got it, at once unless he watches a video.
  void Buy(RvPayment payment, const engine::Callback<bool>& callback) const;

 private:
  bool Pay(RvPayment payment) const;
  void Tell(IAPLoggingState state, const std::string& error = {}) const;
  void TellOfTicket() const;
};

}  // namespace game
