#include "game/stage/ResourceObjectPool.h"

#include "game/stage/ResourceItemManager.h"

namespace game {
namespace {

const engine::Registered<ResourceObjectPool> registeredResourceObjectPool;

engine::TemplateRef FindRef(int id, bool isNatural) {
  const ResourceItemManager* items = ResourceItemManager::Instance();
  if (!items) return {};
  return isNatural ? items->GetNaturalModelRef(id) : items->GetModelRef(id);
}

}  // namespace

void ResourceObjectPool::OnCreated() {
  MonoSingleton::OnCreated();
  Owner().SurviveSceneLoads();
}

void ResourceObjectPool::FetchObjectFromPool(int id, engine::SceneObject& target,
                                             engine::Answer<engine::SceneObject&> callback, Place position,
                                             Place scale, Place angles, bool isNatural) {
  const engine::TemplateRef ref = FindRef(id, isNatural);
  if (!ref) {
    framework::BvDebug::LogErrorFormat("ResourcePool", "no ref! id: {0} isNatural: {1}", id, isNatural);
    callback.Fail();
    return;
  }
  FindOrMakePool(KeyOf(id, isNatural), ref, CLEAR_POOL_INTERVAL)
      .FetchObjectFromPool(target, std::move(callback), position, scale, angles);
}

void ResourceObjectPool::ReturnObjectToPool(int id, engine::SceneObject& obj, bool isNatural) {
  Return(KeyOf(id, isNatural), obj);
}

}  // namespace game
