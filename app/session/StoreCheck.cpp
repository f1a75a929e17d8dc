/*
 * Gathers sentences about what is wrong with the open store, from its tables, its scene and the
 * places of signs on the screen. LookAtTables, LookAtPads, LookAtRooms and LookAtFront write to
 * faults_ at once, so a second call adds their sentences again. The other checks see only the
 * moment and go through Notice, which counts equal sentences in seen_ and passes one on when it
 * has come up often enough. They need one StoreCheck that is kept and asked repeatedly while the
 * store plays. Bubbles have a tally of their own in looksAtPrice_, because there the share of
 * looks matters.
 */
#include "app/session/StoreCheck.h"

#include <algorithm>
#include <ranges>

#include "app/session/StoreFields.h"
#include "app/session/Ways.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Text.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WorldCanvas.h"
#include "engine/walk/Wall.h"
#include "game/boosts/AtmAds.h"
#include "game/boosts/RandomRvBoostSpawnPoint.h"
#include "game/boosts/RvBoostObject.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/progression/UnlockNode.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/Collections.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/building/InGameDataManager.h"
#include "game/store/building/MartExpansionManager.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/people/CustomerController.h"
#include "game/store/people/CustomerUIView.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/store/stations/RvOverstockboostUIController.h"
#include "game/texts/LocalizationHelperBase.h"

