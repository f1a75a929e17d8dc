#include "engine/base/Callback.h"

#include <algorithm>
#include <iterator>

namespace engine::detail {

AnyCallback::AnyCallback(const void* function, void* target, void (*call)())
    : function(function), target(target), call(call) {}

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

AnyCallbackList::AnyCallbackList(const AnyCallbackList& other) = default;
AnyCallbackList& AnyCallbackList::operator=(const AnyCallbackList& other) = default;
AnyCallbackList::~AnyCallbackList() = default;

void AnyCallbackList::Add(AnyCallback callback) {
  auto changed = Copy();
  changed->push_back(std::move(callback));
  callbacks_ = std::move(changed);
}

bool AnyCallbackList::Remove(const AnyCallback& callback) {
  const auto changed = Copy();
  const auto last = std::find(changed->rbegin(), changed->rend(), callback);
  if (last == changed->rend()) return false;
  changed->erase(std::next(last).base());
  callbacks_ = changed;
  return true;
}

void AnyCallbackList::Clear() {
  callbacks_.reset();
}

// Callbacks of objects that are gone are left behind here, so lists don't grow for ever.
std::shared_ptr<AnyCallbackList::List> AnyCallbackList::Copy() const {
  auto copy = std::make_shared<List>();
  if (callbacks_) {
    for (const auto& callback : *callbacks_) {
      if (callback.IsAlive()) copy->push_back(callback);
    }
  }
  return copy;
}

}  // namespace engine::detail
