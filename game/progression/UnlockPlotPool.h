#pragma once

#include "game/stage/PoolOwner.h"
#include "game/terms/BuyObjectType.h"

namespace game {

class UnlockPlot;

struct UnlockPlotRef {
  BuyObjectType UnlockPlotType{};
  engine::TemplateRef Ref;

  static auto Fields() { return engine::Fields<&UnlockPlotRef::UnlockPlotType, &UnlockPlotRef::Ref>(); }
};

// The pads on which the player pays. It lives and dies with its scene.
class UnlockPlotPool : public PoolOwner<UnlockPlotPool, BuyObjectType, UnlockPlot> {
 public:
  std::vector<UnlockPlotRef> unlockPlotRefs;

  static auto Fields() { return engine::Fields<&UnlockPlotPool::unlockPlotRefs>(); }

  // Lays a pad for the node of that key under `target`.
  void FetchPlotFromPool(BuyObjectType type, engine::SceneObject& target, const std::string& key,
                         bool isInit);
  void ReturnPlotToPool(BuyObjectType type, UnlockPlot& plot);

  void OnCreated() override;
};

}  // namespace game
