#pragma once

#include <memory>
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
    if (!value_) Begin();
    return *value_;
  }
  T& operator*() { return Get(); }
  T* operator->() { return &Get(); }

 private:
  [[gnu::cold]] void Begin() {
    if (make_) {
      value_.reset(new T(make_()));
    } else {
      value_ = std::make_unique<T>();
    }
    // Taken out first: what it lets go of may ask for it once more, and then finds a new one.
    detail::ResetLater([](void* self) { const auto last = std::move(static_cast<PerRun*>(self)->value_); },
                       this);
  }

  Make make_ = nullptr;
  std::unique_ptr<T> value_;
};

}  // namespace engine
