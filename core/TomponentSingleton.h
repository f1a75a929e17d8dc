#pragma once

#include "core/Tomponent.h"
#include "engine/base/PerRun.h"
#include "engine/base/TypeName.h"

namespace core {

// A component of which one at most is in force, the current one: from when it is enabled until it is
// disabled.
//
//   class PerformanceTracker : public TomponentSingleton<PerformanceTracker> { ... };
//   PerformanceTracker::Guarantee().Start();
template <class T>
class TomponentSingleton : public Tomponent {
 public:
  static constexpr bool kOnlyOne = true;

  // The next one that is enabled takes its place, and its object is destroyed. Otherwise that happens to the
  // next one.
  bool IsReplaceable = false;
  bool IsValidWhileDisabled = false;
  bool IsKeptAcrossSceneLoads = false;
  static auto Fields() {
    return engine::Fields<&TomponentSingleton::IsReplaceable, &TomponentSingleton::IsValidWhileDisabled,
                          &TomponentSingleton::IsKeptAcrossSceneLoads>();
  }

  // May be none.
  static T* Current() { return current->Get(); }
  // Made on an object of its own when there is none.
  static T& Guarantee() {
    if (T* present = Current()) return *present;
    return engine::SceneObject::Create("[" + engine::TypeName<T>() + "]").template Add<T>();
  }

  // Whoever overrides these calls them first.
  void OnEnabled() override { TryInitialize(); }
  void OnDisabled() override {
    if (!IsValidWhileDisabled) Resign();
  }
  void OnDestroyed() override { Resign(); }

 protected:
  bool IsCurrent() const { return Current() == this; }

 private:
  void TryInitialize() {
    T* present = Current();
    if (present && present != this) {
      (present->IsReplaceable ? *present : *this).DestroySceneObject();
      if (!present->IsReplaceable) return;
    }
    *current = static_cast<T*>(this);
    if (IsKeptAcrossSceneLoads) Owner().SurviveSceneLoads();
  }
  void Resign() {
    if (IsCurrent()) *current = {};
  }

  static inline engine::PerRun<engine::Ref<T>> current;
};

}  // namespace core
