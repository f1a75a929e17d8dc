#pragma once

#include "engine/base/PerRun.h"
#include "engine/scene/Component.h"

namespace game {

// A component that is found by its class: the one that was created last.
template <class T>
class MonoInstance : public engine::Component {
 public:
  // None when there is no such component.
  static T* Instance() { return instance->Get(); }

  void OnCreated() override { *instance = engine::Ref<T>::Cast(this); }

 private:
  static inline engine::PerRun<engine::Ref<T>> instance;
};

// The first one stays. The object of any other is destroyed at the end of the frame.
template <class T>
class MonoSingleton : public MonoInstance<T> {
 public:
  void OnCreated() override {
    if (this->Instance()) {
      this->Owner().Destroy();
    } else {
      MonoInstance<T>::OnCreated();
    }
  }
};

// The first one stays found. All of them outlive their scene.
template <class T>
class MonoSingletonPersistent : public MonoInstance<T> {
 public:
  void OnCreated() override {
    if (!this->Instance()) MonoInstance<T>::OnCreated();
    this->Owner().SurviveSceneLoads();
  }
};

}  // namespace game
