#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <functional>

namespace engine {

// Whatever others may point at for longer than a call. A `Ref` to it reads as none once it is retired,
// which destroyed scene objects are before their memory goes.
class Object {
 public:
  // Never used twice in a process, and readable after the object is gone.
  struct Id {
    uint32_t slot = 0;
    uint32_t generation = 0;

    auto operator<=>(const Id&) const = default;
    explicit operator bool() const { return slot != 0; }
    uint64_t Number() const { return uint64_t{generation} << 32 | slot; }
  };

  Object();
  virtual ~Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  Id GetId() const { return id_; }
  static bool IsAlive(Id id) { return slots[id.slot].generation == id.generation; }
  static Object* Find(Id id) { return IsAlive(id) ? slots[id.slot].object : nullptr; }
  static int CountAlive() { return alive; }

 protected:
  // From here on every reference reads as none.
  void Retire();

 private:
  struct Slot {
    Object* object;
    uint32_t generation;  // 0 while nobody lives in it
  };

  struct Slots;

  static const Slot* slots;
  static int alive;
  Id id_;
};

// A reference that may outlive what it points at. `T` may be an interface, as long as the reference is made
// from a type that is an Object too.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <class U>
  requires std::convertible_to<U*, T*> && std::derived_from<U, Object> Ref(U* object)
      : object_(object), id_(object ? object->GetId() : Object::Id{}) {}
  template <class U>
  requires(std::convertible_to<U*, T*> && !std::same_as<T, U>) Ref(const Ref<U>& other)
      : object_(other.Get()), id_(object_ ? other.GetId() : Object::Id{}) {}

  // None when the object is not a `T`.
  static Ref Cast(Object* object) {
    Ref reference;
    reference.object_ = dynamic_cast<T*>(object);
    if (reference.object_) reference.id_ = object->GetId();
    return reference;
  }

  T* Get() const { return id_ && Object::IsAlive(id_) ? object_ : nullptr; }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  explicit operator bool() const { return Get() != nullptr; }

  // True also when the object has gone since.
  bool WasSet() const { return static_cast<bool>(id_); }
  Object::Id GetId() const { return id_; }

  bool operator==(const Ref& other) const { return Get() == other.Get(); }

 private:
  T* object_ = nullptr;
  Object::Id id_;
};

template <class T>
Ref(T*) -> Ref<T>;

}  // namespace engine

template <>
struct std::hash<engine::Object::Id> {
  size_t operator()(const engine::Object::Id& id) const noexcept {
    return std::hash<uint64_t>{}(id.Number());
  }
};
