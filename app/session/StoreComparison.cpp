/*
 * Compares the stores of the town in pairs, by what is bought first and by where the pads stand.
 * StorePlan::Read opens a store in a session of its own and plays its purchases through on the
 * table alone, without paying or walking. SharedSteps and SharedPlaces turn two such plans into
 * numbers, and CompareStores prints these and holds them against the limits below.
 */
#include "app/session/StoreComparison.h"

#include <algorithm>
#include <cstdio>

#include "app/session/Session.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Folders.h"
#include "engine/scene/World.h"
#include "game/growth/StoreConfigTable.h"
#include "game/progression/UnlockNode.h"
#include "game/save/Collections.h"

namespace app {
namespace {

using game::MapName;
using game::MapUnlockConfigData;
using Row = game::MapUnlockConfigTable::Row;

constexpr float kSamePlace = 1.5f;
constexpr int kMostSharedSteps = 5;
constexpr double kMostSharedPlaces = 1.0 / 3;

// Whoever makes things does the same for the player, whatever his trade is called.
std::string KindOf(const MapUnlockConfigData& row, const game::UnlockNode& node) {
  using enum game::WorkerType;
  if (node.UnlockType() != game::UnlockType::Worker) {
    // The key of the template tells bins apart; anything else that isn't a worker goes by its
    // unlock type.
    return node.unlockObjectTemplateRef.Key == "store/trash-bin" ? "bin"
                                                                 : engine::EnumText(node.UnlockType());
  }
  const bool isMaker = row.WorkerType != Shelver && row.WorkerType != Cashier && row.WorkerType != Server &&
                       row.WorkerType != DriveThruWorker;
  return isMaker ? "maker" : engine::EnumText(row.WorkerType);
}

// None when what is left waits for what nobody can buy.
std::vector<Row>::iterator FindNext(std::vector<Row>& left) {
  const auto canBeBought = [&](const Row& row) {
    // A row is free once nothing that is still left is among what it waits for. What isn't in this
    // list at all, such as something of another store, doesn't hold it back.
    return std::ranges::none_of(
        left, [&](const Row& other) { return game::Contains(row->RequiredNodeList, other->NodeKey); });
  };
  auto next = left.end();
  for (auto row = left.begin(); row != left.end(); ++row) {
    // With A for 50, B for 30 that waits for A, and C for 40, the order is C, A, B. Of equal
    // prices the earlier row wins, so the order is the same each time.
    if (canBeBought(*row) && (next == left.end() || (*row)->BasePrice < (*next)->BasePrice)) next = row;
  }
  return next;
}

}  // namespace

StorePlan StorePlan::Read(MapName store) {
  // Declared before the session, so that the folder outlives it.
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .dataFolder = folders.Path(), .scene = engine::EnumText(store)});
  session.RunFrame();
  StorePlan plan{.store = store, .steps = {}, .pads = {}};
  std::vector<Row> left =
      game::MapUnlockConfigTable::GetUnlockConfigDataList(store).value_or(std::vector<Row>());
  for (auto next = FindNext(left); next != left.end(); next = FindNext(left)) {
    // A row without a node in the scene leaves no trace in the plan, but it is taken off the list
    // all the same, so what waits for it can follow. Steps and pads stay equally long.
    if (const game::UnlockNode* node = game::UnlockNode::TryGetUnlockNode((*next)->NodeKey)) {
      plan.steps.push_back(KindOf(**next, *node));
      plan.pads.push_back(node->Owner().Position());
    }
    left.erase(next);
  }
  return plan;
}

int SharedSteps(const StorePlan& one, const StorePlan& other) {
  // Ends at the first difference or with the shorter plan: till, maker, bin and till, maker, maker
  // have 2 in common.
  return static_cast<int>(std::ranges::mismatch(one.steps, other.steps).in1 - one.steps.begin());
}

double SharedPlaces(const StorePlan& one, const StorePlan& other) {
  const auto share = [](const StorePlan& whose, const StorePlan& with) {
    const auto isShared = [&](const glm::vec3& pad) {
      return std::ranges::any_of(
          with.pads, [&](const glm::vec3& place) { return glm::distance(pad, place) <= kSamePlace; });
    };
    const auto shared = static_cast<double>(std::ranges::count_if(whose.pads, isShared));
    // A store without pads shares nothing; this also avoids dividing by zero.
    return whose.pads.empty() ? 0 : shared / static_cast<double>(whose.pads.size());
  };
  // The share depends on whose pads are counted. If 2 of 4 pads have a counterpart among 20, that
  // is a half one way and perhaps a tenth the other; the larger one counts, so a small store can't
  // hide in a big one.
  return std::max(share(one, other), share(other, one));
}

bool CompareStores() {
  std::vector<StorePlan> plans;
  {
    // This session only serves to read which stores there are. The block ends it before Read opens
    // one for each store.
    const engine::ScratchFolders folders;
    const Session session({.isHeadless = true, .dataFolder = folders.Path()});
    for (const MapName store : game::StoreConfigTable::Instance().AvailableStores()) {
      plans.push_back({.store = store, .steps = {}, .pads = {}});
    }
  }
  for (StorePlan& plan : plans) plan = StorePlan::Read(plan.store);

  std::printf("first steps in common, and the share of pads that stand where the other store has one\n");
  bool isWell = true;
  for (auto one = plans.begin(); one != plans.end(); ++one) {
    for (auto other = std::next(one); other != plans.end(); ++other) {
      const int steps = SharedSteps(*one, *other);
      const double places = SharedPlaces(*one, *other);
      // Five steps in common are still allowed, six are not. Either limit alone is enough to make
      // two stores alike.
      const bool isAlike = steps > kMostSharedSteps || places > kMostSharedPlaces;
      std::printf("%-22s %-22s %2d steps %3.0f %%%s\n", engine::EnumText(one->store).c_str(),
                  engine::EnumText(other->store).c_str(), steps, 100 * places,
                  isAlike ? "  too much alike" : "");
      // Goes on after a bad pair, so that the table is complete.
      isWell &= !isAlike;
    }
  }
  return isWell;
}

}  // namespace app
