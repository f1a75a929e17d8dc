#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Answer.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"

namespace game {

namespace detail {

template <class T>
class FetchTogether : public engine::Object {
 public:
  using Done = engine::Callback<const std::vector<T*>&>;
  using GiveBack = std::function<void(T&)>;

  FetchTogether(size_t count, GiveBack giveBack, Done done)
      : objects_(count), missing_(count), giveBack_(std::move(giveBack)), done_(std::move(done)) {}

  void Take(size_t index, T* object) {
    if (!isOver_) {
      objects_[index] = object;
      if (--missing_ == 0) Finish();
    } else if (object) {
      giveBack_(*object);
    }
  }

  void Finish() {
    if (std::exchange(isOver_, true)) return;
    std::vector<T*> arrived;
    for (const engine::Ref<T>& object : objects_) {
      if (object) arrived.push_back(object.Get());
    }
    if (done_.IsAlive()) {
      done_(arrived);
    } else {
      for (T* object : arrived) giveBack_(*object);
    }
  }
  bool IsOver() const { return isOver_; }

 private:
  std::vector<engine::Ref<T>> objects_;
  size_t missing_;
  GiveBack giveBack_;
  Done done_;
  bool isOver_ = false;
};

}  // namespace detail

// Asks for several objects and answers once: inside the call when all are at hand, else when the last has
// come or can't be had, and after some seconds at the latest. `done` gets those that came, in the order in
// which they were asked for; whoever comes later, or to somebody who is gone, is given back.
//
//   FetchAll<engine::SceneObject>(
//       slots.size(),
//       [&](size_t i, auto answer) { pool.FetchObjectFromPool(id, *slots[i], std::move(answer)); },
//       [id](engine::SceneObject& late) { ResourceObjectPool::Instance()->ReturnObjectToPool(id, late); },
//       {this, [this](const std::vector<engine::SceneObject*>& goods) { ... }});
template <class T>
void FetchAll(size_t count, const std::function<void(size_t index, engine::Answer<T&> answer)>& fetch,
              std::function<void(T&)> giveBack, engine::Callback<const std::vector<T*>&> done) {
  constexpr float kPatience = 5;
  const auto all = std::make_shared<detail::FetchTogether<T>>(count, std::move(giveBack), std::move(done));
  for (size_t i = 0; i < count; ++i) {
    fetch(i,
          {all.get(), [all, i](T& object) { all->Take(i, &object); }, [all, i] { all->Take(i, nullptr); }});
  }
  if (count == 0) all->Finish();
  if (all->IsOver()) return;
  framework::SceneObjectApi::DelayCallback(framework::GlobalContext::Instance(), kPatience,
                                           [all] { all->Finish(); });
}

}  // namespace game
