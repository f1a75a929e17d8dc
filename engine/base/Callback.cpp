/*
 * Holds what callbacks do whatever their arguments: binding to an object, comparing, and a list
 * that may change while it is being called. The list is a vector behind a shared pointer, which a
 * running call holds on to. A change made meanwhile goes into a copy that then takes the vector's
 * place.
 */
#include "engine/base/Callback.h"

#include <algorithm>
#include <iterator>

namespace engine::detail {

AnyCallback::AnyCallback(const void* function, void* target, void (*call)())
    : function(function), target(target), call(call) {}

// The lambda's address serves as its identity, so copies of a callback are equal and two
// separately made ones are not.
AnyCallback::AnyCallback(const Object* owner, Lambda* lambda, void (*call)())
    : function(lambda), lambda(lambda), call(call) {
  BindTo(owner);
}

AnyCallback::AnyCallback(const AnyCallback& other) = default;
AnyCallback::AnyCallback(AnyCallback&& other) noexcept = default;
AnyCallback& AnyCallback::operator=(const AnyCallback& other) = default;
AnyCallback& AnyCallback::operator=(AnyCallback&& other) noexcept = default;
AnyCallback::~AnyCallback() = default;

void AnyCallback::BindTo(const Object* object) {
  owner = object->GetId();
  isBound = true;
}

bool AnyCallback::operator==(const AnyCallback& other) const {
  return function == other.function && target == other.target && owner == other.owner;
}

// Both lists share one vector until either changes; Copy then sees a count above 1 and duplicates
// it.
AnyCallbackList::AnyCallbackList(const AnyCallbackList& other) = default;
AnyCallbackList& AnyCallbackList::operator=(const AnyCallbackList& other) = default;
AnyCallbackList::~AnyCallbackList() = default;

// Callbacks of objects that are gone leave the list, which would grow for ever. What they hold may reach for
// it as it goes, so whoever calls this lets go of them last.
static AnyCallbackList::List TakeGone(AnyCallbackList::List& callbacks) {
  const auto isGone = [](const AnyCallback& callback) { return !callback.IsAlive(); };
  AnyCallbackList::List gone;
  std::ranges::copy_if(callbacks, std::back_inserter(gone), isGone);
  if (!gone.empty()) std::erase_if(callbacks, isGone);
  return gone;
}

void AnyCallbackList::Add(AnyCallback callback) {
  const auto changed = Copy();
  // Declared here so that it outlives the assignment to callbacks_ below.
  const List gone = TakeGone(*changed);
  changed->push_back(std::move(callback));
  callbacks_ = changed;
}

bool AnyCallbackList::Remove(const AnyCallback& callback) {
  if (!callbacks_ || std::ranges::find(*callbacks_, callback) == callbacks_->end()) return false;
  const auto changed = Copy();
  // The search runs from the end: in a, b, a it finds the second a. base() points one past it,
  // hence the step back.
  const auto last = std::prev(std::find(changed->rbegin(), changed->rend(), callback).base());
  const AnyCallback removed = std::move(*last);
  changed->erase(last);
  // Only after the erase, since taking out others would make the iterator invalid.
  const List gone = TakeGone(*changed);
  callbacks_ = changed;
  return true;
}

void AnyCallbackList::Clear() {
  callbacks_.reset();
}

// Only while somebody runs over them: otherwise it is the list itself.
std::shared_ptr<AnyCallbackList::List> AnyCallbackList::Copy() const {
  // The cast is allowed because the vector was created non-const. An empty pointer has a count of
  // 0 and gets a new list.
  if (callbacks_.use_count() == 1) return std::const_pointer_cast<List>(callbacks_);
  return callbacks_ ? std::make_shared<List>(*callbacks_) : std::make_shared<List>();
}

}  // namespace engine::detail
