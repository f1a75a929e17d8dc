#include "engine/walk/Areas.h"

#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "engine/walk/KnownFootprint.h"

namespace engine {

struct Areas::State {
  State() { Frame::On(FramePart::Physics) += Callback<>::To<&Areas::Step>(); }

  struct Place {
    glm::vec3 foot{NAN};  // equal to nothing
    float radius = 0;
    float height = 0;
    bool operator==(const Place&) const = default;
  };
  struct Guest {
    Body* body;
    Place place = {};             // where it was looked for last; most stay where they are
    std::vector<int> areas = {};  // those of the grid that it was in there
  };

  void FollowAreas();
  void FillGrid();
  bool IsRestless(int area) const;
  bool IsIn(int area, const Place& place) const;
  void FindVisits();
  void FindEvents();

  // By their places in the lists.
  struct Visit {
    int area;
    int body;
    auto operator<=>(const Visit&) const = default;
  };
  struct Event {
    Ref<Area> area;
    Ref<Body> body;
    bool hasEntered;
  };
  void Compare(Area& area, std::span<const Visit> inside);

  std::vector<Area*> areas;
  std::vector<Guest> bodies;
  std::vector<KnownFootprint> footprints;  // of the areas, as the grid has them
  float widest = 0;                        // of the bodies, likewise
  std::vector<int> restless;               // areas that have moved since the grid was made, and aren't in it
  bool hasOtherAreas = false;
  GroundGrid grid{4};
  std::vector<Visit> visits;  // in this step, area by area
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
  std::erase_if(state->bodies, [&](const State::Guest& guest) { return guest.body == &body; });
}

void Areas::Bury(Body& body) {
  for (Area* area : std::vector(state->areas)) {
    // When a whole scene is left, nobody leaves its areas.
    if (area->IsRunning() && area->Owner().GetScene()->IsLoaded()) Exit(*area, body);
  }
}

void Areas::Step() {
  state->FollowAreas();
  state->FindVisits();
  state->FindEvents();
  // Whoever hears of one event may switch off or destroy those that others are about.
  for (const State::Event& event : std::vector(state->events)) {
    if (!event.area || !event.area->IsRunning() || !event.body) continue;
    if (!event.hasEntered) {
      Exit(*event.area, *event.body);
    } else if (event.body->IsRunning()) {
      Enter(*event.area, *event.body);
    }
  }
}

void Areas::Enter(Area& area, Body& body) {
  area.visitors_.push_back(&body);
  area.Owner().TellAll([&body](Component& component) { component.OnAreaEntered(body); });
}

void Areas::Exit(Area& area, Body& body) {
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
  }
  for (const Guest& guest : bodies) {
    isOld |= guest.body->Radius > widest;
    widest = std::max(widest, guest.body->Radius);
  }
  for (int area = 0; area < static_cast<int>(footprints.size()); ++area) {
    if (!footprints[static_cast<size_t>(area)].Follow() || IsRestless(area)) continue;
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
  for (Guest& guest : bodies) guest.place = {};
}

bool Areas::State::IsIn(int area, const Place& place) const {
  const Footprint& footprint = footprints[static_cast<size_t>(area)].Get();
  return place.foot.y <= footprint.top && place.foot.y + place.height >= footprint.bottom &&
         footprint.Measure(OnGround(place.foot)).distance < place.radius;
}

void Areas::State::FindVisits() {
  visits.clear();
  for (size_t i = 0; i < bodies.size(); ++i) {
    Guest& guest = bodies[i];
    const Place now{guest.body->Owner().Position(), guest.body->Radius, guest.body->Height};
    if (now != guest.place) {
      guest.place = now;
      guest.areas.clear();
      grid.Visit(OnGround(now.foot), [&](int area) {
        if (IsIn(area, now)) guest.areas.push_back(area);
      });
    }
    for (const int area : guest.areas) visits.push_back({area, static_cast<int>(i)});
    for (const int area : restless) {
      if (IsIn(area, now)) visits.push_back({area, static_cast<int>(i)});
    }
  }
  std::ranges::sort(visits);
}

void Areas::State::FindEvents() {
  events.clear();
  size_t next = 0;
  for (size_t i = 0; i < areas.size(); ++i) {
    const size_t first = next;
    while (next < visits.size() && visits[next].area == static_cast<int>(i)) ++next;
    Compare(*areas[i], std::span(visits).subspan(first, next - first));
  }
}

void Areas::State::Compare(Area& area, std::span<const Visit> inside) {
  const auto bodyOf = [&](const Visit& visit) { return bodies[static_cast<size_t>(visit.body)].body; };
  for (const Ref<Body>& visitor : area.visitors_) {
    if (std::ranges::find(inside, visitor.Get(), bodyOf) == inside.end()) {
      events.push_back({&area, visitor, false});
    }
  }
  for (const Visit& visit : inside) {
    const Ref<Body> body = bodyOf(visit);
    if (std::ranges::find(area.visitors_, body) == area.visitors_.end()) {
      events.push_back({&area, body, true});
    }
  }
}

}  // namespace engine
