#include "game/hud/IAPPurchaseAnimLoader.h"

#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/hud/HudEvents.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/StoreStarterPackTable.h"
#include "game/stage/AssetKey.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<IAPPurchaseAnimLoader> registeredIAPPurchaseAnimLoader;

}  // namespace

void IAPPurchaseAnimLoader::OnCreated() {
  using L = IAPPurchaseAnimLoader;
  EventCenter::RegisterEvent<OnPlayStarterPackAnim, &L::InitStarterPack>(this);
  EventCenter::RegisterEvent<OnPlayWelcomePackAnim, &L::InitStarterPack>(this);
  EventCenter::RegisterEvent<OnPlayNoAdsAnim, &L::InitNoAds>(this);
  EventCenter::RegisterEvent<OnPlayResourcePackAnim, &L::InitResourcePack>(this);
  EventCenter::RegisterEvent<OnPlayBattlePassPremiumAnim, &L::InitBattlePass>(this);
}

void IAPPurchaseAnimLoader::InitStarterPack() {
  if (EnableFeatureTable::EnableWelcomePack()) {
    const auto gift = StoreStarterPackTable::Instance().CurrentStarterPackData();
    return StartLoadAnim(IapPuchaseAnimType::WelcomePack, {.gems = gift ? gift->giftGems : 0});
  }
  const IAPManager* purchases = IAPManager::Instance();
  const bool hadNoAds = purchases && purchases->PlayerHasNoAds();
  CelebratePack(hadNoAds ? IapPuchaseAnimType::StarterNoNoAds : IapPuchaseAnimType::Starter);
}

void IAPPurchaseAnimLoader::CelebratePack(IapPuchaseAnimType type) {
  const IAPManager* purchases = IAPManager::Instance();
  if (!purchases) return;
  const Product& pack = purchases->Granted();
  StartLoadAnim(type, {.money = pack.cash, .rvTickets = pack.rvTickets, .gems = pack.gems});
}

void IAPPurchaseAnimLoader::StartLoadAnim(IapPuchaseAnimType type, const IAPPurchaseAnim::Amounts& bought) {
  if (!EnableFeatureTable::EnableNonLEDIapAnim()) return;
  if (loadedAnim) loadedAnim->AnimEndCallBack();
  const auto play = [this, type, bought](const engine::Template& celebration) {
    loadedAnim = celebration->Copy(&Owner()).Find<IAPPurchaseAnim>();
    loadedAnim->PlayAnim(type, bought);
  };
  template_.Load({AssetKey("purchases/", engine::EnumText(type))}, {this, play});
}

}  // namespace game
