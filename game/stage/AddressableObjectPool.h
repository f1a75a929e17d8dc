#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/stage/AddressableLoadManager.h"

namespace game {

// Where an object goes, as seen from the one that it is put under. What isn't said is (0, 0, 0), and (1, 1,
// 1) for the scale.
struct PoolPlace {
  std::optional<glm::vec3> Position;
  std::optional<glm::vec3> Scale;
  std::optional<glm::vec3> Angles;

  void Apply(engine::SceneObject& object) const {
    object.SetLocalPosition(Position.value_or(glm::vec3(0)));
    object.SetLocalAngles(Angles.value_or(glm::vec3(0)));
    object.SetLocalScale(Scale.value_or(glm::vec3(1)));
  }
};

// Copies of one template that come and go often: scene objects, or components on them. Who is done with one
// gives it back for the next. When none has come or gone for a while, the idle ones are destroyed, and the
// template is given back unless some are still out.
template <class T>
class AddressableObjectPool : public engine::Object {
 public:
  AddressableObjectPool(engine::TemplateRef objRef, int clearInterval)
      : objRef(std::move(objRef)), clearPoolInterval(clearInterval) {}
  ~AddressableObjectPool() override { ClearPool(); }

  // Answers inside the call when an idle object or the template is at hand, else once the template has come.
  void FetchObjectFromPool(engine::SceneObject& target, engine::Answer<T&> callback,
                           std::optional<glm::vec3> position = {}, std::optional<glm::vec3> scale = {},
                           std::optional<glm::vec3> angles = {}) {
    const PoolPlace place{position, scale, angles};
    PutOffClear();
    if (T* idle = TakeIdle()) {
      ObjectOf(*idle).SetParent(&target, false);
      place.Apply(ObjectOf(*idle));
      ObjectOf(*idle).SetActive(true);
      callback.Give(*idle);
    } else if (loadedTemplate) {
      Hand(callback, InstantiateObject(target, place));
    } else {
      loadCallbacks.push_back({&target, place, std::move(callback)});
      if (!isLoading) LoadTemplate();
    }
  }

  // Nothing happens when it is back already. It waits below `home`.
  void ReturnObjectToPool(T& obj, engine::SceneObject& home) {
    ObjectOf(obj).SetActive(false);
    ObjectOf(obj).SetParent(&home);
    bool& isIdle = createdObjects[obj.GetId()];
    if (std::exchange(isIdle, true)) return;
    objPool.push_back(&obj);
    PutOffClear();
  }

  // Switched off, idle objects stay until somebody clears the pool.
  void SetClearPoolEnable(bool isEnable) {
    isStopClearPool = !isEnable;
    if (isStopClearPool) engine::Component::StopTask(clearPoolFrameTask);
  }

  // Those that are out stay with who has them, and can be given back later. Who still waits is forgotten.
  void ClearPool() {
    engine::Component::StopTask(clearPoolFrameTask);
    DestroyIdle();
    createdObjects.clear();
    loadCallbacks.clear();
    ReleaseTemplate();
  }

 private:
  struct LoadCallbackInfo {
    engine::Ref<engine::SceneObject> Target;
    PoolPlace Place;
    engine::Answer<T&> Callback;
  };

  static engine::SceneObject& ObjectOf(T& pooled) {
    if constexpr (std::is_same_v<T, engine::SceneObject>) {
      return pooled;
    } else {
      return pooled.Owner();
    }
  }
  static T* Find(engine::SceneObject& object) {
    if constexpr (std::is_same_v<T, engine::SceneObject>) {
      return &object;
    } else {
      return object.Find<T>();
    }
  }

  static void Hand(const engine::Answer<T&>& callback, T* object) {
    if (object) {
      callback.Give(*object);
    } else {
      callback.Fail();
    }
  }

  // The last one that came back, unless it has been destroyed since.
  T* TakeIdle() {
    while (!objPool.empty()) {
      T* object = objPool.back().Get();
      objPool.pop_back();
      if (!object) continue;
      createdObjects[object->GetId()] = false;
      return object;
    }
    return nullptr;
  }

  // None when the template is no good.
  T* InstantiateObject(engine::SceneObject& target, const PoolPlace& place) {
    engine::SceneObject& copy = loadedTemplate->Copy(&target, [&](engine::SceneObject& made) {
      place.Apply(made);
      made.SetActive(true);
    });
    T* object = Find(copy);
    if (object) {
      createdObjects[object->GetId()] = false;
    } else {
      framework::BvDebug::LogErrorFormat("ObjectPool", "{0} has no {1}", objRef.Key, engine::TypeName<T>());
      copy.Destroy();
    }
    return object;
  }

  void LoadTemplate() {
    isLoading = true;
    AddressableLoadManager::Instance().LoadSceneObject(
        objRef, {this, [this](const engine::Template& loaded) { InvokeLoadCallbacks(loaded); },
                 [this] { InvokeLoadCallbacks(nullptr); }});
  }

  void InvokeLoadCallbacks(const engine::Template& loaded) {
    if (!isLoading) return;  // the pool was cleared meanwhile
    PutOffClear();
    loadedTemplate = loaded;
    if (!loaded) ReleaseTemplate();
    isLoading = false;
    for (const LoadCallbackInfo& info : std::exchange(loadCallbacks, {})) {
      try {
        const bool isWanted = loadedTemplate && info.Target && info.Callback.IsAwaited();
        Hand(info.Callback, isWanted ? InstantiateObject(*info.Target, info.Place) : nullptr);
      } catch (const std::exception& failure) {
        engine::Log::Exception(failure);  // the others still get theirs
      }
    }
  }

  void ReleaseTemplate() {
    if (!isLoading && !loadedTemplate) return;
    isLoading = false;
    loadedTemplate = nullptr;
    AddressableLoadManager::Instance().ReleaseSceneObject(objRef);
  }

  void DestroyIdle() {
    for (const engine::Ref<T>& idle : std::exchange(objPool, {})) {
      if (idle) ObjectOf(*idle).Destroy();
    }
  }

  void PutOffClear() {
    clearTime = engine::Time::Now() + clearPoolInterval;
    if (isStopClearPool || clearPoolFrameTask) return;
    framework::SceneObjectApi::BvStartFrameTask(clearPoolFrameTask, framework::GlobalContext::Instance(),
                                                C_ClearPool());
  }

  engine::FrameTask C_ClearPool() {
    while (engine::Time::Now() < clearTime) co_await engine::Seconds(clearTime - engine::Time::Now());
    DestroyIdle();
    std::erase_if(createdObjects, [](const auto& object) {
      const auto& [id, isIdle] = object;
      return isIdle || !engine::Object::IsAlive(id);
    });
    if (createdObjects.empty() && !isLoading) ReleaseTemplate();
  }

  const engine::TemplateRef objRef;
  const int clearPoolInterval;
  engine::Template loadedTemplate;
  bool isLoading = false;
  std::vector<LoadCallbackInfo> loadCallbacks;

  std::vector<engine::Ref<T>> objPool;
  // Whether each is idle. Those from before the pool was cleared are unknown until they come back.
  std::unordered_map<engine::Object::Id, bool> createdObjects;

  bool isStopClearPool = false;
  double clearTime = 0;
  engine::TaskHandle clearPoolFrameTask;
};

template <class T>
using AddressableComponentPool = AddressableObjectPool<T>;
using AddressableSceneObjectPool = AddressableObjectPool<engine::SceneObject>;

}  // namespace game
