#pragma once

#include <memory>

#include "engine/base/OrderedMap.h"
#include "framework/EventCenter.h"
#include "game/shell/AddressableObjectPool.h"
#include "game/shell/MonoInstance.h"
#include "game/terms/Events.h"

namespace game {

// Has a pool for every key that was asked for since the store was entered. What is idle lies below its own
// object. On the way to the overworld nothing is destroyed any more; once that is there, everything idle is.
template <class Owner, class Key, class T>
class PoolOwner : public MonoSingleton<Owner> {
 public:
  void OnStart() override {
    using framework::EventCenter;
    EventCenter::RegisterEvent<OnEnterOverWorldEvent, &PoolOwner::OnEnterOverWorld>(this);
    EventCenter::RegisterEvent<OnOverworldLoadedEvent, &PoolOwner::OnOverworldLoaded>(this);
  }

 protected:
  AddressableObjectPool<T>& GetPool(const Key& key, const engine::TemplateRef& objRef, int clearInterval = 60) {
    auto& pool = poolDict[key];
    if (!pool) pool = std::make_unique<AddressableObjectPool<T>>(objRef, clearInterval);
    return *pool;
  }

  // An object whose pool is gone stays where it is.
  void Return(const Key& key, engine::SceneObject& object, T& pooled) {
    const auto* pool = poolDict.Find(key);
    if (!pool) return;
    object.SetParent(&this->Owner());
    (*pool)->ReturnObjectToPool(pooled);
  }

 private:
  void OnEnterOverWorld() {
    for (auto& [key, pool] : poolDict) pool->SetClearPoolEnable(false);
  }
  void OnOverworldLoaded() { poolDict.clear(); }

  engine::OrderedMap<Key, std::unique_ptr<AddressableObjectPool<T>>> poolDict;
};

}  // namespace game
