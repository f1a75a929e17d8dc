/*
 * Keeps the register of component kinds and leads each component through Create, Run, Halt and
 * Destroy, with flags that make a repeated call do nothing. Run and Halt also enter the component
 * in World and take it out. An exception from a moment is logged by Guard, so the change of state
 * stands even when the moment fails.
 */
#include "engine/scene/Component.h"

#include <algorithm>
#include <map>

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

std::map<std::string, const ComponentType*, std::less<>>& Registry() {
  // Registered objects in several .cpp files fill this during static initialization, in no fixed
  // order between files, so it is made on first use. std::less<> lets Find look up a string_view
  // without making a string.
  static std::map<std::string, const ComponentType*, std::less<>> registry;
  return registry;
}

size_t& CountTypes() {
  static size_t count = 0;
  return count;
}

// A moment that fails must not keep the others of the same object from theirs.
template <class Moment>
void Guard(Component& component, const Moment& moment) {
  try {
    moment();
  } catch (const std::exception& failure) {
    Log::Exception(failure, &component);
  }
}

}  // namespace

void detail::RegisterComponent(const ComponentType& type) {
  // If a name is registered twice, emplace keeps the first type.
  Registry().emplace(type.type.name, &type);
}

ComponentType::ComponentType(const ComponentFacts& facts)
    : ComponentFacts(facts), type(typeOf()), handlers(listHandlers()), number(CountTypes()++) {}

const ComponentType* ComponentType::Find(std::string_view name) {
  const auto found = Registry().find(name);
  return found == Registry().end() ? nullptr : found->second;
}

bool ComponentType::IsHandlerKnown(std::string_view handler) {
  return std::ranges::any_of(Registry(),
                             [=](const auto& entry) { return entry.second->FindHandler(handler); });
}

const Handler* ComponentType::FindHandler(std::string_view name) const {
  for (const Handler& handler : handlers) {
    if (handler.name == name) return &handler;
  }
  return nullptr;
}

Component::~Component() = default;

void Component::SetEnabled(bool isEnabled) {
  if (isEnabled_ == isEnabled) return;
  isEnabled_ = isEnabled;
  if (isEnabled) {
    // Before Create nothing runs here; the component is only marked as enabled.
    if (isCreated_ && owner_->IsActive()) Run();
  } else if (isRunning_) {
    Halt();
  }
}

TaskHandle Component::StartTask(FrameTask task) {
  TaskHandle handle;
  StartTask(handle, std::move(task));
  return handle;
}

void Component::StartTask(TaskHandle& handle, FrameTask task) {
  handle = {};
  if (!owner_->IsActive() || isDestroyed_) {
    Log::Error("No task starts on " + owner_->Path() + " while it is inactive", this);
    return;
  }
  hasHadTasks_ = true;
  FrameTasks::Start(handle, *this, std::move(task));
}

void Component::StopTask(TaskHandle& handle) {
  FrameTasks::Stop(std::exchange(handle, {}));
}

void Component::StopAllTasks() {
  if (hasHadTasks_) FrameTasks::StopAllOf(*this);
}

bool Component::Call(std::string_view name, const std::string& argument) {
  const Handler* handler = type_->FindHandler(name);
  if (handler) handler->call(*this, argument);
  return handler != nullptr;
}

void Component::Create() {
  if (isCreated_) return;
  isCreated_ = true;
  Guard(*this, [this] { OnCreated(); });
}

void Component::Run() {
  if (isRunning_ || isDestroyed_) return;
  // Set before OnEnabled, so that a component which disables itself there is found running and
  // gets its Halt.
  isRunning_ = true;
  World::Join(*this);
  Guard(*this, [this] { OnEnabled(); });
}

void Component::Halt() {
  if (!isRunning_) return;
  isRunning_ = false;
  World::Leave(*this);
  Guard(*this, [this] { OnDisabled(); });
}

void Component::Destroy() {
  if (isDestroyed_) return;
  // Set first, so that OnDisabled and OnDestroyed can neither start a task nor make the component
  // run again. OnDestroyed comes only to a component that had its Create.
  isDestroyed_ = true;
  StopAllTasks();
  Halt();
  if (isCreated_) Guard(*this, [this] { OnDestroyed(); });
  Retire();
}

}  // namespace engine
