#pragma once

#include "game/stage/PoolOwner.h"

namespace game {

// The models of goods, by item id. It outlives the stores.
class ResourceObjectPool : public PoolOwner<ResourceObjectPool, int, engine::SceneObject> {
 public:
  using Place = std::optional<glm::vec3>;

  // Answers as AddressableObjectPool does. `isNatural` asks for the good as it looks while it grows.
  void FetchObjectFromPool(int id, engine::SceneObject& target, engine::Answer<engine::SceneObject&> callback,
                           Place position = {}, Place scale = {}, Place angles = {}, bool isNatural = false);
  void ReturnObjectToPool(int id, engine::SceneObject& obj, bool isNatural = false);

  void OnCreated() override;

 private:
  static constexpr int NATURAL_ITEM_OFFSET = 10000;
  static constexpr int CLEAR_POOL_INTERVAL = 30;

  static int KeyOf(int id, bool isNatural) { return isNatural ? id + NATURAL_ITEM_OFFSET : id; }
};

}  // namespace game
