#include "engine/walk/Areas.h"

#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"

namespace engine {

struct Areas::State {
  State() { Frame::On(FramePart::Physics) += Callback<>::To<&Areas::Step>(); }

  void PlaceBodies();
  void Watch(Area& area);

  struct Cylinder {
    glm::vec2 middle;
    float radius;
    float bottom;
    float top;
  };
  struct Event {
    Ref<Area> area;
    Ref<Body> body;
    bool hasEntered;
  };

  std::vector<Area*> areas;
  std::vector<Body*> bodies;
  std::vector<Cylinder> cylinders;  // the bodies as they stand in this step
  GroundGrid grid{4};
  float widest = 0;
  std::vector<int> inside;
  std::vector<Event> events;
};

PerRun<Areas::State> Areas::state;

void Areas::Join(Area& area) {
  state->areas.push_back(&area);
}
void Areas::Leave(Area& area) {
  std::erase(state->areas, &area);
}
void Areas::Join(Body& body) {
  state->bodies.push_back(&body);
}
void Areas::Leave(Body& body) {
  std::erase(state->bodies, &body);
}

void Areas::Bury(Body& body) {
  for (Area* area : std::vector(state->areas)) {
    // When a whole scene is left, nobody leaves its areas.
    if (area->IsRunning() && area->Owner().GetScene()->IsLoaded()) Exit(*area, body);
  }
}

void Areas::Step() {
  state->PlaceBodies();
  state->events.clear();
  for (Area* area : state->areas) state->Watch(*area);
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

void Areas::State::PlaceBodies() {
  cylinders.clear();
  grid.Clear();
  widest = 0;
  for (const Body* body : bodies) {
    const glm::vec3 foot = body->Owner().Position();
    grid.Add(OnGround(foot), static_cast<int>(cylinders.size()));
    cylinders.push_back({OnGround(foot), body->Radius, foot.y, foot.y + body->Height});
    widest = std::max(widest, body->Radius);
  }
  grid.Sort();
}

void Areas::State::Watch(Area& area) {
  const Footprint footprint = area.GetFootprint();
  inside.clear();
  grid.Visit(footprint.Bounds().Widened(widest), [&](int index) {
    const Cylinder& body = cylinders[static_cast<size_t>(index)];
    if (body.bottom <= footprint.top && body.top >= footprint.bottom &&
        footprint.Measure(body.middle).distance < body.radius) {
      inside.push_back(index);
    }
  });
  std::ranges::sort(inside);
  const auto isInside = [&](const Ref<Body>& visitor) {
    return std::ranges::any_of(
        inside, [&](int index) { return bodies[static_cast<size_t>(index)] == visitor.Get(); });
  };
  for (const Ref<Body>& visitor : area.visitors_) {
    if (!isInside(visitor)) events.push_back({&area, visitor, false});
  }
  for (const int index : inside) {
    const Ref<Body> body = bodies[static_cast<size_t>(index)];
    if (std::ranges::find(area.visitors_, body) == area.visitors_.end())
      events.push_back({&area, body, true});
  }
}

}  // namespace engine
