/*
 * Runs each flight as an entry in `flights_` that a number identifies, from Send through the
 * pool's answer and Fly to Land. The number is looked up again after a wait, since Clear may have
 * removed the entry meanwhile, and it is the removal that lets `arrived` run just once.
 */
#include "game/stage/FlyingItems.h"

#include <algorithm>

#include "engine/motion/Steps.h"
#include "game/stage/ResourceObjectPool.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

constexpr glm::vec3 kStart{0, 1, 0};
constexpr glm::vec3 kAngles{-5, 20, 0};
constexpr float kHop = 2.2f;
constexpr float kShortestFlight = 0.35f;  // mostly they go so near that nobody would see them otherwise

}  // namespace

void FlyingItems::Send(int itemId, engine::SceneObject& from, engine::Ref<engine::SceneObject> target,
                       float speed, std::function<void()> arrived) {
  const int number = ++lastNumber_;
  // Entered before the fetch, as the pool may answer within the call.
  flights_.push_back({number, itemId, std::move(arrived), {}});
  ResourceObjectPool* pool = ResourceObjectPool::Instance();
  if (!pool || WeakDevice::Is()) return Land(number);
  const auto come = [=, this](engine::SceneObject& item) {
    Flight* flight = Find(number);
    // Cleared while the pool was still fetching: `arrived` has run, only the item has to go back.
    if (!flight) return ResourceObjectPool::Instance()->ReturnObjectToPool(itemId, item);
    item.SetParent(nullptr);
    flight->item = &item;
    sender_.StartTask(Fly(number, target, speed));
  };
  const auto failed = [=, this] { Land(number); };
  pool->FetchObjectFromPool(itemId, from, {&sender_, come, failed}, kStart, glm::vec3(1), kAngles);
}

engine::FrameTask FlyingItems::Fly(int number, engine::Ref<engine::SceneObject> target, float speed) {
  const engine::Ref<engine::SceneObject> item = Find(number)->item;
  const glm::vec3 start = item->Position();
  const float way = target ? glm::length(target->Position() - start) : 0;
  // One unit at speed 10 would take 0.1 s, and is stretched to 0.35 s.
  const float duration = std::max(way / speed, kShortestFlight);
  for (float time = 0; time < duration && item && target; time += engine::Time::Delta()) {
    const engine::Arc hop{.from = start, .to = target->Position(), .height = kHop};
    item->SetPosition(hop.At(time / duration));
    co_await engine::NextFrame();
    if (!Find(number)) co_return;
  }
  Land(number);
}

FlyingItems::Flight* FlyingItems::Find(int number) {
  const auto flight = std::ranges::find(flights_, number, &Flight::number);
  return flight == flights_.end() ? nullptr : &*flight;
}

void FlyingItems::Land(int number) {
  const Flight* found = Find(number);
  if (!found) return;
  // Copied and removed before End, whose callback may call Send or Clear and so change `flights_`.
  const Flight flight = *found;
  std::erase_if(flights_, [=](const Flight& other) { return other.number == number; });
  flight.End();
}

void FlyingItems::Clear() {
  // The list is emptied first, so a flight that a callback sends now is entered anew and not ended
  // here.
  for (const Flight& flight : std::exchange(flights_, {})) flight.End();
}

void FlyingItems::Flight::End() const {
  ResourceObjectPool* pool = ResourceObjectPool::Instance();
  if (item && pool) pool->ReturnObjectToPool(itemId, *item);
  if (arrived) arrived();
}

}  // namespace game
