#pragma once

namespace game {

// How the player pays for something that a video would give him, and how much of it. The price is what the
// button said: a new configuration may have come since.
struct RvPayment {
  enum Way { Free, Video, Ticket, Gem };

  RvPayment(Way way, int price) : By(way), Price(price) {}
  // For what it costs now, where no price was shown.
  RvPayment(Way way);

  operator Way() const { return By; }

  Way By;
  int Price;  // in tickets or gems
};

}  // namespace game
