#pragma once

#include <cstddef>
#include <exception>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Object.h"

namespace engine {

namespace detail {

void LogFailure(const std::exception& failure);

// A lambda with all that it has captured.
struct Lambda {
  virtual ~Lambda() = default;
};
template <class Function>
struct LambdaOf final : Lambda {
  explicit LambdaOf(Function lambda) : function(std::move(lambda)) {}
  Function function;
};

template <auto>
inline char tag = 0;

// What callbacks are whatever their arguments. There are hundreds of kinds of them, so what they have in
// common is compiled once, in Callback.cpp.
struct AnyCallback {
  AnyCallback() = default;
  AnyCallback(const void* function, void* target, void (*call)());
  AnyCallback(const Object* owner, Lambda* lambda, void (*call)());
  AnyCallback(const AnyCallback& other);
  AnyCallback(AnyCallback&& other) noexcept;
  AnyCallback& operator=(const AnyCallback& other);
  AnyCallback& operator=(AnyCallback&& other) noexcept;
  ~AnyCallback();

  void BindTo(const Object* object);
  bool IsAlive() const { return call && (!isBound || Object::IsAlive(owner)); }
  bool operator==(const AnyCallback& other) const;

  const void* function = nullptr;
  void* target = nullptr;
  Object::Id owner;
  bool isBound = false;
  std::shared_ptr<Lambda> lambda;
  void (*call)() = nullptr;  // of the type that the Callback around it knows
};

class AnyCallbackList {
 public:
  using List = std::vector<AnyCallback>;

  AnyCallbackList() = default;
  AnyCallbackList(const AnyCallbackList& other);
  AnyCallbackList& operator=(const AnyCallbackList& other);
  ~AnyCallbackList();

  void Add(AnyCallback callback);
  bool Remove(const AnyCallback& callback);
  void Clear();
  size_t Count() const { return callbacks_ ? callbacks_->size() : 0; }
  std::shared_ptr<const List> Current() const { return callbacks_; }

 private:
  std::shared_ptr<List> Copy() const;

  std::shared_ptr<const List> callbacks_;
};

}  // namespace detail

// A function that can be compared, so that it can be taken off a list again, and that does nothing once the
// object it is bound to is gone.
//
//   Callback<int>::To<&Shelf::OnCount>(this)     equal whenever object and function are
//   Callback<int>(this, [=](int count) {...})    equal to its copies only, which share what it captured
//   Callback<int>::To<&PrintCount>()             a free function
template <class... Args>
class Callback {
 public:
  Callback() = default;

  template <auto Method, class T>
  static Callback To(T* target) {
    const Call call = [](const detail::AnyCallback& self, Args... args) {
      (static_cast<T*>(self.target)->*Method)(std::forward<Args>(args)...);
    };
    Callback callback(detail::AnyCallback(&detail::tag<Method>, target, Untyped(call)));
    if constexpr (std::derived_from<T, Object>) callback.any_.BindTo(target);
    return callback;
  }

  template <auto Function>
  static Callback To() {
    const Call call = [](const detail::AnyCallback&, Args... args) { Function(std::forward<Args>(args)...); };
    return Callback(detail::AnyCallback(&detail::tag<Function>, nullptr, Untyped(call)));
  }

  template <class Function>
  Callback(const Object* owner, Function function)
      : any_(owner, new detail::LambdaOf<Function>(std::move(function)),
             Untyped([](const detail::AnyCallback& self, Args... args) {
               static_cast<detail::LambdaOf<Function>&>(*self.lambda).function(std::forward<Args>(args)...);
             })) {}

  explicit operator bool() const { return any_.call; }
  // False once the object it is bound to is gone.
  bool IsAlive() const { return any_.IsAlive(); }

  void operator()(Args... args) const { Run(any_, std::forward<Args>(args)...); }

  bool operator==(const Callback& other) const { return any_ == other.any_; }

 private:
  template <class...>
  friend class CallbackList;

  using Call = void (*)(const detail::AnyCallback& self, Args... args);

  explicit Callback(detail::AnyCallback any) : any_(std::move(any)) {}

  static auto Untyped(Call call) { return reinterpret_cast<void (*)()>(call); }
  static void Run(const detail::AnyCallback& any, Args... args) {
    if (any.IsAlive()) reinterpret_cast<Call>(any.call)(any, std::forward<Args>(args)...);
  }

  detail::AnyCallback any_;
};

// Callbacks in the order in which they were added. A call runs over the list as it was when the call began,
// so they may come and go meanwhile; one that throws ends the call.
template <class... Args>
class CallbackList {
 public:
  void Add(Callback<Args...> callback) { list_.Add(std::move(callback.any_)); }
  CallbackList& operator+=(Callback<Args...> callback) {
    Add(std::move(callback));
    return *this;
  }

  // Takes out the equal callback that was added last.
  bool Remove(const Callback<Args...>& callback) { return list_.Remove(callback.any_); }
  CallbackList& operator-=(const Callback<Args...>& callback) {
    Remove(callback);
    return *this;
  }

  void Clear() { list_.Clear(); }
  size_t Count() const { return list_.Count(); }
  bool IsEmpty() const { return Count() == 0; }

  void operator()(Args... args) const {
    const auto current = list_.Current();
    if (!current) return;
    for (const auto& callback : *current) Callback<Args...>::Run(callback, args...);
  }

  // The same for news of what has happened: a listener that fails is logged, and the others hear it all the
  // same.
  void Notify(Args... args) const {
    const auto current = list_.Current();
    if (!current) return;
    for (const auto& callback : *current) {
      try {
        Callback<Args...>::Run(callback, args...);
      } catch (const std::exception& failure) {
        detail::LogFailure(failure);
      }
    }
  }

 private:
  detail::AnyCallbackList list_;
};

}  // namespace engine
