#pragma once

#include <memory>

#include "engine/base/OrderedMap.h"
#include "framework/EventCenter.h"
#include "game/stage/AddressableObjectPool.h"
#include "game/stage/MonoInstance.h"
#include "game/stage/StageEvents.h"

namespace game {

// Has a pool for every key that was asked for since the store was entered; what is idle lies below its own
// object. On the way to the overworld nothing more is destroyed, and once that is there, everything idle is.
template <class Self, class Key, class T>
class PoolOwner : public MonoSingleton<Self> {
 public:
  void OnStart() override {
    using framework::EventCenter;
    EventCenter::RegisterEvent<OnEnterOverWorldEvent, &PoolOwner::OnEnterOverWorld>(this);
    EventCenter::RegisterEvent<OnOverworldLoadedEvent, &PoolOwner::OnOverworldLoaded>(this);
  }

 protected:
  using Pool = AddressableObjectPool<T>;

  // Where content lists templates by key, each key has one.
  template <class Entry>
  void AddRefs(const std::vector<Entry>& refs, Key Entry::*key, engine::TemplateRef Entry::*ref) {
    for (const Entry& entry : refs) {
      engine::TemplateRef& known = refDict[entry.*key];
      if (known) framework::BvDebug::LogErrorFormat("ObjectPool", "{0} is listed twice", entry.*key);
      if (!known) known = entry.*ref;
    }
  }
  // None for a key that isn't listed.
  Pool* FindOrMakePool(const Key& key) {
    const engine::TemplateRef* ref = refDict.Find(key);
    return ref ? &FindOrMakePool(key, *ref, 60) : nullptr;
  }
  Pool& FindOrMakePool(const Key& key, const engine::TemplateRef& ref, int clearInterval) {
    auto& pool = poolDict[key];
    if (!pool) pool = std::make_unique<Pool>(ref, clearInterval);
    return *pool;
  }

  // An object whose pool is gone stays where it is.
  void Return(const Key& key, T& pooled) {
    if (const auto* pool = poolDict.Find(key)) (*pool)->ReturnObjectToPool(pooled, this->Owner());
  }

 private:
  void OnEnterOverWorld() {
    for (auto& [key, pool] : poolDict) pool->SetClearPoolEnable(false);
  }
  void OnOverworldLoaded() { poolDict.clear(); }

  engine::OrderedMap<Key, engine::TemplateRef> refDict;
  engine::OrderedMap<Key, std::unique_ptr<Pool>> poolDict;
};

}  // namespace game
