/*
 * Moves pooled objects in a straight line to a target, with a frame task for each. Send lists a
 * numbered flight, Fly moves its object and Land takes it off the list. An arrival is reported
 * only if the number was still listed, which is how Clear silences flights.
 */
#include "game/progression/FlyingItems.h"

#include <algorithm>

#include "engine/motion/Steps.h"
#include "game/ads/AdsManager.h"
#include "game/shell/ResourceObjectPool.h"

namespace game {
namespace {

constexpr glm::vec3 kStart{0, 1, 0};
constexpr glm::vec3 kAngles{-5, 20, 0};

void GiveBack(int itemId, engine::SceneObject* item) {
  ResourceObjectPool* pool = ResourceObjectPool::Instance();
  if (item && pool) pool->ReturnObjectToPool(itemId, *item);
}

}  // namespace

void FlyingItems::Send(int itemId, engine::SceneObject& from, engine::Ref<engine::SceneObject> target,
                       float speed, std::function<void()> arrived) {
  const auto skip = [arrived] {
    if (arrived) arrived();
  };
  ResourceObjectPool* pool = ResourceObjectPool::Instance();
  if (!pool || AdsManager::Instance().IsLED()) return skip();
  const int number = ++lastNumber;
  // Listed before the pool is asked, since both callbacks look for the number.
  flights.push_back({number, itemId, {}});
  const auto come = [=, this](engine::SceneObject& item) {
    const auto flight = std::ranges::find(flights, number, &Flight::number);
    // Clear came before the object did, so it goes straight back to the pool.
    if (flight == flights.end()) return GiveBack(itemId, &item);
    item.SetParent(nullptr);
    flight->item = &item;
    sender.StartTask(Fly(*flight, target, speed, arrived));
  };
  const auto failed = [=, this] {
    if (Land(number)) skip();
  };
  pool->FetchObjectFromPool(itemId, from, {&sender, come, failed}, kStart, glm::vec3(1), kAngles);
}

// The flight is a copy, because the list may move or drop its entry while the task is waiting.
engine::FrameTask FlyingItems::Fly(Flight flight, engine::Ref<engine::SceneObject> target, float speed,
                                   std::function<void()> arrived) {
  // If the object or the target is gone the flight ends early, and still counts as arrived.
  while (flight.item && target && flight.item->Position() != target->Position()) {
    flight.item->SetPosition(
        engine::MoveTowards(flight.item->Position(), target->Position(), speed * engine::Time::Delta()));
    co_await engine::NextFrame();
  }
  if (!Land(flight.number)) co_return;
  GiveBack(flight.itemId, flight.item.Get());
  if (arrived) arrived();
}

// False for one that was called back meanwhile.
bool FlyingItems::Land(int number) {
  return std::erase_if(flights, [=](const Flight& flight) { return flight.number == number; }) > 0;
}

void FlyingItems::Clear() {
  // The list is emptied first. Flights whose object is yet to come have nothing to return here;
  // `come` sees to them later.
  for (const Flight& flight : std::exchange(flights, {})) GiveBack(flight.itemId, flight.item.Get());
}

}  // namespace game
