#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Object.h"

namespace engine {

namespace detail {
void LogFailure(const std::exception& failure);
}

// A function that can be compared, so that it can be taken off a list again, and that does nothing once the
// object it is bound to is gone.
//
//   Callback<int>::To<&Shelf::OnCount>(this)     equal whenever object and function are
//   Callback<int>(this, [=](int count) {...})    equal to its copies only
//   Callback<int>::To<&PrintCount>()             a free function
template <class... Args>
class Callback {
 public:
  Callback() = default;

  template <auto Method, class T>
  static Callback To(T* target) {
    Callback callback;
    callback.function_ = &tag<Method>;
    callback.target_ = target;
    if constexpr (std::derived_from<T, Object>) {
      callback.owner_ = target->GetId();
      callback.isBound_ = true;
    }
    callback.call_ = [target](Args... args) { (target->*Method)(std::forward<Args>(args)...); };
    return callback;
  }

  template <auto Function>
  static Callback To() {
    Callback callback;
    callback.function_ = &tag<Function>;
    callback.call_ = Function;
    return callback;
  }

  template <class Function>
  Callback(const Object* owner, Function function) : call_(std::move(function)) {
    isBound_ = true;
    owner_ = owner->GetId();
    identity_ = std::make_shared<char>();
    function_ = identity_.get();
  }

  explicit operator bool() const { return static_cast<bool>(call_); }
  // False once the object it is bound to is gone.
  bool IsAlive() const { return call_ && (!isBound_ || Object::IsAlive(owner_)); }

  void operator()(Args... args) const {
    if (IsAlive()) call_(std::forward<Args>(args)...);
  }

  bool operator==(const Callback& other) const {
    return function_ == other.function_ && target_ == other.target_ && owner_ == other.owner_;
  }

 private:
  template <auto>
  static inline char tag = 0;

  const void* function_ = nullptr;
  const void* target_ = nullptr;
  Object::Id owner_;
  bool isBound_ = false;
  std::shared_ptr<char> identity_;
  std::function<void(Args...)> call_;
};

// Callbacks in the order in which they were added. A call runs over the list as it was when the call began,
// so they may come and go meanwhile; one that throws ends the call.
template <class... Args>
class CallbackList {
 public:
  void Add(Callback<Args...> callback) {
    auto changed = Copy();
    changed->push_back(std::move(callback));
    callbacks_ = std::move(changed);
  }
  CallbackList& operator+=(Callback<Args...> callback) {
    Add(std::move(callback));
    return *this;
  }

  // Takes out the equal callback that was added last.
  bool Remove(const Callback<Args...>& callback) {
    if (!callbacks_) return false;
    for (size_t i = callbacks_->size(); i-- > 0;) {
      if (!((*callbacks_)[i] == callback)) continue;
      auto changed = Copy();
      changed->erase(changed->begin() + static_cast<std::ptrdiff_t>(i));
      callbacks_ = std::move(changed);
      return true;
    }
    return false;
  }
  CallbackList& operator-=(const Callback<Args...>& callback) {
    Remove(callback);
    return *this;
  }

  void Clear() { callbacks_.reset(); }
  size_t Count() const { return callbacks_ ? callbacks_->size() : 0; }
  bool IsEmpty() const { return Count() == 0; }

  void operator()(Args... args) const {
    const auto current = callbacks_;
    if (!current) return;
    for (const auto& callback : *current) callback(args...);
  }

  // The same for news of what has happened: a listener that fails is logged, and the others hear it all the
  // same.
  void Notify(Args... args) const {
    const auto current = callbacks_;
    if (!current) return;
    for (const auto& callback : *current) {
      try {
        callback(args...);
      } catch (const std::exception& failure) {
        detail::LogFailure(failure);
      }
    }
  }

 private:
  using List = std::vector<Callback<Args...>>;

  // Callbacks of objects that are gone are left behind here, so lists don't grow for ever.
  std::shared_ptr<List> Copy() const {
    auto copy = std::make_shared<List>();
    if (callbacks_) {
      for (const auto& callback : *callbacks_) {
        if (callback.IsAlive()) copy->push_back(callback);
      }
    }
    return copy;
  }

  std::shared_ptr<const List> callbacks_;
};

}  // namespace engine
