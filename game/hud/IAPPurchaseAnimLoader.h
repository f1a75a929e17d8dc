#pragma once

#include "engine/scene/HeldAsset.h"
#include "game/hud/IAPPurchaseAnim.h"

namespace game {

// Plays the celebration of whatever was bought, one at a time.
class IAPPurchaseAnimLoader : public engine::Component {
 public:
  static engine::FieldList<IAPPurchaseAnimLoader> Fields() { return {}; }

  void OnCreated() override;

 private:
  void InitStarterPack();
  void InitNoAds() { StartLoadAnim(IapPuchaseAnimType::NoAds, {}); }
  void InitResourcePack() { CelebratePack(IapPuchaseAnimType::ResourceNoNoads); }
  void InitBattlePass() { StartLoadAnim(IapPuchaseAnimType::BattlePass, {}); }
  void CelebratePack(IapPuchaseAnimType type);
  void StartLoadAnim(IapPuchaseAnimType type, const IAPPurchaseAnim::Amounts& bought);

  engine::HeldTemplate template_;
  engine::Ref<IAPPurchaseAnim> loadedAnim;
};

}  // namespace game
