/*
 * Compares in each physics step who is inside which area with who was known to be, and tells the
 * difference. Areas are followed first, then bodies are looked up, then areas where something may
 * have changed are compared with their visitors. Areas that have stood still lie in a grid, and
 * those that have moved are tried one by one. Areas are known by their index, so a change in the
 * list of areas renews whatever is kept by index. Events are gathered before the first is told, as
 * listeners may change anything.
 */
#include "engine/walk/Areas.h"

#include <numeric>

#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "engine/walk/KnownFootprint.h"

namespace engine {

struct Areas::State {
  State() { Frame::On(FramePart::Physics) += Callback<>::To<&Areas::Step>(); }

  struct Place {
    // NAN differs even from itself, so a place reset to this makes the next step search anew.
    glm::vec3 foot{NAN};  // equal to nothing
    float radius = 0;
    float height = 0;
    bool operator==(const Place&) const = default;
  };
  struct Guest {
    Body* body;
    Place place = {};             // where it was looked for last; most stay where they are
    std::vector<int> areas = {};  // those that it was in there, in order
  };
  struct Event {
    // References rather than pointers, since a listener may destroy either before the event's turn
    // comes.
    Ref<Area> area;
    Ref<Body> body;
    bool hasEntered;
  };

  void FollowAreas();
  void FillGrid();
  bool IsRestless(int area) const;
  bool IsIn(int area, const Place& place) const;
  void FollowBodies();
  void FindAreas(Guest& guest);
  void LookAgain(Guest& guest, int area);
  void FindEvents();
  void Compare(Area& area, std::span<Body* const> inside);

