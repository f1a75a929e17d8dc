/*
 * Keeps the lists of visuals, cameras and particles and the sun for one run, and hangs DrawAll
 * into the picture part of the frame. DrawAll first compares visuals with the cameras' frustums,
 * at most once for each frame number, and sends out the changes. If the window is seen, it then
 * draws the main camera and those that have a texture.
 */
#include "engine/picture/Picture.h"

#include <memory>

#include "engine/base/PerRun.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Sun.h"
#include "engine/picture/Visual.h"
#include "engine/picture/Window.h"
#include "engine/picture/drawing/Frustum.h"
#include "engine/picture/drawing/WorldPainter.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"

namespace engine {
namespace {

struct State {
  std::vector<Visual*> visuals;
  std::vector<Camera*> cameras;
  std::vector<Particles*> particles;
  Ref<Sun> sun;
  std::unique_ptr<WorldPainter> painter;
  int painterLife = 0;
  Picture::Cost cost;
  bool isSimple = false;
  int64_t lookedAt = -1;  // the frame in which visibility was updated
  size_t nextLook = 0;    // at which of the visuals
};

}  // namespace

static PerRun<State> state;

const Picture::Cost& Picture::LastCost() {
  return state->cost;
}

void Picture::SetSimple(bool isSimple) {
  state->isSimple = isSimple;
}

void Picture::Add(Visual& visual) {
  state->visuals.push_back(&visual);
}

void Picture::Remove(Visual& visual) {
  std::erase(state->visuals, &visual);
}

void Picture::Add(Camera& camera) {
  const auto draw = Callback<>::To<&Picture::DrawAll>();
  // Removed first, so that DrawAll runs once a frame however many cameras are added.
  Frame::On(FramePart::Picture).Remove(draw);
  Frame::On(FramePart::Picture) += draw;
  state->cameras.push_back(&camera);
}

void Picture::Remove(Camera& camera) {
  std::erase(state->cameras, &camera);
}

void Picture::Add(Particles& particles) {
  state->particles.push_back(&particles);
}

void Picture::Remove(Particles& particles) {
  std::erase(state->particles, &particles);
}

const std::vector<Visual*>& Picture::Visuals() {
  return state->visuals;
}

const std::vector<Particles*>& Picture::AllParticles() {
  return state->particles;
}

const std::vector<Camera*>& Picture::Cameras() {
  return state->cameras;
}

void Picture::SetSun(Sun* sun) {
  state->sun = sun;
}

Sun* Picture::GetSun() {
  return state->sun.Get();
}

// Notices run game code, which may change the lists: look first, tell afterwards. Where there is much to see,
// nobody minds to hear of it a few frames later.
void Picture::UpdateVisibility() {
  std::vector<Frustum> frustums;
  for (const Camera* camera : state->cameras) frustums.emplace_back(camera->Projection() * camera->View());
  std::vector<std::pair<Ref<Visual>, bool>> changes;
  constexpr size_t kLeast = 64, kTurns = 8;
  const size_t count = state->visuals.size();
  // Up to 64 visuals are all looked at in every frame. With 1000 it is 126 a frame, so a round
  // takes eight frames. With none the loop doesn't run, and the modulo below never divides by
  // zero.
  for (size_t looks = std::min(count, std::max(kLeast, count / kTurns + 1)); looks > 0; --looks) {
    // The modulo also brings the index back into range after the list has shrunk.
    state->nextLook = (state->nextLook + 1) % count;
    Visual* visual = state->visuals[state->nextLook];
    const Visual::Sphere sphere = visual->Extent();
    const bool isSeen = sphere.radius > 0 && std::ranges::any_of(frustums, [&](const Frustum& frustum) {
                          return frustum.Sees(sphere);
                        });
    if (isSeen != visual->isOnScreen_) changes.emplace_back(visual, isSeen);
  }
  for (const auto& [visual, isSeen] : changes) {
    // An earlier notice in this loop may have destroyed or stopped this visual, so the Ref and
    // IsRunning are asked again just before telling.
    if (visual && visual->IsRunning()) visual->SetOnScreen(isSeen);
  }
}

void Picture::Draw(Camera& camera) {
  // The painter's graphics objects belong to one window, so another life of the window needs a new
  // painter.
  if (state->painterLife != Window::Life()) {
    state->painter = std::make_unique<WorldPainter>();
    state->painterLife = Window::Life();
  }
  state->painter->Draw(camera, state->isSimple, state->cost);
}

void Picture::DrawAll() {
  const bool isNewFrame = std::exchange(state->lookedAt, Time::Frame()) != Time::Frame();
  if (isNewFrame && Frame::IsForEyes()) UpdateVisibility();
  // Reset before the window is asked, so LastCost shows zeros while nothing is drawn.
  state->cost = {};
  if (!Window::IsSeen()) return;
  const Camera* main = Camera::Main();
  for (Camera* camera : state->cameras) {
    if (camera == main || camera->HasTexture()) Draw(*camera);
  }
  Window::Bind();
}

}  // namespace engine
