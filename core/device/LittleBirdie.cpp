/*
 * Keeps the listeners for one run and tells them of changed facts.
 */
#include "core/device/LittleBirdie.h"

namespace core {
namespace {

engine::PerRun<engine::CallbackList<std::string_view, const DeviceSpy::LittleBirdie::Value&>> onCheepCheep;

}  // namespace

engine::CallbackList<std::string_view, const DeviceSpy::LittleBirdie::Value&>&
DeviceSpy::LittleBirdie::OnCheepCheep() {
  return *onCheepCheep;
}

// Only tells: the facts keep their values unless the caller clears them.
void DeviceSpy::LittleBirdie::Explode() {
  VisitAll([](const auto& property) { OnCheepCheep()(property.Name(), Value()); });
}

}  // namespace core
