#pragma once

#include "engine/base/PerRun.h"
#include "engine/scene/Component.h"

namespace game {

// Something that a store can't do without. StoreManager starts the managers of a store one after another;
// each posts OnMangerBaseInStoreInitEvent once when it is ready, inside its Init or later.
class AManagerBase : public engine::Component {
 public:
  virtual void Init() {}
};

// A manager that is found by its class: the one that was created last.
//
//   class CustomerManager : public ManagerBase<CustomerManager> { ... };
template <class T>
class ManagerBase : public AManagerBase {
 public:
  bool EnableDoNotDestroyOnLoad = false;

  static auto Fields() { return engine::Fields<&ManagerBase::EnableDoNotDestroyOnLoad>(); }

  // None when there is no such manager.
  static T* Instance() { return instance->Get(); }

  void OnCreated() override {
    *instance = Find<T>();
    if (EnableDoNotDestroyOnLoad) Owner().SurviveSceneLoads();
  }
  void OnDestroyed() override { *instance = {}; }

 private:
  static inline engine::PerRun<engine::Ref<T>> instance;
};

}  // namespace game
