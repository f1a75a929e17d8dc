#pragma once

#include "engine/base/Callback.h"

namespace engine {

// What somebody who asked for something is told, once: that it has come, or that it can't be had. It belongs
// to whoever asked, and nobody is told once that one is gone.
//
//   Assets::Load(car, {this, [this](const Template& car) { ... }});
//   Assets::Load(car, {this, [this](const Template& car) { ... }, [this] { ... }});   it can't be had
template <class... Things>
class Answer {
 public:
  // Of somebody who doesn't care.
  Answer() = default;
  Answer(Callback<Things...> come, Callback<> failed = {})
      : come_(std::move(come)), failed_(std::move(failed)) {}
  template <class Come>
  Answer(const Object* asker, Come come) : come_(asker, std::move(come)) {}
  template <class Come, class Failed>
  Answer(const Object* asker, Come come, Failed failed)
      : come_(asker, std::move(come)), failed_(asker, std::move(failed)) {}

  // False when nobody would hear that it has come.
  bool IsAwaited() const { return come_.IsAlive(); }
  void Give(Things... things) const { come_(std::forward<Things>(things)...); }
  void Fail() const { failed_(); }

 private:
  Callback<Things...> come_;
  Callback<> failed_;
};

}  // namespace engine
