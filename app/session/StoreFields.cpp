/*
 * Finds fields in the store that get in each other's way, where standing at one or walking to it
 * sets off another. The constructor takes down the areas that do something to the player, with
 * their footprint, key, station and good; the Find methods then only compare these and return a
 * sentence for each hit. The fields point to objects of the scene, so a StoreFields is good for
 * one look and must not outlive what it saw. Side by side the measure is GapBetween; on the way it
 * is a path from FindWay, tested spot by spot.
 */
#include "app/session/StoreFields.h"

#include <algorithm>
#include <limits>
#include <ranges>
#include <span>

#include "app/session/Ways.h"
#include "engine/scene/World.h"
#include "engine/walk/Area.h"
#include "game/boosts/AtmAds.h"
#include "game/boosts/BusyGround.h"
#include "game/progression/UnlockPlot.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/player/StarterPackIntroduction.h"
#include "game/store/stations/AccessPanel.h"
#include "game/store/stations/ItemBox.h"
#include "game/store/stations/TrashBin.h"

namespace app {
namespace {

using engine::SceneObject;
using engine::World;

constexpr float kPlayer = 0.5f;  // whoever stands there is at what he is so near to
constexpr float kBody = 0.6f;    // from his middle to his side

template <class T>
const T* FindAbove(const SceneObject* object) {
  // Begins with the object itself, so its own component comes before that of a parent.
  for (; object; object = object->Parent()) {
    if (const auto* found = object->Find<T>()) return found;
  }
  return nullptr;
}

// Between two of them, or less than that where they overlap.
float GapBetween(const engine::Footprint& one, const engine::Footprint& other) {
  float least = std::numeric_limits<float>::max();
  for (const float x : {-1.0f, -0.5f, 0.0f, 0.5f, 1.0f}) {
    for (const float y : {-1.0f, -0.5f, 0.0f, 0.5f, 1.0f}) {
      // Takes 25 spots spread over the one's inner rectangle and keeps the least distance to the
      // other, less the one's own radius. Where that is 2 and the radius 0.5, the gap is 1.5;
      // below zero they overlap by so much. A round footprint has no half extents, so all the
      // spots fall on its middle. As only the one is sampled, changing the two round may give a
      // slightly different number.
      const glm::vec2 spot = one.ToWorld(one.half * glm::vec2(x, y));
      least = std::min(least, other.Measure(spot).distance - one.radius);
    }
  }
  return least;
}

}  // namespace

// Where a station has a field for each good, the one around them does nothing.
StoreFields::StoreFields() {
  World::Visit<engine::Area>([&](const engine::Area& area) {
    const SceneObject& place = area.Owner();
    const bool isFrame = place.Find<game::ResourceProcessor>() && place.FindBelow<game::ItemArea>();
    if (isFrame || !(game::IsBusyGround(place) || place.Find<game::AtmMachine>())) return;
    const auto* pad = place.Find<game::UnlockPlot>();
    const auto* thing = FindAbove<game::UnlockObject>(&place);
    const auto* part = place.Find<game::ItemArea>();
    Field& field = fields_.emplace_back(Field{.place = &place, .ground = area.GetFootprint()});
    field.name = pad ? "the pad of " + pad->Key : place.Path();
    // A pad goes by what it sells, any other field by the nearest unlocked thing around it. With
    // neither the key stays empty, which FindBinsOnWays takes as a sign that the field isn't there
    // for good.
    if (pad || thing) field.key = pad ? pad->Key : thing->Key;
    field.station = part ? part->Station() : place.Find<game::ResourceProcessor>();
    // A field for one good has that good; a station without such fields goes by what it produces.
    if (field.station) field.itemId = part ? part->ItemId() : field.station->ProduceItemId;
  });
}

// ---- what they are

bool StoreFields::Field::IsTaker() const {
  return place->Find<game::UnlockPlot>() || place->Find<game::TrashBin>() ||
         place->Find<game::AtmMachine>() || place->FindBelow<game::AccessPanel>();
}

bool StoreFields::Field::IsSource() const {
  // Without a station it ends here, before the station is asked.
  return station && !IsTaker() && station->HandsOut(itemId);
}

bool StoreFields::Field::SellsBin() const {
  const auto* pad = place->Find<game::UnlockPlot>();
  // A bin that isn't bought yet: its pad tells already where the bin will stand.
  return pad && pad->MapConfigData && pad->MapConfigData->ItemName == "TrashBin";
}

// Somebody stands there, and the player only fetches the cash beside it.
bool StoreFields::Field::IsServedTill() const {
  const auto* till = place->Find<game::CashRegister>();
  return till && till->IsCashierSet;
}

bool StoreFields::Field::IsPlot() const {
  // Without a station both casts give null, and the answer is no.
  return dynamic_cast<const game::NaturalProducer*>(station) && !dynamic_cast<const game::ItemBox*>(station);
}

// Plants grow side by side, and all of them are wanted.
bool StoreFields::Field::IsApartFrom(const Field& source) const {
  // Two fields of one station may overlap as they like, and what takes from the player is left to
  // the checks for takers.
  if (!station || IsTaker() || station == source.station) return false;
  const bool isGarden = IsPlot() && source.IsPlot();
  // Two sources of the same good do no harm together, as he gets what he came for from either.
  return !isGarden && !(IsSource() && itemId == source.itemId);
}

// ---- side by side

std::vector<std::string> StoreFields::FindTakersBesideOthers() const {
  constexpr float kMostShared = -0.9f;  // a pad takes nothing at its edge from whoever trades there
  std::vector<std::string> faults;
  for (const Field& taker : fields_ | std::views::filter(&Field::IsTaker)) {
    for (const Field& field : fields_) {
      // Fields with the same key belong to one thing and are no trouble to each other. An empty
      // key proves nothing, so such a taker is held against all fields but itself.
      const bool isOther = &field != &taker && (taker.key.empty() || taker.key != field.key);
      // Measured from the middle of the other field, where he stands to use it.
      if (isOther && taker.ground.Measure(field.ground.centre).distance < kPlayer)
        faults.push_back("whoever stands at " + field.name + " is at " + taker.name + ", too");
      // Edges may overlap up to 0.9; only a pad that reaches deeper into a field is named.
      if (isOther && taker.place->Find<game::UnlockPlot>() && !field.IsTaker() && !field.IsServedTill() &&
          !field.key.empty() && GapBetween(taker.ground, field.ground) < kMostShared)
        faults.push_back(taker.name + " reaches far into " + field.name);
      // A machine has to keep its distance from the whole field, not just from its middle, so the
      // gap is taken here. One pair may thus earn more than one sentence.
      if (isOther && taker.place->Find<game::AtmMachine>() &&
          GapBetween(taker.ground, field.ground) < kPlayer)
        faults.push_back(field.name + " is within reach of " + taker.name);
    }
  }
  return faults;
}

std::vector<std::string> StoreFields::FindBinsAtEdges() const {
  std::vector<std::string> faults;
  for (const Field& pad : fields_ | std::views::filter(&Field::SellsBin)) {
    for (const Field& field : fields_) {
      // The pad is a taker itself, so it is never compared with itself here.
      if (!field.IsTaker() && GapBetween(pad.ground, field.ground) < kBody)
        faults.push_back("whoever stops at the edge of " + field.name + " is at " + pad.name + ", too");
    }
  }
  return faults;
}

// Whoever steers at his cash gets it from afar, and runs on to the next wall.
std::vector<std::string> StoreFields::FindBinsBesideOthers() const {
  constexpr float kBesideGoods = 0.4f;
  std::vector<std::string> faults;
  for (const Field& bin : fields_) {
    if (!bin.place->Find<game::TrashBin>()) continue;
    for (const Field& field : fields_) {
      if (field.IsTaker() || field.IsServedTill()) continue;
      // Cash needs twice a body's half width, 1.2, and goods only 0.4.
      const float least = field.place->Find<game::MoneyStack>() ? 2 * kBody : kBesideGoods;
      if (GapBetween(bin.ground, field.ground) < least)
        faults.push_back("whoever runs on at " + field.name + " is at " + bin.name + ", too");
    }
  }
  return faults;
}

std::vector<std::string> StoreFields::FindPetsBesideFields() const {
  std::vector<std::string> faults;
  World::Visit<game::StarterPackIntroduction>([&](const game::StarterPackIntroduction& pet) {
    const engine::Footprint ground = pet.sphereCollider->GetFootprint();
    for (const Field& field : fields_) {
      // The pet's own collider is measured, as it isn't among the fields.
      if (GapBetween(field.ground, ground) < kBody)
        faults.push_back("whoever stands at " + field.name + " is at " + pet.Owner().Path() + ", too");
    }
  });
  return faults;
}

std::vector<std::string> StoreFields::FindOverlaps() const {
  std::vector<std::string> faults;
  for (const Field& source : fields_ | std::views::filter(&Field::IsSource)) {
    for (const Field& field : fields_) {
      // Touching is allowed, overlapping is not. The source is never apart from itself, since it
      // has the same station.
      if (field.IsApartFrom(source) && GapBetween(field.ground, source.ground) < 0)
        faults.push_back("whoever comes to " + field.name + " is still at " + source.name);
    }
  }
  return faults;
}

// ---- on the way

template <class Fits>
const StoreFields::Field* StoreFields::FindNext(const Field& from, const Fits& fits) const {
  constexpr float kOneRoom = 25;
  const Field* next = nullptr;
  float least = kOneRoom;
  for (const Field& field : fields_) {
    const float distance = glm::distance(field.ground.centre, from.ground.centre);
    // The limit shrinks with each hit, so the nearest that fits is left at the end. Whatever is 25
    // or more away counts as another room, and then the result may be null.
    if (distance >= least || !fits(field)) continue;
    least = distance;
    next = &field;
  }
  return next;
}

// From where he sets off with empty hands: the next till, the next cash, and where that good is wanted next.
std::vector<const StoreFields::Field*> StoreFields::FindStarts(const Field& source) const {
  std::vector<const Field*> starts{
      FindNext(source,
               [](const Field& field) {
                 return field.place->Find<game::CashRegister>() && !field.IsServedTill();
               }),
      FindNext(source, [](const Field& field) { return field.place->Find<game::MoneyStack>() != nullptr; }),
      FindNext(source, [&](const Field& field) {
        // A field that has to do with the same good but doesn't hand it out is one where it is
        // wanted.
        return field.station && !field.IsTaker() && !field.IsSource() && field.itemId == source.itemId;
      })};
  // A source may lack any of the three, so what comes back holds none to three starts.
  std::erase(starts, nullptr);
  return starts;
}

// Not only along its edge, and not where it begins or ends.
bool StoreFields::LeadsThrough(const std::vector<glm::vec2>& way, const Field& field, const Field& start,
                               const Field& end) {
  constexpr float kWellInside = -0.3f;
  constexpr int kSteps = 40;
  for (size_t i = 1; i < way.size(); ++i) {
    for (int step = 0; step <= kSteps; ++step) {
      // Each leg of the way is tested at 41 spots, ends included: on a leg of 10 they lie 0.25
      // apart. A way of fewer than two points has no leg and leads through nothing.
      const glm::vec2 spot = glm::mix(way[i - 1], way[i], static_cast<float>(step) / kSteps);
      const bool isUnderWay =
          start.ground.Measure(spot).distance > 0 && end.ground.Measure(spot).distance > 0;
      // It takes a spot at least 0.3 inside the field and outside both the start and the goal,
      // where he stands anyway.
      if (isUnderWay && field.ground.Measure(spot).distance < kWellInside) return true;
    }
  }
  return false;
}

std::vector<std::string> StoreFields::FindSourcesOnWays() const {
  std::vector<std::string> faults;
  for (const Field& goal : fields_ | std::views::filter(&Field::IsSource)) {
    for (const Field* start : FindStarts(goal)) {
      const std::vector<glm::vec2> way = FindWay(start->ground.centre, goal.ground.centre);
      for (const Field& source : fields_ | std::views::filter(&Field::IsSource)) {
        // What he gets at the station he sets off from is no surprise, nor is a source that goes
        // with the goal, such as the same good or the plot beside it.
        const bool isOther = source.station != start->station && source.IsApartFrom(goal);
        if (isOther && LeadsThrough(way, source, *start, goal))
          faults.push_back("the way from " + start->name + " to " + goal.name + " leads through " +
                           source.name);
      }
    }
  }
  return faults;
}

std::vector<std::string> StoreFields::FindBinsOnWays() const {
  constexpr float kRightBefore = 1.5f;
  std::vector<const Field*> places;
  for (const Field& field : fields_) {
    const bool comesAndGoes = field.key.empty();  // such as the cash for a delivery
    if (!comesAndGoes && !field.IsServedTill() && !field.IsTaker()) places.push_back(&field);
  }
  std::vector<const SceneObject*> bins;
  World::Visit<game::TrashBin>([&](const game::TrashBin& bin) { bins.push_back(&bin.Owner()); });
  std::vector<std::string> faults;
  for (size_t i = 0; i < places.size() && !bins.empty(); ++i) {
    // Only the places before this one are taken, so each pair is tried in one direction: 30 places
    // make 435 ways.
    for (const Field* from : std::span(places).first(i)) {
      const std::vector<glm::vec2> way = FindWay(from->ground.centre, places[i]->ground.centre);
      std::erase_if(bins, [&](const SceneObject* bin) {
        // From the bin's middle to the nearest part of the way, on the ground. Beyond 1.5 it stays
        // on the list for the next pair.
        if (DistanceBetween(engine::OnGround(bin->Position()), way) > kRightBefore) return false;
        faults.push_back(bin->Path() + " is in the way from " + from->name + " to " + places[i]->name);
        // With the bin off the list it is named once, and when no bins are left the outer loop
        // ends without searching more ways.
        return true;  // one is enough
      });
    }
  }
  return faults;
}

}  // namespace app