namespace app {
namespace {

using engine::Region;
using engine::SceneObject;
using engine::World;
using game::MapUnlockConfigTable;

constexpr glm::vec2 kPrice{170, 76};  // what the number and the bill beside it take of their sign
constexpr glm::vec2 kPriceAndName{170, 116};
constexpr int kAlwaysTaken = 2;  // of the places before a till
constexpr int kOftenTaken = 6;   // of a queue's places
constexpr int kSettled = 2;      // looks; what has just come up has another size for a moment

std::string PathOf(const engine::Component& component) {
  return component.Owner().Path();
}

// On the screen, where a sign stands over its place in the world.
Region OnScreen(const engine::WorldCanvas& sign, const glm::vec2& size) {
  const glm::vec2 place(engine::Camera::Main()->ToScreen(sign.Owner().Position()));
  const glm::vec2 scaled = size * sign.ScaleFactor();
  // The place is where the pivot lies, not the corner. A sign of 170 by 76 at scale 2 takes 340 by
  // 152; with its pivot at (0.5, 0.5) it begins 170 to the left of the place and 76 below it.
  const glm::vec2 least = place - engine::Rect::Of(sign.Owner()).PivotPoint() * scaled;
  return {least, least + scaled};
}

// Carts over those who wait at tills: he who is served there, and the next one.
std::vector<Region> FindCarts(float scale) {
  constexpr glm::vec2 kCart{58, 54};
  const glm::vec3 overHead(0, 2.85f, 0);
  std::vector<Region> carts;
  World::Visit<game::CashRegister>([&](const game::CashRegister& till) {
    if (!till.CustomerPoints) return;
    for (const auto& place : till.CustomerPoints->customerPointDetails | std::views::take(kAlwaysTaken)) {
      const glm::vec2 foot(engine::Camera::Main()->ToScreen(place.point->Position() + overHead));
      // The cart stands on that spot: at scale 1 it reaches 29 to either side and 54 up.
      carts.push_back(
          {foot - scale * glm::vec2(kCart.x / 2, 0), foot + scale * glm::vec2(kCart.x / 2, kCart.y)});
    }
  });
  return carts;
}

// Who serves cars has the picture of a cashier, wherever he works.
bool HasWrongPortrait(const game::UnlockNode& node, game::WorkerType worker) {
  if (node.UnlockType() != game::UnlockType::Worker || worker == game::WorkerType::DriveThruWorker)
    return false;
  const auto* catalogue = game::InGameDataManager::Instance();
  // Without a catalogue there is nothing to compare with, and that counts as wrong.
  return !catalogue || catalogue->GetWorkerImage(worker).Key != node.unlockObjectTemplateRef.Key;
}

// Whether nobody can buy it before he has the other.
bool ComesAfter(const std::string& key, const std::string& other) {
  // Goes back through all that the key waits for, however many purchases lie between. A key that
  // isn't in the table comes after nothing, and none comes after itself. The table must have no
  // circles, or this would not end.
  const auto row = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(key);
  return row && std::ranges::any_of(row->RequiredNodeList, [&](const std::string& before) {
           return before == other || ComesAfter(before, other);
         });
}

bool IsTill(const game::UnlockNode& node) {
  return node.UnlockType() == game::UnlockType::CashRegister || node.UnlockType() == game::UnlockType::Stand;
}

// What comes up where somebody has just paid takes the next price from him, too, as soon as he takes a step.
// Only who serves at a till is what one wants right there.
bool ComesUpUnderfoot(const std::string& key, const std::string& bought) {
  const auto row = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(key);
  // Only the purchase right before counts. What comes two purchases later isn't there yet when he
  // pays.
  if (!row || !game::Contains(row->RequiredNodeList, bought)) return false;
  const bool isForTill =
      row->BuyItemType == game::BuyObjectType::Worker &&
      (row->WorkerType == game::WorkerType::Cashier || row->WorkerType == game::WorkerType::DriveThruWorker);
  // A cashier who comes up at the till just bought is fine; the same cashier after a shelf is not.
  // The bought node must be in the scene, which holds for the keys that LookAtPads passes.
  return !isForTill || !IsTill(*game::UnlockNode::TryGetUnlockNode(bought));
}

// Whether a player who steps on the one may pay for the other without meaning to.
bool MayBePaidTogether(const std::string& one, const std::string& other) {
  // When neither waits for the other, both may be for sale at the same time. Otherwise the first
  // is gone before the second comes, and only a pad that comes up at once can still catch him.
  if (!ComesAfter(one, other) && !ComesAfter(other, one)) return true;
  return ComesUpUnderfoot(one, other) || ComesUpUnderfoot(other, one);
}

// Whether some of that room is in the picture of whoever stands at a place. The picture goes with him.
bool SeesPartOf(const SceneObject& room, const SceneObject& place) {
  constexpr int kHalf = 11;  // of its length, without the walls
  constexpr int kStep = 2;
  // The camera isn't moved for this. Shifting the room by the way from the place to the player
  // puts it where it would appear if he stood at the place, so IsInView can answer with the
  // picture as it is.
  const glm::vec3 way = game::MainPlayerController::Instance()->Owner().Position() - place.Position();
  // From -11 to 11 in steps of 2 makes 12 spots a side, 144 for the room. One of them in view is
  // enough.
  for (int x = -kHalf; x <= kHalf; x += kStep) {
    for (int z = -kHalf; z <= kHalf; z += kStep) {
      if (game::CameraPanManager::IsInView(room.Position() + way + glm::vec3(x, 0, z))) return true;
    }
  }
  return false;
}

}  // namespace

void StoreCheck::LookAtTables() {
  const auto& graph = MapUnlockConfigTable::Instance();
  for (const auto& row : graph.DataList()) {
    // Table and scene are compared in both directions: here each row looks for its node, and below
    // each node looks for its row.
    if (!game::UnlockNode::TryGetUnlockNode(row->NodeKey)) {
      faults_.push_back(row->NodeKey + " is in the table, but not in the scene");
    }
    for (const std::string& key : row->RequiredNodeList) {
      if (!graph.TryGetUnlockConfigData(key))
        faults_.push_back(row->NodeKey + " waits for " + key + ", which nobody can buy");
    }
    if (!game::LocalizationHelperBase::HasText(row->ItemName)) {
      faults_.push_back(row->NodeKey + " has no text \"" + row->ItemName + "\"");
    }
  }
  World::Visit<game::UnlockNode>([&](const game::UnlockNode& node) {
    const auto row = graph.TryGetUnlockConfigData(node.Key);
    if (!row) faults_.push_back(node.Key + " is in the scene, but not in the table");
    if (row && HasWrongPortrait(node, row->WorkerType))
      faults_.push_back(node.Key + " brings somebody else than its pad shows");
  });
}

void StoreCheck::LookAtPads() {
  constexpr float kPlate = 3.1f;
  std::vector<const game::UnlockNode*> nodes;
  World::Visit<game::UnlockNode>([&](const game::UnlockNode& node) {
    // Nodes without a row have no place in the graph, so ComesAfter could say nothing about them;
    // LookAtTables reports those.
    if (MapUnlockConfigTable::Instance().TryGetUnlockConfigData(node.Key)) nodes.push_back(&node);
  });
  for (size_t i = 0; i < nodes.size(); ++i) {
    // With k below i each pair is looked at once, and no pad is compared with itself.
    for (size_t k = 0; k < i; ++k) {
      const glm::vec3 way =
          glm::abs(nodes[i]->unlockPlotTransform->Position() - nodes[k]->unlockPlotTransform->Position());
      // Two plates overlap only if their middles are nearer than a plate's width both ways: 3.0
      // and 2.0 apart they do, 3.2 and 0 apart they don't. The height is left out.
      if (way.x < kPlate && way.z < kPlate && MayBePaidTogether(nodes[i]->Key, nodes[k]->Key)) {
        faults_.push_back("the pads of " + nodes[k]->Key + " and " + nodes[i]->Key + " lie on each other");
      }
    }
  }
}

void StoreCheck::LookAtRooms() {
  const auto& graph = MapUnlockConfigTable::Instance();
  const auto takesEyesThere = [&](const std::string& next) {
    return graph.TryGetUnlockConfigData(next)->PanCameraOnRevealNode;
  };
  const auto& steps = game::MartExpansionManager::Instance()->expansionInfos;
  // Rows and rooms have no key in common and are matched by their order: the first expansion in
  // the table opens the second entry here, the next one the third. Who moves an expansion in one
  // list has to move it in the other.
  auto step = steps.begin();  // what was there from the beginning
  for (const auto& row : graph.DataList()) {
    if (row->BuyItemType != game::BuyObjectType::MartExpansion) continue;
    // Counted before anything else is asked, so that a row without a fault uses up its room, too.
    if (++step == steps.end()) return;
    const auto* node = game::UnlockNode::TryGetUnlockNode(row->NodeKey);
    // It is enough that the room is partly in the picture at the pad, or that one of the nodes
    // that follow makes the camera pan when it is revealed.
    if (!SeesPartOf(*step->UnlockParticleTransform, *node->unlockPlotTransform) &&
        std::ranges::none_of(row->NextNodeList, takesEyesThere))
      faults_.push_back("whoever pays for " + row->NodeKey + " sees nothing of the room that it opens");
  }
}

// Nobody slips off a round thing towards a wall.
void StoreCheck::LookAtFront() {
  constexpr float kPlayer = 1.2f;  // from side to side
  World::Visit<engine::Wall>([&](const engine::Wall& front) {
    if (!front.Owner().Path().ends_with("Hall/Front")) return;
    World::Visit<engine::Wall>([&](const engine::Wall& thing) {
      const engine::Footprint ground = thing.GetFootprint();
      // From the front to the near side of the thing. A radius of 0.5 with its middle 1.4 away
      // leaves 0.9, too narrow for the player; at 1.8 it leaves 1.3, and he gets through. What
      // touches the front leaves no gap to be caught in.
      const float gap = front.GetFootprint().Measure(ground.centre).distance - ground.radius;
      // No half extents means that the footprint is round; things with straight sides are passed
      // over.
      if (ground.half == glm::vec2(0) && gap > 0 && gap < kPlayer)
        faults_.push_back("whoever runs along the front is caught behind " + PathOf(thing));
    });
  });
}

void StoreCheck::Look() {
  // The ways and offers are measured from the player, so without him there is nothing to look at.
  // Without a camera only the checks on the screen are left out.
  if (!game::MainPlayerController::Instance()) return;
  if (engine::Camera::Main()) {
    LookAtPrices();
    LookAtBubbles();
  }
  LookAtOffers();
  LookAtWays();
  LookAtQueues();
  LookAtCustomers(120);
}

void StoreCheck::LookAtPrices() {
  // Those over people come and go; those over stations stay, and offers may come there at any time.
  std::vector<const engine::WorldCanvas*> signs;
  World::Visit<game::ResourceProcessor>([&](const game::ResourceProcessor& station) {
    for (const auto* sign : station.Owner().FindAll<engine::WorldCanvas>(true)) {
      const bool isOffer = sign->Owner().Parent()->Find<game::RvOverstockboostUIController>();
      if (isOffer || sign->Owner().IsActive()) signs.push_back(sign);
    }
  });
  World::Visit<game::AtmAds>([&](const game::AtmAds& machine) {
    signs.push_back(machine.atmCanvas->Owner().Find<engine::WorldCanvas>());
  });
  for (const game::UnlockPlot* pad : game::UnlockPlot::UnlockPlots()) {
    const SceneObject* place = pad->Owner().FindChild("Look/Sign");
    // A pad whose sign is hidden shows no price that could be covered.
    const auto* price = place && place->IsActive() ? place->Find<engine::WorldCanvas>() : nullptr;
    if (!price) continue;
    const Region region = OnScreen(*price, kPriceAndName);
    for (const auto* sign : signs) {
      // Signs of stations are held against the price with its name, so they must keep clear of a
      // taller region than the carts below, which only have to leave the number and its bill free.
      if (region.Overlaps(OnScreen(*sign, engine::Rect::Of(sign->Owner()).Size))) {
        Notice("the price of " + pad->Key + " is below " + PathOf(*sign));
      }
    }
    const auto isBelow = [&](const Region& cart) { return OnScreen(*price, kPrice).Overlaps(cart); };
    // The carts are worked out from the places at the tills, whether or not anybody waits there
    // now. That doesn't change with the customers, so two looks are enough.
    if (std::ranges::any_of(FindCarts(price->ScaleFactor()), isBelow))
      Notice("the price of " + pad->Key + " is below the carts of those who wait at a till", kSettled);
  }
}

// People come and go, but some pads lie where somebody always stands.
void StoreCheck::LookAtBubbles() {
  constexpr int kLeastLooks = 4;
  engine::Frame::Glimpse();
  std::vector<Region> bubbles;
  World::Visit<game::CustomerUIView>([&](const game::CustomerUIView& view) {
    if (!view.IsSeen()) return;
    const auto bubble = view.Measure();
    const float scale = view.canvas->ScaleFactor();
    // Measure gives the bubble's middle and size in the canvas's own units; both are scaled to
    // compare them with a sign on the screen.
    bubbles.push_back(
        {(bubble.place - bubble.size * 0.5f) * scale, (bubble.place + bubble.size * 0.5f) * scale});
  });
  for (const game::UnlockPlot* pad : game::UnlockPlot::UnlockPlots()) {
    const SceneObject* sign = pad->Owner().FindChild("Look/Sign");
    if (!sign || !sign->IsActive()) continue;
    const Region price = OnScreen(*sign->Find<engine::WorldCanvas>(), kPrice);
    // The tally is kept by the pad's key from one call to the next. Only looks at which the price
    // is shown count.
    auto& [looks, below] = looksAtPrice_[pad->Key];
    ++looks;
    below += std::ranges::any_of(bubbles, [&](const Region& bubble) { return price.Overlaps(bubble); });
    // Covered at 4 of 7 looks is a fault, as 8 is more than 7; at 4 of 8 it isn't. The tally has
    // done the waiting already, so Notice takes the sentence the first time, and its own count
    // keeps later looks from adding it again.
    if (below >= kLeastLooks && below * 2 > looks)
      Notice("the price of " + pad->Key + " is mostly below customers' bubbles", 1);
  }
}

void StoreCheck::LookAtFields() {
  // Built anew for each call, since pads and stations come and go and the fields point into the
  // scene.
  const StoreFields fields;
  Notice(fields.FindTakersBesideOthers());
  Notice(fields.FindBinsAtEdges());
  Notice(fields.FindBinsBesideOthers());
  Notice(fields.FindPetsBesideFields());
}

void StoreCheck::LookAtGoods(bool withWays) {
  const StoreFields fields;
  Notice(fields.FindOverlaps());
  // This one searches a way for each pair of start and source, which is why the caller may leave
  // it out.
  if (withWays) Notice(fields.FindSourcesOnWays());
}

void StoreCheck::LookAtBins() {
  Notice(StoreFields().FindBinsOnWays());
}

// Wherever the player is, there must be something to find; but never where he has to stand for something
// else.
void StoreCheck::LookAtOffers() {
  World::Visit<game::RvBoostObject>([&](const game::RvBoostObject& offer) {
    if (offer.IsLying() && !game::RvBoostObject::CanLieAt(offer.Owner().Position()))
      Notice(PathOf(offer) + " lies in the way");
  });
  const glm::vec3 player = game::MainPlayerController::Instance()->Owner().Position();
  int places = 0;
  World::Visit<game::RandomRvBoostSpawnPoint>([&](const game::RandomRvBoostSpawnPoint& point) {
    const glm::vec3 place = point.Owner().Position();
    // A place counts if an offer may lie there and the player can walk to it from where he is now,
    // so the number changes as he moves and as the store fills.
    if (game::RvBoostObject::CanLieAt(place) && CanWalk(player, place)) ++places;
  });
  // One place left is already too few. It has to be so at four looks before it is a fault.
  if (places < 2) Notice("there is hardly a place left for an offer");
}

void StoreCheck::LookAtWays() {
  const glm::vec3 player = game::MainPlayerController::Instance()->Owner().Position();
  const auto look = [&](const SceneObject* place, const std::string& whose) {
    // Places that a station doesn't have are passed over; they are no fault.
    if (place && !CanWalk(player, place->Position())) Notice("nobody gets to " + whose);
  };
  for (const game::UnlockPlot* pad : game::UnlockPlot::UnlockPlots())
    look(&pad->Owner(), "the pad of " + pad->Key);
  World::Visit<game::ResourceProcessor>(
      [&](const game::ResourceProcessor& station) { look(station.workerPoint.Get(), PathOf(station)); });
  World::Visit<game::ItemArea>([&](const game::ItemArea& field) {
    // This asks only whether the middle of the field is free, not whether a way leads there.
    if (!CanStandAt(field.Owner().Position())) Notice("nobody can stand in the middle of " + PathOf(field));
  });
  World::Visit<game::CashRegister>([&](const game::CashRegister& cashRegister) {
    look(cashRegister.workerPoint.Get(), PathOf(cashRegister));
  });
  World::Visit<game::AtmAds>(
      [&](const game::AtmAds& machine) { look(machine.PathingTransform(), PathOf(machine)); });
  World::Visit<game::CustomerPoint>([&](const game::CustomerPoint& queue) {
    look(queue.customerEntryPoint.Get(), PathOf(queue));
    for (const auto& place : queue.customerPointDetails) look(place.point.Get(), place.point->Path());
  });
}

void StoreCheck::LookAtQueues() {
  constexpr float kHalfPlate = 1.55f;
  World::Visit<game::CustomerPoint>([&](const game::CustomerPoint& queue) {
    for (const auto& place : queue.customerPointDetails | std::views::take(kOftenTaken)) {
      for (const game::UnlockPlot* pad : game::UnlockPlot::UnlockPlots()) {
        const glm::vec3 way = glm::abs(place.point->Position() - pad->Owner().Position());
        // The larger of the two distances makes the plate a square: 1.5 and 1.5 away is on it, 1.6
        // and 0 is not. The half is that of the plate in LookAtPads.
        if (std::max(way.x, way.z) < kHalfPlate)
          Notice("customers at " + place.point->Path() + " stand on the pad of " + pad->Key);
      }
    }
  });
}

void StoreCheck::LookAtCustomers(double patience) {
  World::Visit<game::CustomerController>([&](const game::CustomerController& customer) {
    if (customer.SecondsWaited() < patience) return;
    for (const game::CustomerNeed& need : customer.CustomerNeedList()) {
      if (need.IsFulfilled()) continue;
      // The sentence names the good and not the customer, so all who wait for the same good add to
      // one count: four of them in a single look are enough. Another patience makes another
      // sentence with its own count.
      Notice(engine::Format("customers wait over {0:F0} s for good {1}", patience, need.ResourceId));
    }
  });
}

void StoreCheck::Notice(const std::vector<std::string>& faults) {
  for (const std::string& fault : faults) Notice(fault, kSettled);
}

void StoreCheck::Notice(const std::string& fault, int often) {
  // Equal and not "at least", so that a sentence gets into the list once, however often it is seen
  // afterwards. The count never goes back when the fault is gone for a while.
  if (++seen_[fault] == often) faults_.push_back(fault);
}

}  // namespace app