  std::vector<Area*> areas;
  std::vector<Guest> bodies;
  std::vector<KnownFootprint> footprints;  // of the areas, as the grid has them
  // Bounds in the grid are widened by this, so looking up the one point where a body stands finds
  // the areas that its radius reaches.
  float widest = 0;                        // of the bodies, likewise
  std::vector<int> restless;               // areas that have moved since the grid was made, and aren't in it
  std::vector<int> moved;                  // of those, in this step
  bool hasOtherAreas = false;
  GroundGrid grid{4};
  std::vector<int> stirred;   // areas that somebody may have entered or left
  std::vector<int> found;     // of one body
  std::vector<Body*> inside;  // one area
  std::vector<Event> events;
};

PerRun<Areas::State> Areas::state;

void Areas::Join(Area& area) {
  state->areas.push_back(&area);
  state->hasOtherAreas = true;
}
void Areas::Leave(Area& area) {
  std::erase(state->areas, &area);
  state->hasOtherAreas = true;
}
void Areas::Join(Body& body) {
  state->bodies.push_back({&body});
}
void Areas::Leave(Body& body) {
  // The body must have joined, as its entry is used without a check. Its areas are marked, so that
  // the next step misses it there and tells that it has left.
  const auto guest = std::ranges::find(state->bodies, &body, &State::Guest::body);
  state->stirred.insert(state->stirred.end(), guest->areas.begin(), guest->areas.end());
  state->bodies.erase(guest);
}

// By the next step there would be no body left to hand to the listeners, so its leaving is told
// right away.
void Areas::Bury(Body& body) {
  for (Area* area : std::vector(state->areas)) {
    // When a whole scene is left, nobody leaves its areas.
    if (area->IsRunning() && area->Owner().GetScene()->IsLoaded()) Exit(*area, body);
  }
}

void Areas::Step() {
  state->FollowAreas();
  state->FollowBodies();
  state->FindEvents();
  // Whoever hears of one event may switch off or destroy those that others are about.
  for (const State::Event& event : std::vector(state->events)) {
    if (!event.area || !event.area->IsRunning() || !event.body) continue;
    // Leaving is told of a body that is switched off, too, since that is a way to leave; entering
    // needs one that is still running.
    if (!event.hasEntered) {
      Exit(*event.area, *event.body);
    } else if (event.body->IsRunning()) {
      Enter(*event.area, *event.body);
    }
  }
}

void Areas::Enter(Area& area, Body& body) {
  // Noted before anybody is told: a listener that destroys the body at once gets to Exit, which
  // has to find it here.
  area.visitors_.push_back(&body);
  area.Owner().TellAll([&body](Component& component) { component.OnAreaEntered(body); });
}

void Areas::Exit(Area& area, Body& body) {
  // Leaving is told once at most: if a listener has ended the body in the meantime, the event
  // still waiting finds nothing to erase.
  if (std::erase(area.visitors_, Ref<Body>(&body)) == 0) return;
  area.Owner().TellAll([&body](Component& component) { component.OnAreaLeft(body); });
}

// Nearly all areas stand still, so that the grid lasts for long.
void Areas::State::FollowAreas() {
  bool isOld = std::exchange(hasOtherAreas, false);
  if (isOld) {
    restless.clear();
    footprints.clear();
    for (const Area* area : areas) footprints.emplace_back(*area);
    // With the first of three areas gone, the former 1 is now 0, so the old lists would name the
    // wrong ones.
    for (Guest& guest : bodies) guest.areas.clear();  // they have other numbers now
    // Overwrites the old marks, which are numbers as well, and has all areas compared.
    stirred.resize(areas.size());
    std::iota(stirred.begin(), stirred.end(), 0);
  }
  for (const Guest& guest : bodies) {
    // The widest radius never shrinks: going from 0.5 to 0.8 makes a new grid, going back doesn't.
    isOld |= guest.body->Radius > widest;
    widest = std::max(widest, guest.body->Radius);
  }
  moved.clear();
  for (int area = 0; area < static_cast<int>(footprints.size()); ++area) {
    if (!footprints[static_cast<size_t>(area)].Follow()) continue;
    moved.push_back(area);
    // An area costs a new grid the first time it moves; from then on it is outside the grid and
    // may move freely, until the list of areas changes.
    if (IsRestless(area)) continue;
    restless.push_back(area);
    isOld = true;
  }
  if (isOld) FillGrid();
}

bool Areas::State::IsRestless(int area) const {
  return std::ranges::find(restless, area) != restless.end();
}

void Areas::State::FillGrid() {
  grid.Clear();
  for (int i = 0; i < static_cast<int>(areas.size()); ++i) {
    if (!IsRestless(i)) grid.Add(footprints[static_cast<size_t>(i)].Get().Bounds().Widened(widest), i);
  }
  grid.Sort();
  // Makes FollowBodies search for everybody in this same step, even for those who stand still.
  for (Guest& guest : bodies) guest.place = {};
}

// Heights may just touch, but on the ground the distance must be less than the radius.
bool Areas::State::IsIn(int area, const Place& place) const {
  const Footprint& footprint = footprints[static_cast<size_t>(area)].Get();
  return place.foot.y <= footprint.top && place.foot.y + place.height >= footprint.bottom &&
         footprint.Measure(OnGround(place.foot)).distance < place.radius;
}

void Areas::State::FollowBodies() {
  for (Guest& guest : bodies) {
    const Place now{guest.body->Owner().Position(), guest.body->Radius, guest.body->Height};
    if (now != guest.place) {
      guest.place = now;
      FindAreas(guest);
    } else {
      // A body that stands still can only be affected by areas that moved, so the grid isn't
      // asked.
      for (const int area : moved) LookAgain(guest, area);
    }
  }
}

void Areas::State::FindAreas(Guest& guest) {
  found.clear();
  const auto look = [&](int area) {
    if (IsIn(area, guest.place)) found.push_back(area);
  };
  grid.Visit(OnGround(guest.place.foot), look);
  std::ranges::for_each(restless, look);
  std::ranges::sort(found);
  if (found == guest.areas) return;
  // Both lists must be sorted. From {1, 3} to {3, 4} this marks 1 and 4, and leaves 3 alone.
  std::ranges::set_symmetric_difference(found, guest.areas, std::back_inserter(stirred));
  guest.areas = found;
}

void Areas::State::LookAgain(Guest& guest, int area) {
  // Also the spot where inserting keeps the list sorted, as the binary search in FindEvents needs
  // it.
  const auto place = std::ranges::lower_bound(guest.areas, area);
  const bool wasIn = place != guest.areas.end() && *place == area;
  if (IsIn(area, guest.place) == wasIn) return;
  if (wasIn) {
    guest.areas.erase(place);
  } else {
    guest.areas.insert(place, area);
  }
  stirred.push_back(area);
}

void Areas::State::FindEvents() {
  events.clear();
  // Several bodies may have marked the same area, which would otherwise be told twice; sorting
  // also brings the areas into the order of joining.
  std::ranges::sort(stirred);
  const auto rest = std::ranges::unique(stirred);
  stirred.erase(rest.begin(), rest.end());
  for (const int area : stirred) {
    inside.clear();
    for (const Guest& guest : bodies) {
      if (std::ranges::binary_search(guest.areas, area)) inside.push_back(guest.body);
    }
    Compare(*areas[static_cast<size_t>(area)], inside);
  }
  stirred.clear();
}

// Measured against the visitors already told of, not against the last step. With visitors a and b,
// and b and c inside, a has left and c has entered.
void Areas::State::Compare(Area& area, std::span<Body* const> inside) {
  for (const Ref<Body>& visitor : area.visitors_) {
    if (std::ranges::find(inside, visitor.Get()) == inside.end()) events.push_back({&area, visitor, false});
  }
  for (Body* body : inside) {
    if (std::ranges::find(area.visitors_, body, &Ref<Body>::Get) == area.visitors_.end()) {
      events.push_back({&area, body, true});
    }
  }
}

}  // namespace engine
