#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace game {

// Something that is sold for money of this world, and what it holds.
struct Product {
  std::string id;    // in the device's store
  std::string kind;  // the name of its ProductKind
  int cash = 0;
  int rvTickets = 0;
  int gems = 0;
  int energy = 0;     // for a live event
  int itemId = -1;    // a pet or a hat
  std::string price;  // while the store names none

  static auto Fields() {
    return engine::Fields<&Product::id, &Product::kind, &Product::cash, &Product::rvTickets, &Product::gems,
                          &Product::energy, &Product::itemId, &Product::price>();
  }
  std::string PriceText() const;
  // In the player's language: "Starter pack: 500 cash + 40 tickets + 50 gems".
  std::string Contents() const;
};

// What products of one sort have in common. Each stands in the room that knows what they give:
//
//   const ProductKind season{{.name = "battle_pass", .all = &ReadPasses, .grant = &GivePremium,
//                             .announce = &TellOfPremium}};
struct ProductRules {
  std::string_view name;  // as the save and the analytics have it
  bool isUsedUp = false;  // it can be bought again at once
  // All that may be paid for, also what isn't on offer any more or not to this player.
  std::vector<Product> (*all)() = nullptr;
  // What it gives beside the currencies, in one save with them and with the payment.
  void (*grant)(const Product& product) = nullptr;
  // Tells the game of it, once the interface is there.
  void (*announce)() = nullptr;
  // The key of its name in the texts, where it is more than an amount of something.
  const char* title = nullptr;
};

class ProductKind {
 public:
  explicit ProductKind(const ProductRules& rules) { All().push_back(rules); }

  static std::vector<ProductRules>& All();
  static const ProductRules* Find(std::string_view name);
  // None when no table has it now.
  static std::optional<Product> FindProduct(std::string_view id);
};

}  // namespace game
