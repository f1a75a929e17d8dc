#pragma once

#include <memory>

#include "core/DelayedEvent.h"
#include "engine/base/PerRun.h"
#include "engine/base/TypeName.h"
#include "engine/scene/Settings.h"

namespace core {

// Settings that do something. Content fills their fields; while they are in force, they are the current ones
// of their kind, and no others can be, unless they are replaceable.
//
//   class RuntimeSamplers : public AssetSingleton<RuntimeSamplers> {
//     ... static auto Fields() { return AssetSingleton::Fields() + engine::Fields<...>(); } ...
//   };
//   RuntimeSamplers::Load();
//   if (RuntimeSamplers* samplers = RuntimeSamplers::Current()) ...
template <class T>
class AssetSingleton : public engine::Object {
 public:
  bool IsReplaceable = false;
  // Comes once, when they are first in force.
  DelayedEvent OnFirstInitialized;
  static auto Fields() {
    return engine::Fields<&AssetSingleton::IsReplaceable, &AssetSingleton::OnFirstInitialized>();
  }

  // None while none are in force.
  static T* Current() { return current->get(); }
  static bool IsActive() { return Current(); }
  // The present ones, or new ones that nobody has filled.
  static T& Guarantee() {
    if (!IsActive()) Enable(std::make_unique<T>());
    return *Current();
  }

  // Those of content/settings/T.settings. Throws a ContentError.
  static void Load() {
    auto loaded = std::make_unique<T>();
    engine::LoadSettings(engine::TypeName<T>(), *loaded);
    Enable(std::move(loaded));
  }
  // False when others are in force, which stay.
  static bool Enable(std::unique_ptr<T> asset) {
    if (IsActive() && !Current()->IsReplaceable) return false;
    Disable();
    *current = std::move(asset);
    Current()->OnFirstInitialized.TryInvokeOnActiveScene();
    Current()->OnFirstInitialized.IsEnabled = false;
    Base(*Current()).OnEnabled();
    return true;
  }
  static void Disable() {
    // No longer the current ones when they hear of it.
    if (const std::unique_ptr<T> last = std::exchange(*current, nullptr)) Base(*last).OnDisabled();
  }

 protected:
  virtual void OnEnabled() {}
  // Not at the end of the run, when everything goes.
  virtual void OnDisabled() {}

 private:
  static AssetSingleton& Base(T& asset) { return asset; }

  static inline engine::PerRun<std::unique_ptr<T>> current;
};

}  // namespace core
