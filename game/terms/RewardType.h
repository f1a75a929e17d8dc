#pragma once

namespace game {

// Below 100 currencies, from there on things to wear and pets.
enum class RewardType {
  Money = 0,
  Gem = 1,
  RvTicket = 2,
  TalentToken = 3,
  NanoToken = 4,
  Energy = 5,
  LE_money = 6,
  Hat = 100,
  Outfit = 101,
  Pet = 102,
  Worker = 200,
  Invalid = 1000,
};

}  // namespace game
