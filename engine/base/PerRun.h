#pragma once

#include <optional>
#include <utility>

namespace engine {

// Puts every PerRun value back to how a fresh process finds it, the latest used first.
void ResetStatics();

namespace detail {
void ResetLater(void (*reset)(void* value), void* value);
}

// A static that lasts for one run of the game and not longer: made when first used, gone after
// ResetStatics(). One process can so end the game and start it again. Every static that changes is one.
//
//   static inline engine::PerRun<std::vector<Shelf*>> shelves;
//   shelves->push_back(this);
template <class T>
class PerRun {
 public:
  using Make = T (*)();

  constexpr PerRun() = default;
  // `make` gives the value that each run begins with.
  constexpr explicit PerRun(Make make) : make_(make) {}
  PerRun(const PerRun&) = delete;
  PerRun& operator=(const PerRun&) = delete;

  T& Get() {
    if (!value_) {
      if (make_) {
        value_.emplace(make_());
      } else {
        value_.emplace();
      }
      detail::ResetLater([](void* self) { static_cast<PerRun*>(self)->value_.reset(); }, this);
    }
    return *value_;
  }
  T& operator*() { return Get(); }
  T* operator->() { return &Get(); }

 private:
  Make make_ = nullptr;
  std::optional<T> value_;
};

}  // namespace engine
