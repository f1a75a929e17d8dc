#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace app {

// What can be wrong with a store without anybody noticing at once. It looks at the store that is open; what
// it finds again and again is a fault, what happens once is life.
class StoreCheck {
 public:
  // Nodes of the graph and of the scene that have nothing to belong to, and things without a name.
  void LookAtTables();
  // Pads that lie on each other while both are for sale, or that come up under whoever has just paid for what
  // they come after: he would pay for both.
  void LookAtPads();
  // Rooms that open out of the picture, while nothing takes the player's eyes there.
  void LookAtRooms();
  // Things so near to the front that whoever runs along it to the door is caught behind them.
  void LookAtFront();
  // Prices below other signs or customers, places that nobody can walk to, and customers who wait too long,
  // as it is just now.
  void Look();
  // Fields on which the player does what he hasn't come for: he pays, loses his goods, or sees a film.
  void LookAtFields();
  // Fields that fill the player's hands while he is at another one, or on his way, too.
  void LookAtGoods(bool withWays);
  // Bins on the player's ways, where he would lose what he carries; it takes a moment.
  void LookAtBins();
  // Customers who have waited for so many seconds.
  void LookAtCustomers(double patience);

  // A sentence each, in the order in which they came to light.
  const std::vector<std::string>& Faults() const { return faults_; }

 private:
  void LookAtPrices();
  void LookAtBubbles();
  void LookAtOffers();
  void LookAtWays();
  void LookAtQueues();
  // What is wrong for longer than a thing needs to come up.
  void Notice(const std::vector<std::string>& faults);
  // It is a fault once it was seen so often.
  void Notice(const std::string& fault, int often = 4);

  std::map<std::string, int> seen_;
  std::map<std::string, std::pair<int, int>> looksAtPrice_;  // of a pad: all, and those at bubbles before it
  std::vector<std::string> faults_;
};

}  // namespace app
