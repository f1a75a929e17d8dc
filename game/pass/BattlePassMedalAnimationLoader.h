#pragma once

#include "engine/scene/Assets.h"
#include "game/stage/MonoInstance.h"

namespace game {

// Lets the medals that the player earns fly to the icon of the pass.
class BattlePassMedalAnimationLoader : public MonoInstance<BattlePassMedalAnimationLoader> {
 public:
  engine::TemplateRef unlockCollectMedalAnimRef;
  engine::Ref<engine::SceneObject> battlePassIconTransform;

  static auto Fields() {
    return engine::Fields<&BattlePassMedalAnimationLoader::unlockCollectMedalAnimRef,
                          &BattlePassMedalAnimationLoader::battlePassIconTransform>();
  }

  // Several may be on their way. Weak devices do without.
  void LoadAnim(int medalNum, engine::Callback<> endCallback = {});
};

}  // namespace game
