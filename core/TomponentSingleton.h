#pragma once

#include "core/DelayedEvent.h"
#include "core/Exceptions.h"
#include "core/Tomponent.h"
#include "engine/base/PerRun.h"
#include "engine/base/TypeName.h"
#include "engine/scene/Scenes.h"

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
  // Set it by SetKeepAcrossSceneLoads once it is in a scene.
  bool IsKeptAcrossSceneLoads = false;
  // Comes once, when it is first in force. If it is enabled but can't be invoked, it never gets in force.
  DelayedEvent OnFirstInitialized;
  static auto Fields() {
    return engine::Fields<&TomponentSingleton::IsReplaceable, &TomponentSingleton::IsValidWhileDisabled,
                          &TomponentSingleton::IsKeptAcrossSceneLoads,
                          &TomponentSingleton::OnFirstInitialized>();
  }

  // May be none.
  static T* Current() { return current->Get(); }
  static bool IsActive() {
    const T* present = Current();
    return present && (present->IsValidWhileDisabled || present->IsRunning());
  }
  // Where it is; while it isn't active, the active scene, and then false.
  static bool TryGetScene(engine::Scene*& scene) {
    scene = IsActive() ? Current()->Owner().GetScene() : &engine::Scenes::Active();
    return IsActive();
  }
  // A new one, on an object of its own; none when the present one is not to be replaced.
  static T* TryCreate() {
    if (Current() && !Current()->IsReplaceable) return nullptr;
    return &engine::SceneObject::Create("[" + engine::TypeName<T>() + "]").template Add<T>();
  }
  // The present one, or a new one.
  static T* TryGuarantee() {
    T* made = Current() ? nullptr : TryCreate();
    if (made && made != Current()) {
      Tonsole::NFE(UnanticipatedException("Runtime singleton did not init after TryCreate"), made);
      made->DestroySceneObject();
    }
    return Current();
  }
  static T& Guarantee() {
    if (T* present = TryGuarantee()) return *present;
    throw UnanticipatedException("there is no " + engine::TypeName<T>());
  }

  // Whether it is in force, which it says in the log unless that is silenced.
  bool ValidateInitialization(bool silentSuccess = false) const {
    if (IsCurrent() && !silentSuccess) Tonsole::Log("Singleton registration validated.", this);
    return IsCurrent();
  }

  // Otherwise it ends with the scene that is active now.
  void SetKeepAcrossSceneLoads(bool isKept) {
    IsKeptAcrossSceneLoads = isKept;
    isKept ? Owner().SurviveSceneLoads() : Owner().MoveTo(engine::Scenes::Active());
  }

  // Whoever overrides these calls them first.
  void OnEnabled() override { TryInitialize(); }
  void OnDisabled() override {
    if (!IsValidWhileDisabled) Resign();
  }
  void OnDestroyed() override {
    if (IsCurrent()) OnFirstInitialized.TryCancelInvoke();
    Resign();
  }

 protected:
  bool IsCurrent() const { return Current() == this; }

 private:
  void TryInitialize() {
    T* present = Current();
    if (present && present != this) {
      (present->IsReplaceable ? *present : *this).DestroySceneObject();
      if (!present->IsReplaceable) return;
    }
    if (OnFirstInitialized.IsEnabled) {
      if (!OnFirstInitialized.TryInvoke(*this)) return;
      OnFirstInitialized.IsEnabled = false;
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
