/*
 * Makes saves by running the game itself: a headless Session starts on the data folder, the save's
 * managers are changed while it lives, and it runs on for a moment so that the changes are
 * written. ArriveAtStore and FinishStore both go through Write, which buys out the stores before
 * the given one and, when finished, that store as well. ArriveAtRemodel takes what FinishStore
 * left in the folder and goes on from there in a second session.
 */
#include "app/session/StoreArrival.h"

#include <stdexcept>

#include "app/session/Session.h"
#include "engine/base/Enumeration.h"
#include "engine/scene/Facts.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/RemodelConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/progression/UnlockManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/store/StoreProperties.h"

namespace app {

using game::MapName;
namespace Saved = game::PlayerPrefsProperties;

namespace {

// All but the way on, which has its own price.
int BuyAll(MapName store) {
  // Stays 0 when the store sells no way on, or has no rows at all.
  int priceOfNext = 0;
  const auto rows = game::MapUnlockConfigTable::GetUnlockConfigDataList(store);
  for (const auto& node : rows.value_or(std::vector<game::MapUnlockConfigTable::Row>())) {
    if (node->BuyItemType == game::BuyObjectType::Store) {
      priceOfNext = node->BasePrice;
    } else {
      game::SaveDataManager::Instance().AddPlayerProperties(node->NodeKey);
    }
  }
  return priceOfNext;
}

void Write(const std::string& dataFolder, MapName store, bool isFinished) {
  constexpr double kLongestStart = 30;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = dataFolder});
  for (double time = 0; !engine::Facts::Get("nodes"); time += Session::kFrame) {
    // This is the game's time, added up frame by frame, not the clock's. Without the limit a store
    // that never sets "nodes" would keep the loop running for good.
    if (time > kLongestStart) throw std::runtime_error("no store opens");
    session.RunFrame();
  }
  auto& save = game::SaveDataManager::Instance();
  for (int map = 0; map < static_cast<int>(store); ++map) {
    const auto before = static_cast<MapName>(map);
    BuyAll(before);
    save.UnlockMap(before);
    save.AddStartUpMoneyToken(before);
  }
  save.UnlockMap(store);
  // BuyAll does its purchases here as well as giving the price, so an unfinished store gets
  // neither things nor money.
  save.SetMoneyAmount(isFinished ? BuyAll(store) : 0);
  if (isFinished) save.AddStartUpMoneyToken(store);
  // Only who has just come to the first store still has its first steps before him.
  if (isFinished || store != MapName::Map1_FarmersMarket) {
    Saved::IsTakenMoneyFromCashRegister.Set(true);  // the end of the first steps
    Saved::CurrentTutorialGuide.Set(game::TutorialGuideStep::Finished);
  }
  Saved::CurrentMap.Set(store);
  session.Run(2);  // some of it is saved a little later
}

}  // namespace

MapName FindStore(const std::string& word) {
  for (const auto& [name, value] : engine::EnumerationOf<MapName>().Members()) {
    // "2" finds Map2_Bakery. The underscore keeps "1" from fitting a name that begins with Map10.
    if (name == word || name.starts_with("Map" + word + "_")) return static_cast<MapName>(value);
  }
  throw std::invalid_argument(word);
}

void ArriveAtStore(const std::string& dataFolder, MapName store) {
  Write(dataFolder, store, false);
}

void ArriveAtRemodel(const std::string& dataFolder, MapName store, int stars) {
  // The session in there has ended before the next one opens the same folder.
  FinishStore(dataFolder, store);
  Session session({.isHeadless = true, .seed = 1, .dataFolder = dataFolder});
  session.Run(1);
  auto& save = game::SaveDataManager::Instance();
  BuyAll(MapName::Map1_FarmersMarket);
  BuyAll(MapName::Map2_Bakery);  // with so many complete stores remodelling begins
  save.UnlockMap(MapName::Map2_Bakery);
  save.UnlockMap(game::UnlockManager::GetNextMap());
  auto& remodel = game::RemodelSystemManager::Instance();
  // The status is worked out from the purchases and maps above, so it has to come after them and
  // before the question.
  remodel.UpdateStatus();
  if (!remodel.IsEnableAndUnlockRemodel()) throw std::runtime_error("no store can be built anew");
  // From level 0 to 3 stars it takes three rounds; a store that has the stars already takes none.
  while (remodel.GetStoreLevel(store) < stars) {
    // All of it was bought again each time.
    for (const auto& node : game::MapUnlockConfigTable::Instance().DataList()) {
      remodel.MatchUnlockNodeLevel(node->NodeKey);
    }
    remodel.IncrementStoreLevel(store);
  }
  // This replaces the price of the next store, which FinishStore had left as the money.
  save.SetMoneyAmount(game::RemodelConfigTable::Instance().GetCashReward(store, stars));
  session.Run(2);
}

void FinishStore(const std::string& dataFolder, MapName store) {
  Write(dataFolder, store, true);
}

}  // namespace app
